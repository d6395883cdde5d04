import { provider } from '../../core/account/provider';
import { whenCaughtUp } from '../../core/data/sync/caught-up';
import { noticeProvider } from '../../core/design/overlay/notices';
import type { SfxName } from '../../core/models/senses';
import type { ApiFailure } from '../../core/network/failure';
import { whenOnline } from '../../core/platform/online';
import { cuesForAnswer } from '../../core/practice/session-steps';
import type { Time } from '../../core/records/time';
import { newUuid } from '../../core/records/uuid';
import { soundCuesProvider } from '../../core/senses/sound-cues';
import { controller, RecordController } from '../../core/state/notifier';
import { matchesAnswerHash } from '../../core/text/answer-hash';
import { both } from '../../core/text/language';
import { collectionChange } from '../collection/collect-word';
import {
  answered,
  canAnswer,
  currentCard,
  DailyClaimState,
  dayRead,
  failed,
  nextCard,
  noStatus,
  sessionOn,
} from './daily-claim-state';
import { AnswerIds } from './data/answer-ids';
import type { ClaimCard } from './data/daily-claim-replies';
import { dailyClaimRepositoryProvider } from './data/daily-claim-repository';

export const dailyClaimControllerProvider = provider(
  'dailyClaimController',
  controller(() => new DailyClaimController()),
  { auto: true },
);

/** The pack of the day, from its seal to its last card. */
export class DailyClaimController extends RecordController<DailyClaimState> {
  private readonly answerIds = new AnswerIds();

  build() {
    whenOnline(this.ref, () => {
      if (this.state.stage === 'failed') void this.load();
    });
    whenCaughtUp(this.ref, () => void this.freshen());
    return new DailyClaimState();
  }

  private get repository() {
    return this.ref.read(dailyClaimRepositoryProvider);
  }

  serverNow = (): Time => this.repository.serverNow();

  /** Reads the day. What is shown stays meanwhile. */
  load = async (): Promise<void> => {
    const { ref, repository } = this;
    if (!this.state.today) this.change({ stage: 'loading', ...noStatus });
    const reply = await repository.fetchToday();
    if (!ref.alive) return;
    if (reply.is === 'Ok') this.state = dayRead(this.state, reply.value);
    else if (!this.state.today) this.change({ stage: 'failed', failure: reply.failure });
    else this.change(failed(reply.failure));
  };

  /** For a page that comes to the front. Nothing is taken from under a learner who is answering. */
  freshen = async (): Promise<void> => {
    if (this.state.stage !== 'session' && this.state.stage !== 'summary') await this.load();
  };

  /** Opens it, or goes on where the learner has left it. */
  async openTodaysPack(): Promise<void> {
    const { ref, repository } = this;
    const { today, isOpening } = this.state;
    if (isOpening) return;
    if (today?.hasOpenCards) return this.begin(today);
    this.change({ isOpening: true, ...noStatus });
    const reply = await repository.openPack(newUuid());
    if (!ref.alive) return;
    if (reply.is === 'Ok') {
      this.change({ isOpening: false, today: reply.value });
      return reply.value.hasOpenCards ? this.begin(reply.value) : undefined;
    }
    if (reply.failure.is === 'forbidden') await this.load();
    if (ref.alive) this.change({ isOpening: false, ...failed(reply.failure) });
  }

  async answer(senseId: number): Promise<void> {
    const card = currentCard(this.state);
    if (!card || !canAnswer(this.state) || this.state.wrongPicks.has(senseId)) return;
    const { nonce, correctToken: token } = card;
    const localVerdict = token ? matchesAnswerHash({ nonce, token }, String(senseId)) : null;
    this.change({
      chosenSenseId: senseId,
      localVerdict,
      isAnswering: true,
      saveFailed: false,
      ...noStatus,
    });
    await this.send(card, senseId);
  }

  async retrySave(): Promise<void> {
    const { chosenSenseId } = this.state;
    if (chosenSenseId !== null) await this.answer(chosenSenseId);
  }

  next(): void {
    this.state = nextCard(this.state);
  }

  async backToHub(): Promise<void> {
    this.change({ stage: 'hub', ...noStatus });
    await this.load();
  }

  dismissStatus(): void {
    this.change(noStatus);
  }

  private begin(today: Parameters<typeof sessionOn>[1]): void {
    this.state = sessionOn(this.state, today);
  }

  private async send(card: ClaimCard, senseId: number): Promise<void> {
    const { ref, repository } = this;
    const changed = collectionChange(ref);
    const id = this.idOf(card, senseId);
    await repository.submitAnswer(card.cardId, senseId, id, (reply) => {
      if (reply?.is === 'Ok' && reply.value.resolved) void changed();
      if (!ref.alive) return;
      this.change({ waitingCardId: reply ? null : card.cardId });
      if (!reply) return;
      if (!this.isAt(card)) return void this.freshen();
      if (reply.is === 'Err') return void this.fail(card, reply.failure);
      this.state = answered(this.state, card, senseId, reply.value);
      ref.read(soundCuesProvider).playCues(cuesOf(this.state));
    });
  }

  /** The learner may have left, or gone on, while an answer was on its way. */
  private isAt({ cardId }: ClaimCard): boolean {
    return this.state.stage === 'session' && currentCard(this.state)?.cardId === cardId;
  }

  private async fail(card: ClaimCard, failure: ApiFailure): Promise<void> {
    const { ref } = this;
    this.change({ localVerdict: null });
    if (endsCard(failure)) await this.load();
    if (!ref.alive) return;
    if (!this.isAt(card)) return ref.control(noticeProvider).show({ text: packChanged });
    if (!this.state.failure) this.change(failed(failure));
    this.change({ saveFailed: true, isAnswering: false });
  }

  private idOf({ cardId, wrongAttempts }: ClaimCard, senseId: number): string {
    return this.answerIds.idOf(`${cardId}:${wrongAttempts}:${senseId}`);
  }
}

/** Another card lies there now, or another day has begun: nobody is to wonder why. */
const packChanged = both(
  'This pack has changed since you opened it.',
  'Pack ini sudah berubah sejak kamu membukanya.',
);

/** The card was settled on another device, or its day is over. */
const endsCard = ({ is }: ApiFailure) => ['notFound', 'conflict', 'gone'].includes(is);

function cuesOf(state: DailyClaimState): readonly SfxName[] {
  if (state.verdict !== 'claimed') return [];
  const { cues } = cuesForAnswer(state.correctRun - 1, true);
  return [...cues, currentCard(state)?.rarity === 'rare' ? 'unlock' : 'collect'];
}
