import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { romajiOf } from '../../../src/core/text/romaji-of';
import { normalizeAnswer } from '../../../src/core/text/word-answer';
import { subjects } from '../../course/assessments';
import type { PaperQuestion } from '../../course/paper-question';
import { questionsOf } from '../../course/papers';
import { signedIn } from '../../shared/learners';
import { ok, type Json } from '../../shared/reply';
import { budi, TestClient } from '../../shared/test-client';

const client = new TestClient(budi);
const { ask, send } = client;
beforeEach(() => {
  vi.useFakeTimers({ toFake: ['Date'] });
  client.server.get(
    '/papers',
    signedIn((context, learner) => ok<unknown>(context, learner.parts.openPapers)),
  );
});
afterEach(() => vi.useRealTimers());

const address = (id: string) => `/api/learn/assessments/${id}`;
const testOut = 'test-out-first-hiragana';

async function rightAnswers(id: string): Promise<Json> {
  await ask(address(id));
  const papers = await ask<Record<string, { questions: PaperQuestion[] }[]>>('/papers');
  const questions = papers[id]?.at(-1)?.questions ?? [];
  return Object.fromEntries(
    questions.map(({ shown, correctIndex, accepted }) => [shown.id, accepted?.[0] ?? correctIndex]),
  );
}

/** Also what only the learner can judge. */
const allRight = (answers: Json) => ({
  answers,
  selfGrades: Object.fromEntries(Object.keys(answers).map((id) => [id, 'correct'])),
});

test('each paper is full, and each question has different answers', () => {
  for (const subject of subjects) {
    const { assessment } = subject;
    const questions = questionsOf(subject, 'id');
    expect([assessment.id, questions.length]).toEqual([assessment.id, assessment.questionCount]);
    for (const { shown, correctIndex } of questions) {
      if (correctIndex === null) continue;
      const { question, choices }: Json = shown;
      const offered = choices as readonly string[];
      expect([question, new Set(offered).size]).toEqual([question, 4]);
      expect(offered[correctIndex]).toBeTruthy();
    }
  }
});

test('no paper shows a reading that it asks for', () => {
  for (const subject of subjects) {
    const papers = Array.from({ length: 5 }, () =>
      questionsOf(subject, 'id').map(({ shown }): Json => shown),
    );
    for (const questions of papers) {
      const shown = questions.flatMap(({ questionTokens = [] }) => {
        const word = (questionTokens as readonly Json[]).filter(({ isTarget }) => isTarget);
        const text = word.map((piece) => piece.text).join('');
        return word.some(({ reading }) => reading) ? [`${text} dibaca apa?`] : [];
      });
      const asked = questions.map(({ question }) => question);
      expect(asked.filter((question) => shown.includes(String(question)))).toEqual([]);
    }
  }
});

test('who reads every kana and knows no word skips the kana; who guesses does not', () => {
  const ofKana = subjects.filter(
    ({ assessment, track }) => track.kind === 'foundation' && assessment.kind !== 'checkpoint',
  );
  const questions = ofKana.flatMap((subject) =>
    Array.from({ length: 20 }, () => questionsOf(subject, 'id')).flat(),
  );
  const shareOf = (choose: (asked: string, choices: readonly string[]) => number) =>
    questions.filter(({ shown, correctIndex }) => {
      const { question, choices }: Json = shown;
      return choose(String(question), choices as readonly string[]) === correctIndex;
    }).length / questions.length;
  const read = (asked: string, choices: readonly string[]) => {
    const [kana = ''] = asked.split(' ');
    const heard = normalizeAnswer(kana);
    return choices.findIndex((one) => normalizeAnswer(one) === heard);
  };
  expect(shareOf(read)).toBe(1);
  expect(shareOf((_, choices) => mostLikeOthers(choices))).toBeLessThan(0.4);
});

/** What shares most letters with the other choices, from both ends: where all wrong ones are slips, the right one. */
function mostLikeOthers(choices: readonly string[]): number {
  const sharedBy = (a: string, b: string) => {
    const same = (from: (text: string, at: number) => string | undefined) =>
      Array.from(a).findIndex((_, at) => from(a, at) !== from(b, at));
    const [begin, end] = [same((text, at) => text[at]), same((text, at) => text.at(-1 - at))];
    return (begin < 0 ? a.length : begin) + (end < 0 ? a.length : end);
  };
  const likeness = choices.map((one) =>
    choices.reduce((sum, other) => sum + sharedBy(one, other), 0),
  );
  return likeness.indexOf(Math.max(...likeness));
}

test('who passes a test-out has done the unit, once and for all', async () => {
  const body = { answers: await rightAnswers(testOut), clientMutationId: 'a' };
  const outcome = await ask(`${address(testOut)}/attempt`, body);
  expect(outcome).toMatchObject({
    result: { score: 100, passed: true, isFirstPass: true },
    xpAwarded: 50,
    newlyUnlocked: [{ ref: 'yes-flower-ship', title: 'Yes, flower, ship' }],
    streak: { current: 1, incrementedToday: true },
  });
  expect(await ask(`${address(testOut)}/attempt`, body)).toEqual(outcome);
  const { path } = (await ask('/api/learn/overview')) as { path: { units: Json[] } };
  const statuses = path.units.map(({ state }) => (state as Json).status);
  expect(statuses).toEqual(['done', 'active', 'locked', 'locked']);
  expect(path.units[0]).toMatchObject({ progressPct: 100, testOut: { attempt: { passed: true } } });
});

test('a gap may be filled without a Japanese keyboard', async () => {
  const id = 'test-out-nice-to-meet-you';
  const isText = (one: unknown) => typeof one === 'string';
  let right = await rightAnswers(id);
  while (!Object.values(right).some(isText)) {
    await ask(`${address(id)}/attempt`, {}); // few papers have none: another comes once this one is handed in
    right = await rightAnswers(id);
  }
  const answers = Object.fromEntries(
    Object.entries(right).map(([key, one]) => [key, isText(one) ? romajiOf(String(one)) : one]),
  );
  const { result } = await ask(`${address(id)}/attempt`, allRight(answers));
  expect(result).toMatchObject({ score: 100 });
});

test.each([
  ['correct', 15],
  ['incorrect', 14],
  [undefined, 14],
])(
  'a translation counts as its learner says, and else as left out: %s',
  async (selfGrade, correctCount) => {
    const id = 'test-out-nice-to-meet-you';
    const answers = await rightAnswers(id);
    const { questions } = await ask<{ questions: readonly Json[] }>(address(id));
    const translation = questions.find(({ type }) => type === 'translation_self_grade');
    const selfGrades = { [String(translation?.id)]: selfGrade };
    const { result } = await ask(`${address(id)}/attempt`, { answers, selfGrades });
    expect(result).toMatchObject({ correctCount, gradableCount: 15, totalCount: 15 });
  },
);

test('who fails learns what was right, and may try again', async () => {
  const right = Object.entries(await rightAnswers(testOut));
  const answers = Object.fromEntries(right.map(([id, answer], at) => [id, at < 4 ? 9 : answer]));
  const { result, xpAwarded } = await ask(`${address(testOut)}/attempt`, { answers });
  expect([result, xpAwarded]).toMatchObject([{ score: 73, passed: false, correctCount: 11 }, 0]);
  const [first] = (result as { breakdown: Json[] }).breakdown;
  expect(first).toMatchObject({
    correct: false,
    reveal: { correctIndex: expect.any(Number) as number },
  });
  expect((await send(`${address(testOut)}/attempt`, { answers })).status).toBe(404);
  expect((await send(address(testOut))).status).toBe(200);
});

test('a draft is there when the learner comes back, with its questions', async () => {
  const { questions } = await ask(address(testOut));
  const [first = '', second = ''] = (questions as Json[]).map(({ id }) => String(id));
  await ask(`PUT ${address(testOut)}/draft`, { answers: { [first]: 2 } });
  await ask(`PUT ${address(testOut)}/draft`, { answers: { [second]: 1 } }); // another device
  const draftAnswers = { [first]: 2, [second]: 1 };
  expect(await ask(address(testOut))).toMatchObject({ questions, draftAnswers });
});

test('an exam waits for its track, and ends with its time', async () => {
  expect((await send(address('exam-n5'))).status).toBe(403);
  for (const { assessment, track } of subjects) {
    if (assessment.kind !== 'test_out' || track.kind === 'foundation') continue;
    const answers = await rightAnswers(assessment.id);
    await ask(`${address(assessment.id)}/attempt`, { answers });
  }
  const first = await rightAnswers('exam-n5');
  const answers = await rightAnswers('exam-n5'); // on another device
  const inTunnel = await rightAnswers('exam-n5');
  const occurredAt = new Date(Date.now() + 45 * 40_000).toISOString();
  const inTime = await ask(`${address('exam-n5')}/attempt`, allRight(first));
  expect(inTime).toMatchObject({ result: { score: 100, totalCount: 40 } });
  vi.setSystemTime(Date.now() + 45 * 40_000 + 151_000);
  const late = await send(`${address('exam-n5')}/attempt`, { answers });
  expect(late).toMatchObject({ status: 409, error: 'time_expired' });
  vi.setSystemTime(Date.now() + 3_600_000);
  await send(address('exam-n5'));
  const behind = { ...allRight(inTunnel), occurredAt };
  const onTime = await ask(`${address('exam-n5')}/attempt`, behind);
  expect(onTime).toMatchObject({ result: { score: 100 } });
});
