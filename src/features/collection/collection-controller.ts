import { provider } from '../../core/account/provider';
import type { Page } from '../../core/data/paged-list';
import { PagedListController } from '../../core/data/paged-list-controller';
import { whenSent } from '../../core/data/sync/caught-up';
import { runCommand, tryAgainText } from '../../core/design/overlay/command';
import { noticeProvider, type Notice } from '../../core/design/overlay/notices';
import { dictionaryWordHeadword } from '../../core/models/word-summary';
import { Ok, type ApiFailure, type Result } from '../../core/network/failure';
import { clockProvider } from '../../core/platform/clock';
import { delayed, type Delayed } from '../../core/platform/delayed';
import { deepEquals } from '../../core/records/equality';
import type { Time } from '../../core/records/time';
import { commands } from '../../core/state/commands';
import { controller, Notifier } from '../../core/state/notifier';
import { both, type Both } from '../../core/text/language';
import { collectedHere, collectionNews, collectWord, showCollectRefusal } from './collect-word';
import type { CollectedCard } from './collected-card';
import { CollectionFilters } from './collection-filters';
import { collectionPageSize, collectionRepositoryProvider } from './collection-repository';
import type { CollectionStats } from './collection-stats';

/** How long the learner rests before what they have typed is searched (ms). */
const typingPause = 150;

/** The name of what is done to a word, for `useIsBusy`. */
export const cardCommand = (wordId: number) => `${commandPrefix}${wordId}`;
const commandPrefix = 'collection:';

/** The words that the learner has collected, as far as the filters let them through. */
class CollectionController extends PagedListController<CollectedCard, CollectionFilters> {
  protected readonly pageSize = collectionPageSize;
  private typing!: Delayed;
  /** What was read may be older than the last reviews. */
  private isOutdated!: boolean;

  build = () => {
    const { ref } = this;
    this.isOutdated = true;
    whenSent(ref, () => {
      this.isOutdated = true;
    });
    this.followWork();
    this.typing = delayed(ref, typingPause, { whenLeft: 'drop' });
    ref.listen(collectionNews, () => void this.load(this.state.query));
    return this.begin(new CollectionFilters());
  };

  /** For each time at which the page is looked at. */
  freshen(): void {
    if (this.isOutdated) void this.refresh();
  }

  /** The learner asks for news. */
  override async refresh(): Promise<void> {
    this.isOutdated = false;
    await Promise.all([super.refresh(), this.ref.control(collectionStats).load(true)]);
  }

  setQuery(query: string): void {
    this.typing.schedule(() => this.applyFilters(this.state.query.copy({ query })));
  }

  applyFilters(filters: CollectionFilters): void {
    this.typing.cancel();
    if (!deepEquals(filters, this.state.query)) void this.load(filters);
  }

  /** Takes a paused card back into the reviews. */
  async resumeCard(wordId: number, word: string): Promise<void> {
    const { ref } = this;
    const answer = await this.ask(wordId, () => collectWord(ref, wordId));
    if (!answer) return;
    if (answer.is === 'Err') return showCollectRefusal(ref, answer.failure);
    if (answer.value === 'waiting') this.showPaused(wordId, null);
    this.tell({ text: resumed(word) });
  }

  async pauseCard(card: CollectedCard): Promise<void> {
    const [{ ref }, { wordId }] = [this, card];
    const answer = await this.ask(wordId, () => this.repository.pauseCard(wordId), tryAgainText);
    if (answer?.is !== 'Ok') return;
    ref.control(collectedHere).remove([wordId]);
    const word = dictionaryWordHeadword(card);
    if (answer.value === 'waiting') this.showPaused(wordId, ref.read(clockProvider).now());
    const run = () => void this.resumeCard(wordId, word);
    const action = { label: both('Undo', 'Urungkan'), run };
    this.tell({ text: paused(word), action, stays: true });
  }

  async resetCard(card: CollectedCard): Promise<void> {
    const { wordId } = card;
    const answer = await this.ask(wordId, () => this.repository.resetCard(wordId), tryAgainText);
    if (answer?.is !== 'Ok' || answer.value === 'arrived') return;
    this.tell({ text: startsOver(dictionaryWordHeadword(card)) });
  }

  protected idOf = ({ wordId }: CollectedCard): number => wordId;

  /** Stands in place of the cards. When only the next page does not come, they stay. */
  protected override fail(failure: ApiFailure): void {
    this.publish({ items: [], hasMore: false, isLoading: false, failure });
  }

  protected async fetchPage(
    filters: CollectionFilters,
    page: number,
    isForced: boolean,
  ): Promise<Result<Page<CollectedCard>>> {
    const answer = await this.repository.fetchPage(filters, page, isForced);
    if (answer.is === 'Err') return answer;
    const { value, failure } = answer.value;
    return Ok({ items: value.items, stale: failure });
  }

  protected override async readCopy(filters: CollectionFilters) {
    const copy = await this.repository.readCopy(filters);
    return copy && { items: copy.value.items };
  }

  private get repository() {
    return this.ref.read(collectionRepositoryProvider);
  }

  /** Until the server has heard of it. */
  private showPaused(wordId: number, suspendedAt: Time | null): void {
    this.change(wordId, (card) => card.copy({ srs: card.srs.copy({ suspendedAt }) }));
  }

  /** One change at a time. The new stage and date of the card come from the server. */
  private async ask<T>(wordId: number, send: () => Promise<Result<T>>, failed?: Both) {
    const { ref } = this;
    const isBusy = [...ref.read(commands)].some((name) => name.startsWith(commandPrefix));
    if (isBusy || !ref.alive) return null;
    const answer = await runCommand(ref, cardCommand(wordId), { send, ...(failed && { failed }) });
    return ref.alive ? answer : null;
  }

  /** What it offers would come to nothing once the page is left. */
  private tell(notice: Notice): void {
    const { ref } = this;
    ref.control(noticeProvider).show(notice);
    if (!notice.stays) return;
    ref.onDispose(() => {
      if (ref.read(noticeProvider) === notice) ref.control(noticeProvider).dismiss();
    });
  }
}

const paused = (word: string) => both(`${word} paused.`, `${word} dijeda.`);

const startsOver = (word: string) =>
  both(
    `${word} starts over. This list follows as soon as Velunkora can be reached.`,
    `${word} mulai dari awal. Daftar ini menyusul begitu Velunkora bisa dihubungi.`,
  );

const resumed = (word: string) =>
  both(
    `${word} is back in reviews on its old schedule`,
    `${word} kembali ke review dengan jadwal lamanya`,
  );

export const collectionControllerProvider = provider(
  'collectionControllerProvider',
  controller(() => new CollectionController()),
  { auto: true },
);

/** Null until the server has told them. They stay as they are when it does not. */
class StatsController extends Notifier<CollectionStats | null> {
  build(): CollectionStats | null {
    this.ref.listen(collectionNews, () => void this.load());
    queueMicrotask(() => void this.load());
    return null;
  }

  async load(isForced = false): Promise<void> {
    const { ref } = this;
    if (!ref.alive) return;
    const answer = await ref.read(collectionRepositoryProvider).fetchStats(isForced);
    if (answer.is === 'Ok' && ref.alive) this.state = answer.value.value;
  }
}

export const collectionStats = provider(
  'collectionStats',
  controller(() => new StatsController()),
  { auto: true },
);
