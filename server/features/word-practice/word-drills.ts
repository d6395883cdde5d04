import type { UiLocale } from '../../../src/core/models/account';
import type { Time } from '../../../src/core/records/time';
import type {
  CollectibleWord,
  WordPracticeResult,
  WordResultEntry,
} from '../../../src/features/word-practice/data/practice-replies';
import type { DictionaryWord, Level } from '../../content/dictionary';
import { Rides, specOf } from '../../practice/conquest-rides';
import type { Finished } from '../../practice/practice-sessions';
import { WordAnswers } from '../../practice/weak-words';
import type { Told } from '../../shared/reply';
import type { Learner, World } from '../../shared/world';
import { Study } from '../../study/study';
import { collectionOf } from '../../study/word-summaries';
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
  const answers = questions.flatMap((question): readonly Answer[] => {
    const { qid, wordId } = question;
    const word = words.get(wordId);
    if (!word || (!ride && !given.has(qid))) return [];
    return [{ qid, word, correct: isRightWord(question, given.get(qid)) }];
  });
  const correctCount = answers.filter(({ correct }) => correct).length;
  const total = answers.length;
  const accuracy = total > 0 ? correctCount / total : 0;
  const counts = {
    correctCount,
    total,
    accuracy,
    results: answers.map(({ qid, word, correct }): Told<WordResultEntry> => ({
      qid,
      ...wordLine(word, locale),
      correct,
    })),
  };
  if (!learner) return { ...counts, xpEarned: 0, xpCapped: false, collectible: [] };
  const study = new Study(world, learner);
  const known = new WordAnswers(world, learner, study);
  for (const { word, correct } of answers) known.record(word.id, correct, at);
  return {
    ...counts,
    ...rewardFor(world, learner, { ride, correctCount, accuracy, at }),
    collectible: answers
      .filter(({ word }) => !collectionOf(word, study).collected)
      .map(({ word }): Told<CollectibleWord> => ({
        ...wordLine(word, locale),
        jlptLevel: word.level,
      })),
  };
}

interface Answer {
  readonly qid: string;
  readonly word: DictionaryWord;
  readonly correct: boolean;
}

interface Practised extends Pick<Drill, 'ride'> {
  readonly correctCount: number;
  readonly accuracy: number;
  readonly at: Time;
}

/** XP for the words, and for the ride if there was one. Both count for the streak. */
function rewardFor(
  world: World,
  learner: Learner,
  { ride, correctCount, accuracy, at }: Practised,
) {
  const { progress } = new Study(world, learner);
  const before = progress.streak.current;
  const wanted = xpPerWord * correctCount;
  const drillXp = progress.report({ drillXp: wanted }, at);
  const spec = ride && specOf(ride.level);
  const rideXp = spec
    ? new Rides(world, learner).ride(spec, ride.stationId, accuracy, (xpEarned) =>
        progress.report({ xpEarned }, at),
      )
    : 0;
  const { streak } = progress;
  return {
    xpEarned: drillXp + rideXp,
    xpCapped: drillXp < wanted,
    streak: { ...streak, isFirstToday: streak.current > before },
  };
}
