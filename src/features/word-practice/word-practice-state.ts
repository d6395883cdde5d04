import { JlptLevel } from '../../core/models/jlpt-level';
import { ApiFailure } from '../../core/network/failure';
import { practiceSession } from '../../core/practice/practice-session';
import { takesAnswers } from '../../core/practice/session-figures';
import { anything, flag, initial, int, map, optional, text, time } from '../../core/records/kinds';
import { record } from '../../core/records/record';
import { WordPracticeMode, type WordPracticeQuestion } from './data/practice-question';
import {
  CollectWordsResult,
  WordPracticeResult,
  WordPracticeSource,
  WordPracticeSources,
} from './data/practice-replies';
import type { GivenWord, WordPracticeAnswer } from './data/word-practice-repository';
import { freshQueue, WordPracticeQueue, WordPracticeShowing } from './question-queue';

/** Whether a source can start a session. */
export type SourceAvailability = 'ready' | 'empty' | 'tooSmall' | 'locked';

class WordSession extends practiceSession<WordPracticeQuestion>('WordPracticeQuestion') {}

export class WordPracticeOptions extends record('WordPracticeOptions', {
  /** Missed words come back. */
  smartRepeat: initial(flag, true),
  autoAdvance: initial(flag, false),
  /** A right reading is taken as soon as it is typed. */
  fastMode: initial(flag, false),
  showAnswerWhenWrong: initial(flag, true),
}) {}

/** How a word is read. */
export class ReadingReveal extends record('ReadingReveal', {
  kana: optional(text),
  romaji: optional(text),
}) {}

export class WordPracticeState extends record('WordPracticeState', {
  session: initial(WordSession, new WordSession()),
  source: initial(WordPracticeSource, 'level'),
  mode: initial(WordPracticeMode, 'meaning'),
  level: initial(JlptLevel, 'n5'),
  requestedCount: initial(int, 15),
  options: initial(WordPracticeOptions, new WordPracticeOptions()),
  sources: optional(WordPracticeSources),
  sourcesLoading: initial(flag, false),
  poolTooSmall: initial(flag, false),
  /** Absent where the server does not wait for the answers. */
  sessionId: optional(text),
  degraded: initial(flag, false),
  guest: initial(flag, false),
  /** Asks what was missed once more, for nobody but the learner. */
  isReplay: initial(flag, false),
  queue: initial(WordPracticeQueue, freshQueue(0)),
  showing: optional(WordPracticeShowing),
  /** The first answers, by the place of the question: only they count. */
  answers: initial(map(int, anything<WordPracticeAnswer>()), new Map()),
  /** The place of the right choice, by the place of the question. */
  revealed: initial(map(int, int), new Map()),
  readingReveals: initial(map(int, ReadingReveal), new Map()),
  /** The last answer to what is shown. */
  picked: optional(anything<GivenWord>()),
  showingCorrect: optional(flag),
  isChecking: initial(flag, false),
  shownAt: optional(time),
  /** The session has expired on the way; the device goes on grading. What came before still counts. */
  trackingLost: initial(flag, false),
  isLate: initial(flag, false),
  submitFailed: initial(flag, false),
  result: optional(WordPracticeResult),
  isCollecting: initial(flag, false),
  collectOutcome: optional(CollectWordsResult),
  /** They are safe on this device. */
  collectWaits: initial(flag, false),
  collectFailed: initial(flag, false),
  /** Why neither sources nor questions came, where no status of the session says it. */
  unreachable: optional(ApiFailure),
}) {}

/** What a new session begins with. */
export const noRound = {
  poolTooSmall: false,
  sessionId: null,
  degraded: false,
  guest: false,
  isReplay: false,
  queue: freshQueue(0),
  showing: null,
  answers: new Map(),
  revealed: new Map(),
  readingReveals: new Map(),
  picked: null,
  showingCorrect: null,
  isChecking: false,
  trackingLost: false,
  isLate: false,
  submitFailed: false,
  result: null,
  collectOutcome: null,
  collectWaits: false,
  collectFailed: false,
  unreachable: null,
} as const;

// Before a session

/** Null where only those with an account have such words. */
export function wordCountForSource(
  { levels, collectionCount, weakCount }: WordPracticeSources,
  source: WordPracticeSource,
  level: JlptLevel,
): number | null {
  const ofLevel = levels.find((one) => one.level === level)?.wordCount ?? 0;
  return { level: ofLevel, collection: collectionCount, weak: weakCount, conquest: null }[source];
}

export const fewestWords = 5;

export function sourceAvailability(
  sources: WordPracticeSources,
  source: WordPracticeSource,
  level: JlptLevel,
): SourceAvailability {
  const count = wordCountForSource(sources, source, level);
  if (count === null) return 'locked';
  return count === 0 ? 'empty' : count < fewestWords ? 'tooSmall' : 'ready';
}

export const canStart = ({ session, sources, source, level }: WordPracticeState): boolean =>
  session.phase === 'setup' &&
  sources !== null &&
  sourceAvailability(sources, source, level) === 'ready';

export const mostQuestions = (sources: WordPracticeSources | null): number =>
  sources?.guest ? sources.guestMaxQuestions : 50;

// While questions are asked

export const currentQuestion = ({ session, showing }: WordPracticeState) =>
  (showing && session.items[showing.index]) ?? null;

/** Only the first answer to a question counts. */
export const isFirstShowing = ({ showing }: WordPracticeState): boolean =>
  showing === null || showing.attempt === 1;

export const revealedChoiceFor = ({ revealed, showing }: WordPracticeState): number | null =>
  revealed.get(showing?.index ?? -1) ?? null;

export const readingRevealFor = ({
  readingReveals,
  showing,
}: WordPracticeState): ReadingReveal | null => readingReveals.get(showing?.index ?? -1) ?? null;

/** Whether the question that is shown is asked once more. */
export const comesBack = ({ queue, showing }: WordPracticeState): boolean =>
  queue.repeats.some(({ index }) => index === showing?.index);

export const pendingRepeatCount = ({ queue }: WordPracticeState): number => queue.repeats.length;

export const queueIsEmpty = ({ queue: { pending, repeats } }: WordPracticeState): boolean =>
  pending.length === 0 && repeats.length === 0;

const isAsking = ({ session, isChecking }: WordPracticeState) =>
  takesAnswers(session) && !isChecking;

export const canAnswer = (state: WordPracticeState): boolean =>
  isAsking(state) && currentQuestion(state) !== null && state.showingCorrect === null;

export const canAdvance = (state: WordPracticeState): boolean =>
  isAsking(state) && state.showingCorrect !== null;

/** Another one each time that a question is shown. */
export const showingKey = ({ session, showing }: WordPracticeState): string =>
  `${session.startedAt}#${showing?.index}#${showing?.attempt}`;

// After it

export const answersInOrder = ({ session, answers }: WordPracticeState) =>
  session.items.flatMap((_, index) => answers.get(index) ?? []);

/** The places of the missed questions: by the server's count where there is one. */
export const missedItemIndexes = ({ session, result }: WordPracticeState): readonly number[] =>
  session.items.flatMap(({ qid }, index) => {
    const counted =
      result?.results.findLast((entry) => entry.qid === qid) ?? session.results.get(index);
    return counted?.correct === false ? [index] : [];
  });
