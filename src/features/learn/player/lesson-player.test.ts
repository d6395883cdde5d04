import { beforeEach, expect, test } from 'vitest';

import { TestDevice } from '../../../core/account/test-device';
import { readLessonDetail } from '../data/lesson-detail';
import { PathLearner } from '../test-learner';
import {
  hasOpenExercise,
  hasUnsatisfiedGate,
  initialPlayerState,
  lessonNeedsLeaveConfirm,
} from './lesson-player-state';

const slug = 'five-vowels';
const steps = 6;

let learner: PathLearner;
beforeEach(async () => {
  learner = await PathLearner.begin();
});

const stepsAtServer = async (device = learner.device) =>
  (await device.received('/api/learn/lessons/')).filter(({ body }) => body !== null).length;

test.each([
  [{ currentStep: 3, completedStepCount: 2 }, 3, [0, 1], 3],
  [{ currentStep: 9 }, 4, [], 4],
  [{ currentStep: -2, completedStepCount: -1 }, 0, [], null],
  [null, 0, [], null],
])(
  'a lesson with the progress %j opens at step %d',
  (progress, current, completed, resumedFrom) => {
    const content = Array(5).fill({ type: 'section_marker', phase: 'kaiwa' });
    const state = initialPlayerState(readLessonDetail({ content, progress }), false);
    expect(state).toMatchObject({ current, furthest: current, resumedFrom });
    expect([...state.completed]).toEqual(completed);
  },
);

test('who goes on passes over an exercise, until it is done', () => {
  const content = [{ type: 'section_marker' }, { type: 'true_false', statements: [{}] }];
  const state = initialPlayerState(readLessonDetail({ content }), false);
  expect(hasOpenExercise(state)).toBe(true);
  expect(hasOpenExercise(state.copy({ satisfiedGates: new Set([1]) }))).toBe(false);
});

test('an exercise that must be passed holds the learner until it is, and only once', async () => {
  await learner.signIn();
  const lesson = await learner.play(slug);
  await lesson.advance(2);
  expect([hasUnsatisfiedGate(lesson.state), lessonNeedsLeaveConfirm(lesson.state)]).toEqual([
    true,
    true,
  ]);
  expect(await lesson.controller.advanceLessonStep()).toBe(false);
  lesson.controller.goToLessonStep(3);
  expect(lesson.state.current).toBe(2);
  lesson.controller.goToLessonStep(-5);
  lesson.controller.goToLessonStep(2);
  expect(hasUnsatisfiedGate(lesson.state)).toBe(true);
  await lesson.advance(1);
  expect(lesson.state.current).toBe(3);
  lesson.controller.goToLessonStep(2);
  expect(hasUnsatisfiedGate(lesson.state)).toBe(false);
});

test('a finished lesson is done on the path, and opens the next one', async () => {
  await learner.signIn();
  const lesson = await learner.play(slug);
  expect((await learner.path()).slice(0, 2)).toEqual([`${slug} active`, 'station-and-tree locked']);
  await lesson.advance(steps);
  expect(lesson.state).toMatchObject({ finished: true, current: steps - 1 });
  expect((await learner.path()).slice(0, 2)).toEqual([`${slug} done`, 'station-and-tree active']);
  const again = await learner.play(slug);
  expect(again.state).toMatchObject({ current: 0, resumedFrom: null, finished: false });
});

test('a lesson begun online goes on in a tunnel, also after a new start', async () => {
  await learner.signIn();
  await learner.path();
  await (await learner.play(slug)).advance(2);
  learner.goTo('none');
  const inTunnel = await learner.play(slug);
  expect(inTunnel.state).toMatchObject({ current: 2, resumedFrom: 2, fromCache: true });
  await inTunnel.advance(2);
  await learner.open();
  const later = await learner.play(slug);
  expect(later.state).toMatchObject({ current: 4, failure: { is: 'network' } });
  await later.advance(2);
  expect((await learner.path()).slice(0, 2)).toEqual([`${slug} done`, 'station-and-tree active']);
  expect(await stepsAtServer()).toBe(2);
  learner.goTo('wifi');
  await expect.poll(() => learner.settle().then(() => stepsAtServer())).toBe(steps);
});

test('another device goes on where this one stopped', async () => {
  await learner.signIn();
  await (await learner.play(slug)).advance(2);
  const other = await PathLearner.begin(new TestDevice(learner.device.server));
  await other.signIn();
  expect((await other.play(slug)).state).toMatchObject({ current: 2, resumedFrom: 2 });
  await (await learner.play(slug)).advance(1);
  const known = await other.play(slug); // of which it has an older copy
  expect(known.state).toMatchObject({ current: 3, fromCache: false });
});

test("a guest's steps are kept, and go to the account of who signs in", async () => {
  const begun = await learner.play(slug);
  await begun.advance(2);
  begun.controller.goToLessonStep(0);
  await begun.advance(1); // once more, which takes nobody back
  expect((await learner.play(slug)).state).toMatchObject({ current: 2, resumedFrom: 2 });
  await (await learner.play(slug)).advance(4);
  expect((await learner.path()).slice(0, 2)).toEqual([`${slug} done`, 'station-and-tree active']);
  expect(await stepsAtServer()).toBe(0);
  await learner.signIn();
  await expect.poll(async () => (await learner.path())[0]).toBe(`${slug} done`);
});

test('a guest who signs in goes on where they were before the server has heard of it', async () => {
  await (await learner.play(slug)).advance(2);
  learner.broken.takePendingOutbox = async () => ({ study: [], others: [] }); // nothing is sent
  await learner.signIn();
  expect((await learner.play(slug)).state).toMatchObject({ current: 2, resumedFrom: 2 });
  expect(await stepsAtServer()).toBe(0);
});

test('a device that keeps nothing holds nobody up in a lesson whom the server can hear', async () => {
  await learner.signIn();
  learner.broken.storeLessonStep = () => Promise.reject(new Error('The device is full'));
  const lesson = await learner.play(slug);
  await lesson.advance(steps);
  expect(lesson.state).toMatchObject({ finished: true });
  expect((await learner.path())[0]).toBe(`${slug} done`);
});

test('who reads on while the server thinks is not taken elsewhere by its answer', async () => {
  await learner.signIn();
  await learner.play(slug);
  const answer = learner.device.holdAnswers();
  const lesson = await learner.play(slug);
  await lesson.advance(1);
  expect(lesson.state).toMatchObject({ current: 1, fromCache: true });
  answer();
  await expect.poll(() => learner.settle().then(() => lesson.state.fromCache)).toBe(false);
  expect(lesson.state.current).toBe(1);
});

test('a lesson that has become shorter while it is played ends with its new last step', async () => {
  await learner.signIn();
  await (await learner.play(slug)).advance(4);
  learner.goTo('none');
  const lesson = await learner.play(slug);
  expect(lesson.state.current).toBe(4);
  const content = Array(3).fill({ type: 'section_marker', phase: 'kaiwa' });
  const body = { ok: true, data: { id: `lesson-${slug}`, slug, content } };
  const path = `/api/learn/lessons/${slug}`;
  await learner.device.tellServer('faults', { path, times: 9, status: 200, body });
  learner.goTo('wifi');
  await expect.poll(() => learner.settle().then(() => lesson.state.lesson?.steps.length)).toBe(3);
  expect(lesson.state).toMatchObject({ current: 2, finished: false, failure: null });
  await lesson.advance(1);
  expect(lesson.state.finished).toBe(true);
});

test('a lesson that is not there, and one that cannot be fetched, say why', async () => {
  expect((await learner.play('nowhere')).state).toMatchObject({
    lesson: null,
    failure: { is: 'notFound' },
  });
  learner.goTo('none');
  const lesson = await learner.play(slug);
  expect(lesson.state).toMatchObject({ lesson: null, failure: { is: 'network' } });
  learner.goTo('wifi');
  await expect.poll(() => learner.settle().then(() => lesson.state.lesson?.slug)).toBe(slug);
});
