import { beforeEach, expect, test } from 'vitest';

import { passages } from '../../../../server/course/passages';
import { TestLearner } from '../../../core/account/test-learner';
import { passageControllerProvider, type PassageController } from '../passage/passage-controller';

const id = String(passages[0]?.id);
let learner: TestLearner;
let passage: PassageController;

beforeEach(async () => {
  learner = await TestLearner.signedIn();
});

async function open(): Promise<() => void> {
  const close = learner.container.subscribe(passageControllerProvider(id), () => {});
  passage = learner.container.control(passageControllerProvider(id));
  await learner.settle();
  return close;
}

test('questions that cannot be had in a tunnel come behind it', async () => {
  (await open())();
  learner.goTo('none');
  await learner.open(); // so that only the store still has the text
  await open();
  expect(passage.state).toMatchObject({ stale: { kind: 'offline' }, questions: [] });
  learner.goTo('wifi');
  await learner.settle();
  expect(passage.state.questions).toHaveLength(3);
});

test('answers whose reply was lost count once', async () => {
  await open();
  for (const question of ['q1', 'q2', 'q3']) passage.selectComprehensionAnswer(question, 1);
  learner.device.loseNextAnswer();
  await learner.settle(passage.gradeComprehension());
  expect(passage.state).toMatchObject({ comprehension: null, isWaiting: true });
  await learner.device.clock.pass(1000);
  expect(passage.state).toMatchObject({ isWaiting: false, isGrading: false });
  // The XP of the first time: a second one would be no better than it, and bring none.
  expect(passage.state.comprehension?.xpEarned).toBeGreaterThan(0);
});

test('answers count when all are there, stay until the next try, and go with their questions', async () => {
  await open();
  const choose = (...ids: string[]) =>
    ids.forEach((one) => passage.selectComprehensionAnswer(one, 0));
  choose('q1', 'q2');
  await learner.settle(passage.gradeComprehension());
  expect(passage.state.comprehension).toBeNull();
  choose('q3');
  await learner.settle(passage.gradeComprehension());
  const { comprehension } = passage.state;
  choose('q1');
  expect([comprehension?.totalCount, passage.state.comprehension]).toEqual([3, comprehension]);
  passage.retryComprehension();
  expect(passage.state.answers.size).toBe(0);
  choose('q1', 'q2', 'q3');
  await learner.device.tellServer('faults', {
    path: '/api/reading/passages',
    method: 'POST',
    status: 404,
    times: 1,
    body: { ok: false, error: 'UNKNOWN_PASSAGE', code: 'UNKNOWN_PASSAGE' },
  });
  await learner.settle(passage.gradeComprehension());
  expect(passage.state).toMatchObject({ questions: [], session: { phase: 'running' } });
});

test('questions that were replaced meanwhile are asked anew, not graded', async () => {
  const path = `/api/reading/passages/${id}/questions`;
  const old = { id: 'old', type: 'reading_comprehension', question: '?', choices: ['a', 'b'] };
  const body = { ok: true, data: [old] };
  await learner.device.tellServer('faults', { path, method: 'GET', status: 200, times: 1, body });
  await open();
  passage.selectComprehensionAnswer('old', 0);
  await learner.settle(passage.gradeComprehension());
  expect(passage.state).toMatchObject({ comprehension: null, answers: new Map() });
  expect(passage.state.questions.map((one) => one.id)).toEqual(['q1', 'q2', 'q3']);
});
