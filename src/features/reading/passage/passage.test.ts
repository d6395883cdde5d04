import { beforeEach, expect, test } from 'vitest';

import { TestLearner } from '../../../core/account/test-learner';
import { readPassageSummaries } from '../data/passage';
import { readingShelf } from '../data/reading-repository';
import { passageControllerProvider, type PassageController } from './passage-controller';
import { effectiveDisplayMode, romajiLineOf } from './passage-words';

let learner: TestLearner;
let id: string;
let passage: PassageController;

beforeEach(async () => {
  learner = await TestLearner.begin();
  await learner.signIn();
  const shelf = readingShelf('n5');
  learner.container.listen(shelf, () => {});
  await learner.settle();
  id = learner.container.read(shelf).known?.value[0]?.id ?? '';
});

async function open(): Promise<() => void> {
  const close = learner.container.subscribe(passageControllerProvider(id), () => {});
  passage = learner.container.control(passageControllerProvider(id));
  await learner.settle();
  return close;
}

async function settled(work: Promise<void>) {
  await learner.settle();
  await work;
}

test('a text that was read before can be read without a connection; its check waits for one', async () => {
  (await open())();
  await learner.settle();
  learner.goTo('none');
  await learner.open(); // so that only the store still has it
  await open();
  expect(passage.state).toMatchObject({ stale: { kind: 'offline' }, questions: [] });
  await settled(passage.submit('watashi'));
  expect(passage.state.session).toMatchObject({ phase: 'running', failure: { is: 'network' } });
  learner.goTo('wifi');
  passage.retry('watashi');
  await learner.settle();
  expect(passage.state.check).toMatchObject({ correctCount: 1, persisted: true });
  expect(passage.state.questions).toHaveLength(3);
});

test('the connection brings what a text lacked, and sends nothing that may be half typed', async () => {
  (await open())();
  await learner.settle();
  learner.goTo('none');
  await learner.open();
  await open();
  await settled(passage.submit('wata'));
  learner.goTo('wifi');
  await learner.settle();
  expect(passage.state).toMatchObject({ stale: null, check: null, session: { failure: null } });
  expect(passage.state.questions).toHaveLength(3);
});

test('answers whose reply was lost count once', async () => {
  await open();
  for (const question of ['q1', 'q2', 'q3']) passage.selectComprehensionAnswer(question, 1);
  learner.device.loseNextAnswer();
  await settled(passage.gradeComprehension());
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
  await settled(passage.gradeComprehension());
  expect(passage.state.comprehension).toBeNull();
  choose('q3');
  await settled(passage.gradeComprehension());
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
  await settled(passage.gradeComprehension());
  expect(passage.state).toMatchObject({ questions: [], session: { phase: 'running' } });
});

test('questions that were replaced meanwhile are asked anew, not graded', async () => {
  const path = `/api/reading/passages/${id}/questions`;
  const old = { id: 'old', type: 'reading_comprehension', question: '?', choices: ['a', 'b'] };
  const body = { ok: true, data: [old] };
  await learner.device.tellServer('faults', { path, method: 'GET', status: 200, times: 1, body });
  await open();
  passage.selectComprehensionAnswer('old', 0);
  await settled(passage.gradeComprehension());
  expect(passage.state).toMatchObject({ comprehension: null, answers: new Map() });
  expect(passage.state.questions.map((one) => one.id)).toEqual(['q1', 'q2', 'q3']);
});

test('romaji has blanks between words, and none before marks', () => {
  const token = (text: string, romaji: string | null) => ({ text, romaji, reading: null });
  const line = [
    token('「', null),
    token('私', 'watashi'),
    token('は', 'wa'),
    token('、', ','),
    token('学生', 'gakusei'),
    token('。', '.'),
  ];
  expect(romajiLineOf(line)).toBe('watashi wa, gakusei.');
});

test.each([
  ['furigana', 'n5', 'furigana'],
  ['furigana', 'n3', 'kanji'],
  ['romaji', 'n1', 'romaji'],
] as const)('%s in a text of level %s is shown as %s', (chosen, level, shown) => {
  expect(effectiveDisplayMode(chosen, level)).toBe(shown);
});

test.each([
  ['daily-life', 'dailyLife'],
  ['daily_life', 'unknown'],
])('a text about %s is of the genre %s', (given, genre) => {
  expect(readPassageSummaries([{ genre: given }])).toMatchObject([{ genre }]);
});
