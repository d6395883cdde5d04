import type { UiLocale } from '../../../src/core/models/account';
import type {
  CollectibleWord,
  WordPracticeResult,
  WordResultEntry,
} from '../../../src/features/word-practice/data/practice-replies';
import type { DictionaryWord, Level } from '../../content/dictionary';
import type { Finished } from '../../shared/practice-sessions';
import type { Told } from '../../shared/reply';
import { Rides, specOf } from '../../shared/rides';
import { Study } from '../../shared/study';
import { WordAnswers } from '../../shared/weak-words';
import { collectionOf } from '../../shared/word-summaries';
import type { Learner, World } from '../../shared/world';
import { isRightWord, wordLine, type AskedWord } from './word-questions';

/** What a learner was asked, and on which ride. */
export interface Drill {
  readonly questions: readonly AskedWord[];
  readonly ride: { readonly level: Level; readonly stationId: string } | null;
}

const xpPerWord = 2;

/** Counts the answers. On a ride a question without one is a wrong one. */
export function settleDrill(
  { content: { questions, ride }, answers: given, at }: Finished<Drill>,
  words: ReadonlyMap<number, DictionaryWord>,
  world: World,
  locale: UiLocale,
  learner?: Learner,
): Told<WordPracticeResult> {
  const asked = questions.flatMap((question) => {
    const word = words.get(question.wordId);
    return word && (ride || given.has(question.qid)) ? [{ ...question, word }] : [];
  });
  const results = asked.map(({ word, ...question }) => {
    const { qid } = question;
    const correct = isRightWord(question, given.get(qid));
    return { qid, ...wordLine(word, locale), correct } satisfies Told<WordResultEntry>;
  });
  const correctCount = results.filter(({ correct }) => correct).length;
  const total = results.length;
  const accuracy = total > 0 ? correctCount / total : 0;
  const counts: Told<WordPracticeResult> = { correctCount, total, accuracy, results };
  if (!learner) return { ...counts, xpEarned: 0, xpCapped: false, collectible: [] };

  const study = new Study(world, learner);
  const { progress } = study;
  const answers = new WordAnswers(world, learner, study);
  asked.forEach(({ word }, index) => answers.record(word.id, results[index]?.correct === true, at));
  const before = progress.streak.current;
  const wanted = xpPerWord * correctCount;
  const drillXp = progress.report({ drillXp: wanted }, at);
  const spec = ride && specOf(ride.level);
  const reward = spec
    ? new Rides(world, learner).ride(spec, ride.stationId, accuracy, (xpEarned) =>
        progress.report({ xpEarned }, at),
      )
    : 0;
  const { streak } = progress;
  return {
    ...counts,
    xpEarned: drillXp + reward,
    xpCapped: drillXp < wanted,
    collectible: asked
      .filter(({ word }) => !collectionOf(word, study).collected)
      .map(({ word }): Told<CollectibleWord> => ({
        ...wordLine(word, locale),
        jlptLevel: word.level,
      })),
    streak: { ...streak, isFirstToday: streak.current > before },
  };
}
