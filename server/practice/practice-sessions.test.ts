/*
 * Checks who may reach a practice session, how long it lives and which answers count, against a
 * clock that stands still until a test moves it. Every test gets a fresh world, with times counted
 * in milliseconds from one fixed start. A session first lives 31 minutes, and whatever counts in
 * time moves its end to 31 minutes after itself. A late result is still taken for about two weeks.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { isoText } from '../../src/core/records/time';
import { newLearner } from '../shared/learners';
import { World } from '../shared/world';
import { PracticeSessions } from './practice-sessions';

const [sari, ken] = ['sari@test', 'ken@test'].map((email) => newLearner({ email }));
const minutes = (count: number) => count * 60_000;
const hours = (count: number) => count * minutes(60);
const begin = Date.UTC(2026, 0, 15, 23);

let world: World;
let sessions: PracticeSessions<string>;
beforeEach(() => {
  // Replaces Date alone, so real timers and promises go on as usual.
  vi.useFakeTimers({ toFake: ['Date'], now: begin });
  world = new World(null);
  sessions = new PracticeSessions(world, 'quiz');
});
afterEach(() => vi.useRealTimers());

/**
 * Counted from the start, not from the last call: after 30 and then 60 minutes the clock stands at
 * 60.
 */
const after = (time: number) => vi.setSystemTime(begin + time);

/** Named by when they were given. */
const answers = (...times: readonly number[]) =>
  times.map((time) => ({
    questionId: `${time / minutes(1)}`,
    answer: 0,
    answeredAt: isoText(begin + time),
  }));

test('a session is open to whoever began it, also to a guest who has signed in since', () => {
  const [guests, saris] = [sessions.open('for a guest'), sessions.open('for Sari', sari)];
  expect([sessions.find(guests), sessions.find(guests, ken)]).toEqual([
    'for a guest',
    'for a guest',
  ]);
  expect([sessions.find(saris, sari), sessions.find(saris, ken), sessions.find(saris)]).toEqual([
    'for Sari',
    null,
    null,
  ]);
  expect(sessions.finish(saris, answers(0), ken)).toBeNull();
  expect(sessions.finish(saris, answers(0), sari)).not.toBeNull();
  // The guest's session is still in this world, so the null comes from the other feature name.
  expect(new PracticeSessions(world, 'words').find(guests)).toBeNull();
});

test('each answer gives a session half an hour more, but not one of somebody else', () => {
  const id = sessions.open('quiz', sari);
  for (const time of [30, 60, 90]) {
    after(minutes(time));
    expect(sessions.find(id, sari)).toBe('quiz');
  }
  after(minutes(110));
  sessions.find(id, ken);
  // Sari's visit at 90 set the end to 121. Ken's at 110 did not move it, or 122 would still be in
  // time.
  after(minutes(122));
  expect(sessions.finish(id, [], sari)).toBeNull();
  expect([sessions.find(id, sari), sessions.find(id, ken)]).toEqual(['quiz', null]);
  after(hours(15 * 24));
  expect(sessions.find(id, sari)).toBeNull();
  const next = sessions.open('quiz', sari);
  expect(Object.keys(world.sessions)).toEqual([next]);
});

// In the third row 5 moves the end to 36 and 30 moves it to 61, so 70 is too late, and 75 with it.
// In the last row 40 already misses the first end at 31.
test.each([
  ['at once', [5, 30, 55], 55, ['5', '30', '55']],
  ['days later, and counts when it was finished', [5, 30, 55], 20_100, ['5', '30', '55']],
  ['without what came after a longer pause', [5, 30, 70, 75], 80, ['5', '30']],
  ['in any order', [55, 5, 30], 60, ['5', '30', '55']],
  ['not after more than two weeks', [5, 30, 55], 20_300, null],
  ['not when the first answer came too late', [40, 45], 50, null],
])('a result is taken %s', (_, given, arrives, counted) => {
  const id = sessions.open('quiz', sari);
  after(minutes(arrives));
  const finished = sessions.finish(id, answers(...given.map(minutes)), sari);
  expect(finished && [...finished.answers.keys()]).toEqual(counted);
  if (finished) expect(finished.at).toBe(begin + minutes(Number(counted?.at(-1))));
  expect(finished && sessions.finish(id, answers(0), sari)).toBeNull();
});

test('no device can answer before the session began, nor in the future', () => {
  const id = () => sessions.open('quiz', sari);
  expect(sessions.finish(id(), answers(-hours(20)), sari)?.at).toBe(begin);
  expect(sessions.finish(id(), answers(hours(20)), sari)?.at).toBe(begin);
  expect(sessions.finish(id(), [{ questionId: 'a', answeredAt: 'soon' }], sari)?.at).toBe(begin);
});

test('an answer is not lost because the clock of its device was set forward before it', () => {
  const [id, handedInAt] = [sessions.open('quiz', sari), begin + minutes(5)];
  after(hours(30));
  // Three hours are cut back to the 5 minutes at which the work was handed in, which lie before
  // the first end at 31.
  expect(sessions.finish(id, answers(hours(3)), sari, handedInAt)?.at).toBe(handedInAt);
});
