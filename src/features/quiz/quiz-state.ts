import { JlptLevel } from '../../core/models/jlpt-level';
import { ApiFailure } from '../../core/network/failure';
import { practiceSession } from '../../core/practice/practice-session';
import { currentItem, takesAnswers } from '../../core/practice/session-figures';
import {
  flag,
  initial,
  int,
  map,
  optional,
  set,
  text,
  time,
  anything,
} from '../../core/records/kinds';
import { record } from '../../core/records/record';
import { QuizQuestionType, type QuizQuestion } from './data/quiz-question';
import type { GivenAnswer } from './data/quiz-repository';
import { QuizMeta, QuizSubmitResult, type QuizAnswer } from './data/quiz-results';

class QuizSession extends practiceSession<QuizQuestion>('QuizQuestion') {}

export class QuizState extends record('QuizState', {
  session: initial(QuizSession, new QuizSession()),
  level: initial(JlptLevel, 'n5'),
  /** As the learner has chosen; the level may have fewer. */
  requestedCount: initial(int, 10),
  /** None stands for all. */
  types: initial(set(QuizQuestionType), new Set()),
  meta: optional(QuizMeta),
  metaLoading: initial(flag, false),
  metaFailure: optional(ApiFailure),
  sessionId: optional(text),
  /** By the place of the question. */
  answers: initial(map(int, anything<QuizAnswer>()), new Map()),
  /** By the place of the question, too. */
  answeredAt: initial(map(int, time), new Map()),
  /** The place of the right choice, by the place of the question. */
  revealed: initial(map(int, int), new Map()),
  isChecking: initial(flag, false),
  result: optional(QuizSubmitResult),
  isLate: initial(flag, false),
  submitFailed: initial(flag, false),
  /** The server has forgotten the session; the device goes on checking. */
  trackingLost: initial(flag, false),
}) {}

export function availableQuestionCount({ meta, types }: QuizState): number {
  if (!meta) return 0;
  if (types.size === 0) return meta.maxCount;
  const chosen = meta.types.filter(({ type }) => types.has(type));
  return Math.min(
    meta.maxCount,
    chosen.reduce((sum, { count }) => sum + count, 0),
  );
}

export const effectiveQuestionCount = (state: QuizState): number =>
  Math.min(
    state.requestedCount,
    state.meta?.maxPerSession ?? state.requestedCount,
    availableQuestionCount(state),
  );

export const canStartQuiz = (state: QuizState): boolean =>
  state.session.phase === 'setup' && effectiveQuestionCount(state) > 0;

export const currentQuizAnswer = ({ answers, session }: QuizState): QuizAnswer | null =>
  answers.get(session.index) ?? null;

export const currentQuizReveal = ({ revealed, session }: QuizState): number | null =>
  revealed.get(session.index) ?? null;

const isAsking = ({ session, isChecking }: QuizState) => takesAnswers(session) && !isChecking;

export function canCheckCurrentQuestion(state: QuizState): boolean {
  const question = currentItem(state.session);
  const isOpen = question !== null && question.is !== 'unknown' && !currentQuizAnswer(state);
  return isAsking(state) && isOpen;
}

export const canContinue = (state: QuizState): boolean =>
  isAsking(state) && currentQuizAnswer(state) !== null;

/** A question that nobody can answer here is left out, so that it does not end the quiz. */
export const canSkip = (state: QuizState): boolean =>
  isAsking(state) && currentItem(state.session)?.is === 'unknown';

export const submitAnswerList = ({
  session,
  answers,
  answeredAt,
}: QuizState): readonly GivenAnswer[] =>
  session.items.flatMap(({ id: questionId }, index) => {
    const [answer, at] = [answers.get(index), answeredAt.get(index)];
    return answer && at !== undefined ? [{ questionId, answer, answeredAt: at }] : [];
  });

export interface MissedQuestion {
  readonly question: QuizQuestion;
  readonly answer: QuizAnswer;
  readonly revealed: number | null;
}

/** By the server's count where there is one. */
export const missedQuizQuestions = (state: QuizState): readonly MissedQuestion[] =>
  state.session.items.flatMap((question, index) => {
    const answer = state.answers.get(index);
    const counted = state.result
      ? state.result.results.find(({ questionId }) => questionId === question.id)
      : state.session.results.get(index);
    if (!answer || counted?.correct !== false) return [];
    return [{ question, answer, revealed: state.revealed.get(index) ?? null }];
  });
