import { readJsonListOf } from '../../../src/core/records/json/readers';
import { intOrZero, mapOrEmpty } from '../../../src/core/records/json/values';
import { BestScores } from '../../shared/best-scores';
import { PracticeSessions, refuseExpired } from '../../shared/practice-sessions';
import type { QuizQuestion } from '../../shared/quiz-question';
import { bodyOf, localeOf, ok, refuse, textOf } from '../../shared/reply';
import type { RouteContext, Routes } from '../../shared/routes';
import { Study } from '../../shared/study';
import { learnerOf } from '../../shared/tokens';
import { drawQuestions, guestPools, quizPools } from './quiz-pools';

interface Quiz {
  readonly level: string;
  readonly questions: readonly QuizQuestion[];
  /** The first answer to a question is the one that counts. */
  readonly checked: Map<string, unknown>;
}

export function quiz(routes: Routes): void {
  routes.get('/api/quiz/meta', (context) => {
    const { pools, maxPerSession } = offerTo(context);
    const types = Array.from(pools, ([type, pool]) => ({ type, count: pool.length }));
    const maxCount = types.reduce((sum, { count }) => sum + count, 0);
    return ok(context, { types, maxCount, maxPerSession, curated: hasTeacher(context) });
  });

  routes.get('/api/quiz/questions', (context) => {
    const { pools, maxPerSession } = offerTo(context);
    const wanted = context.req.query('types')?.split(',') ?? [...pools.keys()];
    const chosen = new Map(Array.from(pools).filter(([type]) => wanted.includes(type)));
    const count = Math.min(intOrZero(context.req.query('count')), maxPerSession);
    const questions = drawQuestions(chosen, count, localeOf(context));
    const sessionId = sessionsOf(context).open(
      { level: context.req.query('level') ?? '', questions, checked: new Map() },
      learnerOf(context),
    );
    return ok(
      context,
      questions.map(({ shown }) => shown),
      { sessionId },
    );
  });

  routes.post('/api/quiz/check', async (context) => {
    const { sessionId, questionId, answer } = await bodyOf(context);
    const found = sessionsOf(context).find(sessionId, learnerOf(context));
    const question = found?.questions.find(({ shown }) => shown.id === questionId);
    if (!found || !question) return refuseExpired(context);
    const { checked } = found;
    const id = textOf(questionId);
    // Who asks again for the same answer has not heard the first reply.
    if (checked.has(id) && !isSame(checked.get(id), answer)) {
      return refuse(context, 409, 'ALREADY_ANSWERED');
    }
    checked.set(id, answer);
    return ok(context, { correct: question.isRight(answer) });
  });

  routes.post('/api/quiz/submit', submit);
}

async function submit(context: RouteContext): Promise<Response> {
  const { sessionId, answers } = await bodyOf(context);
  const learner = learnerOf(context);
  const sessions = sessionsOf(context);
  const found = sessions.find(sessionId, learner);
  if (!found) return refuseExpired(context);
  sessions.close(sessionId);
  const counts = countsOf(found, answers);
  if (!learner) return ok(context, { ...counts, xpEarned: 0 });
  new BestScores(context.get('world'), learner, 'quiz').add(found.level, counts.score);
  const { progress } = new Study(context.get('world'), learner);
  const before = progress.streak.current;
  const xpEarned = progress.report({ drillXp: 2 * counts.correctCount });
  const { streak } = progress;
  const isFirstToday = streak.current > before;
  return ok(context, { ...counts, xpEarned, streak: { ...streak, isFirstToday } });
}

function countsOf({ questions, checked }: Quiz, answers: unknown) {
  const given = new Map(
    readJsonListOf(answers, mapOrEmpty).map(({ questionId, answer }) => [questionId, answer]),
  );
  const results = questions.map(({ shown, isRight }) => {
    const questionId = textOf(shown.id);
    return { questionId, correct: isRight(checked.get(questionId) ?? given.get(questionId)) };
  });
  const correctCount = results.filter(({ correct }) => correct).length;
  const totalCount = results.length;
  const score = totalCount > 0 ? correctCount / totalCount : 0;
  return { score, correctCount, totalCount, results };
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
