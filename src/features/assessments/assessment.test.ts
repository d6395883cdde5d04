import { beforeEach, expect, test } from 'vitest';

import { wordsOfN4 } from '../../../server/content/words';
import { apiClientProvider } from '../../core/account/api';
import { sessionProvider } from '../../core/account/session';
import { budi, dewi } from '../../core/account/test-device';
import { TestLearner } from '../../core/account/test-learner';
import { unseenAttempts } from '../../core/data/outbox/unseen-attempts';
import { sentWorkProvider } from '../../core/data/sync/sent-work';
import { throwAway } from '../../core/data/sync/waiting-work';
import { cards } from '../../core/data/tables/schema';
import { ignoreData } from '../../core/network/client';
import { utcDayWindow } from '../../core/records/utc-day';
import { assessmentControllerProvider, type AssessmentController } from './assessment-controller';
import { hasUnsubmittedProgress, unansweredQuestionCount } from './assessment-state';
import { assessmentRepositoryProvider } from './data/assessment-repository';

const checkpoint = 'checkpoint-first-hiragana';
const path = `/api/learn/assessments/${checkpoint}`;
let learner: TestLearner;
let assessment: AssessmentController;

beforeEach(async () => {
  learner = await TestLearner.begin();
  await learner.signIn(dewi);
  await open();
});

async function open(id = checkpoint) {
  learner.container.listen(assessmentControllerProvider(id), () => {});
  assessment = learner.container.control(assessmentControllerProvider(id));
  await learner.settle(assessment.loadAssessment());
}

const fault = (fields: object) => learner.device.tellServer('faults', { times: 1, ...fields });

const questionIds = () => assessment.state.paper?.questions.map(({ id }) => id) ?? [];
const [first, second] = [() => questionIds()[0] ?? '', () => questionIds()[1] ?? ''];

interface Sent {
  readonly answers: object;
  readonly clientMutationId: string;
}
const sent = async (place: string) =>
  (await learner.device.received(`${path}/${place}`)).map(({ body }) => body as Sent);

/** A paper that the server would not give: with a time limit. */
async function openTimed(perQuestionSeconds: number, questions = 10) {
  const data = {
    id: 'timed',
    perQuestionSeconds,
    questions: Array.from({ length: questions }, (_, at) => ({ id: `t${at}`, type: 'x' })),
    draftAnswers: { t0: 1 },
  };
  await fault({ path: '/api/learn/assessments/timed', status: 200, body: { ok: true, data } });
  await open('timed');
}

/** In a tunnel. The next run of the application sends the paper while nobody looks at it. */
async function handInBeforeRestart() {
  learner.goTo('none');
  await learner.settle(assessment.finishAssessmentAttempt());
  learner.container.dispose();
  await learner.open();
  learner.goTo('wifi');
  await learner.settle();
}

test('answers go out one draft at a time, and come back with the paper', async () => {
  const release = learner.device.holdAnswers();
  for (const text of ['か', 'かさ', 'かさを']) assessment.setAssessmentAnswer(first(), text);
  await learner.settle();
  release();
  await learner.settle();
  expect(await sent('draft')).toMatchObject([
    { answers: { [first()]: 'か' } },
    { answers: { [first()]: 'かさを' } },
  ]);
  await learner.settle(assessment.loadAssessment());
  expect(assessment.state.answers.get(first())).toBe('かさを');
  expect(unansweredQuestionCount(assessment.state)).toBe(9);
});

test('a draft that could not leave goes out when the connection is back', async () => {
  learner.goTo('none');
  assessment.setAssessmentAnswer(first(), 2);
  await learner.settle();
  expect(assessment.state).toMatchObject({ draftSaved: false, failure: null });
  learner.goTo('wifi');
  await learner.settle();
  expect(assessment.state.draftSaved).toBe(true);
  expect(await sent('draft')).toMatchObject([{ answers: { [first()]: 2 } }]);
});

test('answers that could not leave outlive a reload, and belong to their paper', async () => {
  assessment.setAssessmentAnswer(first(), 1);
  await learner.settle();
  learner.goTo('none');
  assessment.setAssessmentAnswer(second(), 2);
  await learner.settle();
  await learner.settle(assessment.loadAssessment());
  expect(assessment.state).toMatchObject({ paper: null, failure: { is: 'network' } });
  learner.goTo('wifi');
  await learner.settle(assessment.loadAssessment());
  const answers = { [first()]: 1, [second()]: 2 };
  expect(Object.fromEntries(assessment.state.answers)).toEqual(answers);
  expect((await sent('draft')).at(-1)).toMatchObject({ answers });
  await learner.settle(assessment.finishAssessmentAttempt());
  await learner.settle(assessment.loadAssessment());
  expect(assessment.state.answers.size).toBe(0);
});

test('a paper is handed in for good without a connection, and its result comes behind it', async () => {
  assessment.setAssessmentAnswer(first(), 0);
  learner.goTo('none');
  await learner.settle(assessment.finishAssessmentAttempt());
  expect(assessment.state).toMatchObject({ phase: 'submitting', isWaiting: true, failure: null });
  expect(hasUnsubmittedProgress(assessment.state)).toBe(false);
  learner.goTo('wifi');
  await learner.settle();
  expect(assessment.state).toMatchObject({
    phase: 'done',
    outcome: { result: { totalCount: 10 } },
  });
  expect(await sent('attempt')).toMatchObject([{ answers: { [first()]: 0 } }]);
});

test('a paper that brings XP counts at home for the day on which it was handed in', async () => {
  const body = { ok: true, data: { result: { passed: true }, xpAwarded: 50 } };
  await fault({ path: `${path}/attempt`, status: 200, body });
  const { device } = learner;
  const today = utcDayWindow(device.clock.now()).start;
  learner.goTo('none');
  await learner.settle(assessment.finishAssessmentAttempt());
  await device.clock.pass(24 * 60 * 60_000);
  learner.goTo('wifi');
  await learner.settle();
  expect(assessment.state.phase).toBe('done');
  expect(learner.container.read(sentWorkProvider).days).toEqual([today]);
});

test('the words that a passed paper has brought are on the device with its result', async () => {
  const [{ id: wordId } = expect.fail()] = wordsOfN4;
  await learner.container
    .read(apiClientProvider)
    .postJson('/api/collection', ignoreData, { wordId });
  const body = { ok: true, data: { result: { passed: true, isFirstPass: true } } };
  await fault({ path: `${path}/attempt`, status: 200, body });
  await learner.settle(assessment.finishAssessmentAttempt());
  await expect
    .poll(() => learner.settle().then(() => cards.find(learner.db, { wordId })))
    .toBeTruthy();
});

test('an attempt counts once, however often it is pressed and sent', async () => {
  assessment.setAssessmentAnswer(first(), 0);
  await learner.settle();
  learner.device.loseNextAnswer();
  const twice = [assessment.finishAssessmentAttempt(), assessment.finishAssessmentAttempt()];
  await learner.settle();
  await Promise.all(twice);
  expect(assessment.state).toMatchObject({ phase: 'submitting', isWaiting: true });
  await learner.device.clock.pass(1000);
  expect(assessment.state).toMatchObject({
    phase: 'done',
    outcome: { result: { totalCount: 10 } },
  });
  const [lost, again, ...more] = await sent('attempt');
  expect([again, more]).toEqual([lost, []]);
  expect(hasUnsubmittedProgress(assessment.state)).toBe(false);
});

test('who comes back to a paper that is on its way finds its result, not the next paper', async () => {
  assessment.setAssessmentAnswer(first(), 0);
  learner.goTo('none');
  await learner.settle(assessment.finishAssessmentAttempt());
  await learner.open();
  await open();
  expect(assessment.state).toMatchObject({ phase: 'submitting', isWaiting: true, failure: null });
  learner.goTo('wifi');
  await learner.settle();
  expect(assessment.state).toMatchObject({
    phase: 'done',
    outcome: { result: { totalCount: 10 } },
  });
  expect(await sent('attempt')).toHaveLength(1);
});

test('a result that came while the paper was closed is there for who comes back, with its questions', async () => {
  const { paper } = assessment.state;
  assessment.setAssessmentAnswer(first(), 0);
  await handInBeforeRestart();
  expect(await sent('attempt')).toHaveLength(1);
  await open();
  const result = { correctCount: expect.any(Number), totalCount: 10 };
  expect(assessment.state).toMatchObject({ phase: 'done', outcome: { result } });
  expect(assessment.state.paper?.questions).toEqual(paper?.questions);
  await learner.settle(assessment.loadAssessment());
  expect(assessment.state).toMatchObject({ phase: 'answering', outcome: null });
});

test('a paper that was being handed in when the application ended is still that learner’s', async () => {
  assessment.setAssessmentAnswer(first(), 0);
  await learner.settle();
  learner.device.isOnline = false;
  await learner.settle(assessment.finishAssessmentAttempt());
  await learner.open();
  await learner.container.control(sessionProvider).signOut();
  learner.device.isOnline = true;
  await learner.signIn(budi);
  expect(await sent('attempt')).toEqual([]);
  await learner.signIn(dewi);
  expect(await sent('attempt')).toHaveLength(1);
});

test('a paper that another device has handed in is not taken again', async () => {
  assessment.setAssessmentAnswer(first(), 0);
  const other = learner.container.read(assessmentRepositoryProvider);
  const attempt = { answers: new Map([[first(), 1]]), selfGrades: new Map(), timings: new Map() };
  const theirs = { ...attempt, clientMutationId: 'theirs', occurredAt: assessment.now() };
  await learner.settle(other.submitAssessmentAttempt(checkpoint, theirs, () => {}));
  await learner.settle(assessment.finishAssessmentAttempt());
  expect(assessment.state).toMatchObject({ phase: 'answering', failure: { is: 'notFound' } });
  await learner.settle(assessment.loadAssessment());
  expect(assessment.state).toMatchObject({ failure: null, paper: { questions: { length: 10 } } });
});

test('who comes back to a paper that was refused meanwhile is told so, and can open the next one', async () => {
  const api = learner.container.read(apiClientProvider);
  assessment.setAssessmentAnswer(first(), 0);
  await learner.settle();
  const theirs = { answers: { [first()]: 1 }, clientMutationId: 'theirs' };
  await api.postJson(`${path}/attempt`, ignoreData, theirs);
  await handInBeforeRestart();
  expect(await sent('attempt')).toHaveLength(2);
  await open();
  expect(assessment.state).toMatchObject({
    phase: 'answering',
    failure: { is: 'notFound' },
    paper: { questions: { length: 10 } },
  });
  expect(await sent('attempt')).toHaveLength(2);
  await learner.settle(assessment.loadAssessment());
  expect(assessment.state).toMatchObject({ failure: null, answers: new Map() });
});

test.each([
  ['is told so', false, { phase: 'expired' }],
  ['and has thrown it away finds the next one', true, { phase: 'answering', failure: null }],
] as const)(
  'a paper that came too late is not sent again: who comes back %s',
  async (_, isThrownAway, found) => {
    assessment.setAssessmentAnswer(first(), 0);
    await learner.settle();
    const body = { ok: false, error: 'time_expired' };
    await fault({ path: `${path}/attempt`, status: 409, body });
    await handInBeforeRestart();
    const another = { path: '/api/another/attempt', clientMutationId: 'another', body: {} };
    learner.container.read(unseenAttempts).keep(another, {});
    if (isThrownAway) await throwAway(learner.container);
    expect(learner.container.read(unseenAttempts).find(another.path)).toEqual(another);
    await open();
    expect(assessment.state).toMatchObject(found);
    expect(await sent('attempt')).toHaveLength(1);
    expect(await learner.engine?.listQueuedWrites()).toEqual([]);
  },
);

test('time runs from the beginning, and ends while somebody types', async () => {
  await openTimed(30);
  expect(assessment.state).toMatchObject({ phase: 'intro', answers: new Map() });
  assessment.setAssessmentAnswer('t0', 'too early');
  assessment.startTimedAttempt();
  learner.goTo('none');
  await learner.device.clock.pass(389_000);
  assessment.setAssessmentAnswer('t0', 'にほ');
  await learner.settle(assessment.expireOverdueAttempt());
  expect(assessment.state.phase).toBe('answering');
  await learner.device.clock.pass(1000);
  await learner.settle(assessment.expireOverdueAttempt());
  assessment.setAssessmentAnswer('t0', 'にほん');
  await learner.settle(assessment.finishAssessmentAttempt());
  expect(assessment.state).toMatchObject({ phase: 'expired', answers: new Map([['t0', 'にほ']]) });
  expect(await learner.device.received('/api/learn/assessments/timed')).toHaveLength(1);
});

test('a clock that is set forward takes no time from the learner', async () => {
  await openTimed(30);
  assessment.startTimedAttempt();
  const { clock } = learner.device;
  clock.set(clock.now() + 3_600_000);
  await learner.settle(assessment.expireOverdueAttempt());
  expect(assessment.state.phase).toBe('answering');
});

test('an attempt whose reply was lost is not given up when its time ends', async () => {
  await openTimed(30);
  assessment.startTimedAttempt();
  assessment.setAssessmentAnswer('t0', 'にほん');
  learner.device.loseNextAnswer();
  await learner.settle(assessment.finishAssessmentAttempt());
  learner.goTo('none');
  await learner.device.clock.pass(391_000);
  await learner.settle(assessment.expireOverdueAttempt());
  expect(assessment.state).toMatchObject({ phase: 'submitting', isWaiting: true });
  learner.goTo('wifi');
  await learner.settle();
  const attempts = await learner.device.received('/api/learn/assessments/timed/attempt');
  const keys = attempts.map(({ body }) => (body as Sent).clientMutationId);
  expect([keys.length, new Set(keys).size]).toEqual([2, 1]);
});

test('the server has the last word on the time', async () => {
  await openTimed(30);
  assessment.startTimedAttempt();
  await fault({ path: '/api/learn', status: 409, body: { ok: false, error: 'time_expired' } });
  await learner.settle(assessment.finishAssessmentAttempt());
  expect(assessment.state.phase).toBe('expired');
});

test('each question has its own time; a phone put aside has none', async () => {
  await learner.device.clock.pass(2500);
  assessment.nextQuestion();
  await learner.device.clock.pass(3_600_001);
  assessment.previousQuestion();
  assessment.previousQuestion();
  await learner.device.clock.pass(500);
  assessment.goToQuestion(9);
  assessment.goToQuestion(10);
  const { index, timings } = assessment.state;
  expect([index, timings.size]).toEqual([9, 1]);
  expect(timings.get(first())).toBeGreaterThanOrEqual(3000);
});
