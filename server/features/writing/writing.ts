import type { UiLocale } from '../../../src/core/models/account';
import { intOrZero, listOrEmpty } from '../../../src/core/records/json/values';
import { kanaTable } from '../../../src/core/text/kana-table';
import { once } from '../../../src/core/text/once';
import type {
  DrawAttemptSaved,
  DrawCatalogEntry,
  DrawQueue,
  DrawSessionItem,
  DrawSessionStart,
} from '../../../src/features/writing/data/draw-records';
import { schoolKanji } from '../../content/jisho';
import { kanjiInfo } from '../../content/kanji-info';
import { PracticeSessions } from '../../practice/practice-sessions';
import { WritingStanding } from '../../practice/writing-standing';
import { signedIn } from '../../shared/learners';
import { bodyOf, localeOf, ok, refuse, textOf, type Told } from '../../shared/reply';
import type { Routes } from '../../shared/routes';
import { learnerOf } from '../../shared/tokens';
import { whenStudied } from '../../shared/when-done';
import type { Learner } from '../../shared/world';
import { firstLevelOf } from '../../study/new-card-order';
import { Study } from '../../study/study';

const xpOfPass = 2;
const mostCharacters = 10;

export function writing(routes: Routes): void {
  routes.get(
    '/api/draw/queue',
    signedIn(async (context, learner) => {
      const standing = new WritingStanding(context.get('world'), learner);
      const fresh = (await inOrderFor(learner)).filter((one) => !standing.hasBegun(one));
      const named = (characters: readonly string[]) =>
        characters
          .slice(0, 2 * mostCharacters)
          .map((character): Told<DrawSessionItem> => ({ character }));
      return ok<Told<DrawQueue, 'counts'>>(context, {
        due: named(standing.due),
        suggestedNew: named(fresh),
        counts: standing.counts,
      });
    }),
  );

  routes.get('/api/draw/catalog', async (context) => {
    const { script, level } = context.req.query();
    const entries =
      script === 'kanji' ? await kanjiEntries(localeOf(context), level) : kana(script);
    return ok<{ readonly entries: readonly DrawCatalogEntry[] }>(context, { entries });
  });

  routes.post('/api/draw/session', async (context) => {
    const { characters } = await bodyOf(context);
    const scripts = await writable();
    const known = [...new Set(listOrEmpty(characters).map(textOf))]
      .filter((character) => scripts.has(character))
      .slice(0, mostCharacters);
    const [world, learner] = [context.get('world'), learnerOf(context)];
    const beginner: Told<DrawSessionItem> = {
      passCount: 0,
      level: 1,
      effectiveLevel: 1,
      dueState: 'new',
    };
    const standing = learner ? new WritingStanding(world, learner) : null;
    return ok<DrawSessionStart>(context, {
      sessionId: new PracticeSessions(world, 'writing').open(known, learner),
      items: known.map((character): Told<DrawSessionItem> => ({
        character,
        script: scripts.get(character),
        ...(standing?.of(character) ?? beginner),
      })),
    });
  });

  routes.post(
    '/api/draw/attempt',
    signedIn(async (context, learner) => {
      const body = await bodyOf(context);
      const { character, mistakes, clientMutationId } = body;
      const char = textOf(character);
      if (!(await writable()).has(char)) return refuse(context, 400, 'UNKNOWN_CHARACTER');
      // It counts whenever it arrives: the session may be over by then.
      const world = context.get('world');
      const study = new Study(world, learner);
      const { answer } = study.once(textOf(clientMutationId), (): Told<DrawAttemptSaved> => {
        const at = whenStudied(body);
        const verdict = new WritingStanding(world, learner).take(char, intOrZero(mistakes), at);
        const drillXp = verdict.passed ? xpOfPass : 0;
        return { ...verdict, xpEarned: study.progress.report({ drillXp }, at) };
      });
      return ok<DrawAttemptSaved>(context, answer);
    }),
  );
}

const kana = (script = 'hiragana'): readonly Told<DrawCatalogEntry>[] =>
  kanaTable()
    .filter((one) => one.script === script && one.category !== 'combo')
    .map(({ kana: char, romaji, row: group }): Told<DrawCatalogEntry> => ({
      char,
      script: 'kana',
      romaji,
      group,
    }));

/** The most used first. */
const kanji = once(async () =>
  (await schoolKanji()).toSorted((a, b) => (a.frequency || 9999) - (b.frequency || 9999)),
);

const kanjiEntries = async (
  locale: UiLocale,
  level?: string,
): Promise<readonly Told<DrawCatalogEntry>[]> =>
  (await kanji())
    .filter((one) => !level || one.level.startsWith(level))
    .map((one): Told<DrawCatalogEntry> => ({ ...kanjiInfo(one, locale), script: 'kanji' }));

/** From their own level on. What is easier comes after all others. */
async function inOrderFor(learner: Learner): Promise<readonly string[]> {
  const all = [...(await writable()).keys()];
  if (firstLevelOf(learner) === 'N5') return all;
  const own = (await kanji()).filter(({ level }) =>
    level.startsWith(String(learner.settings.level)),
  );
  const characters = new Set(own.map((one) => one.kanji));
  const start = all.findIndex((one) => characters.has(one));
  return [...all.slice(start), ...all.slice(0, start)];
}

/** Every character with its script, in the order in which they are best learned. */
const writable = once(async (): Promise<ReadonlyMap<string, string>> => {
  const allKana = [...kana('hiragana'), ...kana('katakana')].map(({ char }) => textOf(char));
  const byLevel = (await kanji()).toSorted((a, b) => b.level.localeCompare(a.level));
  return new Map([
    ...allKana.map((one) => [one, 'kana'] as const),
    ...byLevel.map((one) => [one.kanji, 'kanji'] as const),
  ]);
});
