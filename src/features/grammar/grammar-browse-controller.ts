import { apiClientProvider } from '../../core/account/api';
import { chosenLevelProvider } from '../../core/account/chosen-level';
import { provider } from '../../core/account/provider';
import type { Page } from '../../core/data/paged-list';
import { PagedListController } from '../../core/data/paged-list-controller';
import { reading } from '../../core/data/reading';
import { outboxProvider, syncEngineProvider } from '../../core/data/sync/providers';
import { runCommand } from '../../core/design/overlay/command';
import { JlptLevel, withTexts } from '../../core/models/jlpt-level';
import { ignoreData } from '../../core/network/client';
import { Ok, type Result } from '../../core/network/failure';
import { readJsonInt } from '../../core/records/json/values';
import { controller } from '../../core/state/notifier';
import { both } from '../../core/text/language';
import { readGrammarPoints, readGrammarSummary, type GrammarPointEntry } from './grammar-points';

export const grammarSummary = provider(
  'grammarSummary',
  reading(() => ({ path: '/api/grammar/summary', read: readGrammarSummary, isFresh: true })),
  { auto: true },
);

/** The name of what is done to a point, for `useIsBusy`. */
export const pointCommand = (id: number): string => `grammar:${id}`;

const notTaken = both(
  "That change didn't go through. Try again in a moment.",
  'Perubahan itu belum berhasil. Coba beberapa saat lagi.',
);

/** The points of a level, and which of them the learner has among the reviews. */
class GrammarBrowseController extends PagedListController<GrammarPointEntry, JlptLevel> {
  protected readonly pageSize = 50;

  build = () => {
    this.followWork();
    return this.begin(withTexts(this.ref.read(chosenLevelProvider)));
  };

  selectLevel(level: JlptLevel): void {
    this.ref.control(chosenLevelProvider).chooseLevel(level);
    this.clear(level);
    void this.load(level);
  }

  /** Puts a point among the reviews, or takes it out. */
  async toggleCollected(entry: GrammarPointEntry): Promise<void> {
    const { ref } = this;
    const { id, collected } = entry;
    if (id <= 0) return;
    const outbox = ref.read(outboxProvider);
    const engine = ref.read(syncEngineProvider);
    const changed = withCollected(entry, !collected);
    const show = () => this.change(id, () => changed);
    const choice = {
      kind: `grammar.choice ${id}`,
      path: `/api/grammar/${collected ? 'remove' : 'collect'}`,
      body: { grammarPointId: id },
      isChoice: true,
    };
    const send = async () => {
      const { soon, answer, isKept } = await outbox.send(choice, ignoreData);
      if (isKept) show();
      void answer.then(() => {
        engine?.fetchCards();
        ref.invalidate(grammarSummary);
      });
      return (await soon) ?? Ok(null);
    };
    const putBack = () => this.change(id, () => entry);
    const answer = await runCommand(ref, pointCommand(id), { send, putBack, failed: notTaken });
    if (answer?.is === 'Ok') show(); // the list may have been read anew meanwhile
  }

  protected idOf = ({ id }: GrammarPointEntry): number => id;

  protected fetchPage(level: JlptLevel, page: number): Promise<Result<Page<GrammarPointEntry>>> {
    return this.ref.read(apiClientProvider).getWithMeta(
      '/api/grammar/browse',
      (data, { total }) => ({
        items: readGrammarPoints(data, '', {}),
        total: readJsonInt(total) ?? 0,
      }),
      { level: JlptLevel.wire[level], page, pageSize: this.pageSize },
    );
  }
}

const withCollected = (entry: GrammarPointEntry, collected: boolean): GrammarPointEntry =>
  entry.copy({ collected, stage: collected ? (entry.stage ?? 'new') : null });

export const grammarBrowseController = provider(
  'grammarBrowseController',
  controller(() => new GrammarBrowseController()),
  { auto: true },
);
