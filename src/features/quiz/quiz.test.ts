import { beforeEach, expect, test } from 'vitest';

import { sessionProvider } from '../../core/account/session';
import { TestLearner } from '../../core/account/test-learner';
import { currentItem, isOnLastPracticeItem } from '../../core/practice/session-figures';
import { answerHash } from '../../core/text/answer-hash';
import { readQuizQuestion } from './data/quiz-question';
import { ChoiceAnswer, OrderAnswer } from './data/quiz-results';
import { canCheckLocally, findHashedOrder, isRightChoice } from './grading';
import { quizControllerProvider, type QuizController } from './quiz-controller';
import { availableQuestionCount, effectiveQuestionCount, missedQuizQuestions } from './quiz-state';

let learner: TestLearner;
let quiz: QuizController;

beforeEach(async () => {
  learner = await TestLearner.begin();
  await learner.signIn();
  await open();
});

async function open() {
  learner.container.listen(quizControllerProvider, () => {});
  quiz = learner.container.control(quizControllerProvider);
  await learner.settle(quiz.loadQuizMeta());
}

const refuse = (path: string, status: number, body: object = {}) =>
  learner.device.tellServer('faults', { path, status, body, times: 1 });

async function start(types: readonly Parameters<QuizController['toggleQuizType']>[0][] = []) {
  quiz.setQuizCount(3);
  types.forEach((type) => quiz.toggleQuizType(type));
  await learner.settle(quiz.startQuiz());
  expect(quiz.state.session).toMatchObject({ phase: 'running', index: 0 });
}

/** With answers that only the server can judge. */
async function startUnknown() {
  const question = { type: 'sentence_order', fragments: ['です', '静か'] };
  const data = ['q1', 'q2'].map((id) => ({ ...question, id }));
  await refuse('/api/quiz/questions', 200, { ok: true, data, sessionId: 's' });
  await start();
}

const judge = (correct: boolean) => refuse('/api/quiz/check', 200, { ok: true, data: { correct } });

/** Right or wrong, as told. */
function answer(isRight = true): Promise<void> {
  const question = currentItem(quiz.state.session);
  if (!question || !canCheckLocally(question)) throw new Error('Only for choices.');
  const index = question.choices.findIndex((_, at) => isRightChoice(question, at) === isRight);
  return quiz.answerQuestion(new ChoiceAnswer({ index }));
}

async function answerAll(...verdicts: readonly boolean[]) {
  for (const isRight of verdicts) {
    await learner.settle(answer(isRight));
    await learner.settle(quiz.goToNextQuestion());
  }
}

test('a quiz is as long as was asked for, and as its level and types allow', async () => {
  quiz.setQuizCount(30);
  quiz.setQuizCount(0);
  expect(effectiveQuestionCount(quiz.state)).toBe(30);
  quiz.toggleQuizType('conversation');
  quiz.toggleQuizType('unknown');
  expect([availableQuestionCount(quiz.state), effectiveQuestionCount(quiz.state)]).toEqual([
    12, 12,
  ]);
  const slow = quiz.setQuizLevel('n4');
  await learner.settle(quiz.setQuizLevel('n5'));
  await slow;
  expect(quiz.state).toMatchObject({ level: 'n5', metaLoading: false, meta: { curated: true } });
  expect(availableQuestionCount(quiz.state)).toBe(12);
});

test('the verdict waits for nobody, and the server counts the same', async () => {
  await start(['particle']);
  const confirmed = answer(false);
  expect(quiz.state.session.results.get(0)).toMatchObject({ correct: false });
  const question = currentItem(quiz.state.session);
  const right = quiz.state.revealed.get(0) ?? -1;
  expect(question && canCheckLocally(question) && isRightChoice(question, right)).toBe(true);
  await answer(true); // too late
  expect(quiz.state.session.results.get(0)?.correct).toBe(false);
  await learner.settle(confirmed);
  await learner.settle(quiz.goToNextQuestion());
  await answerAll(true, true);
  expect(quiz.state).toMatchObject({
    session: { phase: 'summary' },
    result: { correctCount: 2, totalCount: 3, xpEarned: 4 },
  });
  expect(missedQuizQuestions(quiz.state)).toMatchObject([{ question: { id: 'q1' } }]);
});

test('"Try again" asks for the verdict again, and does not end the quiz', async () => {
  await startUnknown();
  await refuse('/api/quiz/check', 400);
  await judge(false);
  await learner.settle(quiz.answerQuestion(new OrderAnswer({ parts: ['です'] })));
  expect(quiz.state.session).toMatchObject({
    phase: 'running',
    status: { status: 'invalidRequest' },
  });
  await learner.settle(quiz.retryQuiz());
  expect(quiz.state.session).toMatchObject({ phase: 'feedback', index: 0, status: null });
  expect(quiz.state.session.results.get(0)).toMatchObject({ correct: false });
});

test('what had to wait for a connection is asked when it is back', async () => {
  learner.goTo('none');
  await learner.settle(quiz.setQuizLevel('n4'));
  expect(quiz.state.metaFailure).toMatchObject({ is: 'network' });
  learner.goTo('wifi');
  await learner.settle();
  expect(quiz.state.meta).not.toBeNull();
  await quiz.setQuizLevel('n5');
  await startUnknown();
  learner.goTo('none');
  await learner.settle(quiz.answerQuestion(new OrderAnswer({ parts: ['です'] })));
  expect(quiz.state.session).toMatchObject({ phase: 'running', failure: { is: 'network' } });
  await judge(true);
  learner.goTo('wifi');
  await learner.settle();
  expect(quiz.state.session).toMatchObject({ phase: 'feedback', failure: null });
});

test('when the server has forgotten the session, the results are those of the device', async () => {
  await start(['particle']);
  const gone = { ok: false, code: 'SESSION_EXPIRED' };
  await refuse('/api/quiz/check', 404, gone);
  await answerAll(true);
  expect(quiz.state).toMatchObject({ trackingLost: true, session: { index: 1 } });
  await answerAll(true);
  await refuse('/api/quiz/submit', 404, gone);
  await answerAll(false);
  expect(quiz.state).toMatchObject({ submitFailed: true, result: null });
  expect(quiz.state.session.phase).toBe('summary');
  expect(missedQuizQuestions(quiz.state)).toHaveLength(1);
});

test('a result that cannot be sent is shown all the same', async () => {
  await start(['particle']);
  await answerAll(true, true);
  await learner.settle(answer());
  learner.goTo('none');
  await learner.settle(quiz.goToNextQuestion());
  expect(quiz.state).toMatchObject({ isLate: true, result: null, session: { phase: 'summary' } });
});

test('a question of a newer kind can be left out', async () => {
  const data = [{ id: 'new', type: 'Particle', instruction: 'Draw it' }, { id: 'newer' }];
  await refuse('/api/quiz/questions', 200, { ok: true, data, sessionId: 's' });
  await start();
  await quiz.answerQuestion(new ChoiceAnswer({ index: 0 }));
  expect(quiz.state.answers.size).toBe(0);
  await quiz.goToNextQuestion();
  expect(isOnLastPracticeItem(quiz.state.session)).toBe(true);
});

test('guests see their score, and nothing is sent', async () => {
  await learner.settle(learner.container.control(sessionProvider).signOut());
  await open();
  await start(['particle']);
  const { length } = quiz.state.session.items;
  await answerAll(...Array.from({ length }, () => true));
  expect(quiz.state).toMatchObject({ result: null, session: { phase: 'summary' } });
  expect(await learner.device.received('/api/quiz/submit')).toEqual([]);
  const surface = 'quiz';
  expect(learner.device.events).toMatchObject([
    { name: 'session_started', properties: { surface } },
    { name: 'guest_try', properties: { surface } },
  ]);
});

test('a session ends when nobody has answered for half an hour', async () => {
  await start(['particle']);
  await learner.device.clock.pass(29 * 60_000);
  quiz.checkQuizDeadline();
  expect(quiz.state.session.phase).toBe('running');
  await learner.device.clock.pass(60_000);
  quiz.checkQuizDeadline();
  expect(quiz.state.session).toMatchObject({ phase: 'halted', status: { status: 'sessionOver' } });
  quiz.resetQuizToSetup();
  expect(quiz.state).toMatchObject({ requestedCount: 3, session: { phase: 'setup' } });
});

test('what a reply leaves out is read as nothing', () => {
  const question = readQuizQuestion({
    type: 'word_form',
    choices: ['食べる', '', 7, '飲む'],
    choicesKana: ['たべる', null, 'のむ'],
    nonce: 'n',
    answerToken: answerHash('n', '1').toUpperCase(),
  });
  expect(question).toMatchObject({
    is: 'wordForm',
    id: '',
    choices: ['食べる', '飲む'],
    choicesKana: ['たべる', null, 'のむ'],
    sentenceTokens: [],
  });
  expect(canCheckLocally(question) && isRightChoice(question, 1)).toBe(true);
});

test.each([
  ['母の', '作った', '料理が', '一番', '好きです'],
  ['一番', '好きです', '料理が', '母の', '作った'],
])('of several right orders a sentence shows the one it was written in', (...fragments) => {
  const written = '母の/作った/料理が/一番/好きです';
  const also = '一番/母の/作った/料理が/好きです';
  const orderTokens = [written, also].map((order) => answerHash('n', order));
  const question = readQuizQuestion({ type: 'sentence_order', fragments, nonce: 'n', orderTokens });
  if (question?.is !== 'sentenceOrder') throw new Error('Not a sentence to be put in order.');
  expect(
    findHashedOrder(question)
      ?.map((place) => fragments[place])
      .join('/'),
  ).toBe(written);
});
