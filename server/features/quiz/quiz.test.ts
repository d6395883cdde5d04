import { expect, test } from 'vitest';

import { readJsonListOf } from '../../../src/core/records/json/readers';
import { mapOrEmpty } from '../../../src/core/records/json/values';
import { readQuizQuestion } from '../../../src/features/quiz/data/quiz-question';
import { OrderAnswer } from '../../../src/features/quiz/data/quiz-results';
import { findHashedOptionIndex, verdictOf } from '../../../src/features/quiz/grading';
import { isRight } from '../../practice/questions';
import { textOf, type Json } from '../../shared/reply';
import { budi, dewi, TestClient } from '../../shared/test-client';
import { drawQuestions, quizPools } from './quiz-pools';

const { ask, become, send } = new TestClient();

test.each(['en', 'id'] as const)('each question has one right answer, in %s', (locale) => {
  const all = Array.from(quizPools.values()).flatMap((pools) => {
    const some = new Map(Array.from(pools, ([type, pool]) => [type, pool.slice(0, 40)]));
    return drawQuestions(some, Infinity, locale);
  });
  expect(new Set(all.map(({ shown }) => shown.type)).size).toBe(7);
  for (const question of all) {
    const { shown } = question;
    expect(JSON.stringify(shown)).not.toMatch(/\p{Script=Han}\[|[{}]\p{Script=Han}|undefined/u);
    if (shown.type === 'sentence_order') continue;
    const { choices: offered }: Json = shown;
    const choices = offered as readonly string[];
    expect([shown, new Set(choices).size]).toEqual([shown, choices.length]);
    expect(choices.filter((_, at) => isRight(question, at))).toHaveLength(1);
  }
});

test('a sentence can be put right, also in its other order', () => {
  const pools = new Map([['sentence_order', quizPools.get('N5')?.get('sentence_order') ?? []]]);
  const found = drawQuestions(pools, Infinity, 'en').find(({ shown }) =>
    String(shown.instruction).startsWith('Kyoto'),
  );
  const onDevice = readQuizQuestion(found?.shown);
  const verdictsOn = (...parts: readonly string[]) => [
    found && isRight(found, parts),
    verdictOf(onDevice, new OrderAnswer({ parts })),
  ];
  expect(verdictsOn('京都は', '東京より', '静か', 'です')).toEqual([true, true]);
  expect(verdictsOn('東京より', '京都は', '静か', 'です')).toEqual([true, true]);
  expect(verdictsOn('京都は', '静か', '東京より', 'です')).toEqual([false, false]);
  expect(verdictsOn()).toEqual([false, false]);
});

test('the first answer counts, and a quiz is paid once', async () => {
  become(dewi);
  const { sessionId } = await send('/api/quiz/questions?level=N5&count=5&types=particle');
  const check = (answer: number) =>
    send('/api/quiz/check', { sessionId, questionId: 'q1', answer });
  const first = await check(0);
  expect(await check(0)).toEqual(first);
  expect((await check(1)).status).toBe(409);
  const answers = [0, 1, 2].map((answer) => ({ questionId: 'q1', answer }));
  const data = await ask('/api/quiz/submit', { sessionId, answers });
  const correctCount = first.data.correct ? 1 : 0;
  expect(data).toMatchObject({ correctCount, totalCount: 5, xpEarned: 2 * correctCount });
  expect(await send('/api/quiz/submit', { sessionId, answers })).toMatchObject({
    status: 404,
    code: 'SESSION_EXPIRED',
  });
});

test('a result that arrives twice is paid once, and only to whose it is', async () => {
  become(budi);
  const path = '/api/quiz/questions?level=N5&count=5&types=particle';
  const { sessionId, data: questions } = await send(path);
  const answers = readJsonListOf(questions, mapOrEmpty).map(({ id, nonce, answerToken }) => ({
    questionId: id,
    answer: findHashedOptionIndex(textOf(nonce), textOf(answerToken), 4),
  }));
  const submit = (clientMutationId: string) =>
    send('/api/quiz/submit', { sessionId, clientMutationId, answers });
  const xp = async () => mapOrEmpty((await ask('/api/user/home')).progress).xp;

  become(dewi);
  expect(await submit('one')).toMatchObject({ status: 404, code: 'SESSION_EXPIRED' });
  become(budi);
  const first = await submit('one');
  expect(first.data).toMatchObject({ correctCount: 5, xpEarned: 10 });
  expect(await submit('one')).toEqual(first);
  expect((await submit('two')).status).toBe(404);
  expect(await xp()).toBe(10);
});

test('guests get a small slice', async () => {
  const data = await ask('/api/quiz/meta?level=N5');
  expect(data).toMatchObject({ maxCount: 10, maxPerSession: 5, curated: true });
  const questions = await ask('/api/quiz/questions?level=N5&count=30');
  expect(questions).toHaveLength(5);
});
