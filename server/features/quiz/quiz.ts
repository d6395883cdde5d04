import { intOrZero } from '../../../src/core/records/json/values';
import type { QuizQuestion } from '../../../src/features/quiz/data/quiz-question';
import type { QuizQuestionPage } from '../../../src/features/quiz/data/quiz-repository';
import type {
  QuizMeta,
  QuizQuestionResult,
  QuizSubmitResult,
  QuizTypeCount,
} from '../../../src/features/quiz/data/quiz-results';
import { BestScores } from '../../practice/best-scores';
import {
  countOnce,
  PracticeSessions,
  refuseExpired,
  type Finished,
} from '../../practice/practice-sessions';
import { isRight, type Answerable } from '../../practice/questions';
import { bodyOf, localeOf, ok, refuse, textOf, type Told } from '../../shared/reply';
import type { RouteContext, Routes } from '../../shared/routes';
import { learnerOf } from '../../shared/tokens';
import type { Learner, World } from '../../shared/world';
import { Study } from '../../study/study';
import { drawQuestions, guestPools, quizPools } from './quiz-pools';

interface Quiz {
  readonly level: string;
  readonly questions: readonly (Answerable & { readonly id: string })[];
  /** The first answer to a question is the one that counts. */
  readonly checked: { [questionId: string]: unknown };
}

export function quiz(routes: Routes): void {
  routes.get('/api/quiz/meta', (context) => {
    const { pools, maxPerSession } = offerTo(context);
    const types = Array.from(pools, ([type, pool]) => {
      return { type, count: pool.length } satisfies Told<QuizTypeCount>;
    });
    const maxCount = types.reduce((sum, { count }) => sum + count, 0);
    return ok<QuizMeta>(context, { types, maxCount, maxPerSession, curated: hasTeacher(context) });
  });

  routes.get('/api/quiz/questions', (context) => {
    const { pools, maxPerSession } = offerTo(context);
    const wanted = context.req.query('types')?.split(',') ?? [...pools.keys()];
    const chosen = new Map(Array.from(pools).filter(([type]) => wanted.includes(type)));
    const count = Math.min(intOrZero(context.req.query('count')), maxPerSession);
    const asked = drawQuestions(chosen, count, localeOf(context));
    const questions = asked.map(({ shown, accepted }) => ({ id: textOf(shown.id), accepted }));
    const sessionId = sessionsOf(context).open(
      { level: context.req.query('level') ?? '', questions, checked: {} },
      learnerOf(context),
    );
    return ok<readonly QuizQuestion[]>(
      context,
      asked.map(({ shown }) => shown),
      { sessionId } satisfies Told<QuizQuestionPage>,
    );
  });

  routes.post('/api/quiz/check', async (context) => {
    const { sessionId, questionId, answer } = await bodyOf(context);
    const found = sessionsOf(context).find(sessionId, learnerOf(context));
    const question = found?.questions.find(({ id }) => id === questionId);
    if (!found || !question) return refuseExpired(context);
    const { checked } = found;
    const { id } = question;
    // Who asks again for the same answer has not heard the first reply.
    if (id in checked && !isSame(checked[id], answer)) {
      return refuse(context, 409, 'ALREADY_ANSWERED');
    }
    checked[id] = answer;
    return ok<{ readonly correct: boolean }>(context, { correct: isRight(question, answer) });
  });

  routes.post('/api/quiz/submit', (context) =>
    countOnce<QuizSubmitResult, Quiz>(context, sessionsOf(context), (finished, learner) =>
      settleQuiz(finished, context.get('world'), learner),
    ),
  );
}

function settleQuiz(
  finished: Finished<Quiz>,
  world: World,
  learner?: Learner,
): Told<QuizSubmitResult> {
  const counts = countsOf(finished);
  if (!learner) return { ...counts, xpEarned: 0 };
  new BestScores(world, learner, 'quiz').add(finished.content.level, counts.score, finished.at);
  const { progress } = new Study(world, learner);
  const before = progress.streak.current;
  const xpEarned = progress.report({ drillXp: 2 * counts.correctCount }, finished.at);
  const { streak } = progress;
  const isFirstToday = streak.current > before;
  return { ...counts, xpEarned, streak: { ...streak, isFirstToday } };
}

function countsOf({ content: { questions, checked }, answers: given }: Finished<Quiz>) {
  const results = questions.map((question) => {
    const { id: questionId } = question;
    const answer = checked[questionId] ?? given.get(questionId);
    const correct = given.has(questionId) && isRight(question, answer);
    return { questionId, correct } satisfies Told<QuizQuestionResult>;
  });
  const correctCount = results.filter(({ correct }) => correct).length;
  const totalCount = results.length;
  const score = totalCount > 0 ? correctCount / totalCount : 0;
  return { score, correctCount, totalCount, results } satisfies Told<QuizSubmitResult>;
}

const sessionsOf = (context: RouteContext) =>
  new PracticeSessions<Quiz>(context.get('world'), 'quiz');

/** Teachers have looked through all questions that there are. */
const hasTeacher = (context: RouteContext) => quizPools.has(context.req.query('level') ?? '');

function offerTo(context: RouteContext) {
  const isGuest = !learnerOf(context);
  const offered = isGuest ? guestPools : quizPools;
  const pools = offered.get(context.req.query('level') ?? '') ?? new Map<string, never>();
  return { pools, maxPerSession: isGuest ? 5 : 30 };
}

const isSame = (a: unknown, b: unknown) => JSON.stringify(a) === JSON.stringify(b);
