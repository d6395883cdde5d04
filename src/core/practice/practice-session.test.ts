/*
 * Drives a practice session through its steps and checks the session and cues that come back.
 * Sessions come from small helpers that use one fixed start time, and every step gets its time as
 * an argument, so no result hangs on the real clock. Steps hand the next session back, and so each
 * test passes the result of one step into the next. Where a step must do nothing, `toBe` checks
 * that the very same session returns.
 */
import { expect, test } from 'vitest';

import { PracticePhase } from '../models/lesson';
import { ApiFailure } from '../network/failure';
import { PracticeItemResult, practiceSession, SessionDeadline } from './practice-session';
import { withPracticeFailure } from './practice-status';
import {
  deadlinePassedAt,
  practiceElapsed,
  practiceHasProgressAtRisk,
  practiceScorePercent,
} from './session-figures';
import {
  advancePracticeItem,
  beginPracticeSubmit,
  completePracticeSession,
  initialPracticeSession,
  loadingPracticeSession,
  recordPracticeResult,
  runningPracticeSession,
} from './session-steps';

interface Question {
  readonly id: string;
}
class Session extends practiceSession<Question>('Question') {}

const start = Date.UTC(2026, 0, 15, 8);
const minute = 60_000;
const right = new PracticeItemResult({ correct: true, credit: 1 });
const wrong = new PracticeItemResult({ correct: false, credit: 0 });

const questions = (count: number) =>
  Array.from({ length: count }, (_, index): Question => ({ id: `q${index}` }));
/**
 * Each call makes new question objects. Two sessions built here hold equal ids but share no item,
 * which the test of late replies relies on.
 */
const running = (count: number, deadline: SessionDeadline | null = null) =>
  runningPracticeSession(new Session(), questions(count), start, deadline);
/**
 * Answers one minute after the start, so a sliding deadline has visibly moved. The cues are
 * dropped.
 */
const answer = (session: Session, result: PracticeItemResult) =>
  recordPracticeResult(session, result, start + minute).session;

test('an answer counts once, and only while the session takes answers', () => {
  const answered = answer(running(3), right);
  expect(answered).toMatchObject({ phase: 'feedback', streak: 1 });
  const again = recordPracticeResult(answered, wrong, start);
  expect([again.session, again.cues]).toEqual([answered, []]);
  // Each phase is tried on a session without results. `feedback` still takes an answer there, so
  // what stops the second answer above is the result already stored for the item, not the phase.
  const taking = PracticePhase.members.filter(
    (phase) => answer(running(3).copy({ phase }), right).results.size === 1,
  );
  expect(taking).toEqual(['running', 'feedback']);
});

test('a late reply counts for the item that was asked, and never in another session', () => {
  const first = running(3);
  const [asked] = first.items;
  // The item is taken before the session moves on, as a request would hold it. Its result lands
  // under index 0, while the session stays at index 1 and keeps `running`, since that item has no
  // answer yet.
  const late = recordPracticeResult(advancePracticeItem(first), right, start, asked);
  expect([...late.session.results.keys()]).toEqual([0]);
  expect(late.session).toMatchObject({ index: 1, phase: 'running' });
  const another = running(3);
  // `another` also begins with an item whose id is `q0`. It comes back untouched, so the asked
  // item is found by identity and not by equal content.
  expect(recordPracticeResult(another, right, start, asked).session).toBe(another);
});

test('every fifth right answer in a row is cheered, and a wrong one begins anew', () => {
  let session = running(12);
  // The callback carries `session` from one answer to the next, so order matters: without the
  // advance, the second answer would meet an item that already has one.
  const heard = [...Array.from({ length: 10 }, () => right), wrong, right].map((result) => {
    const { session: next, cues } = recordPracticeResult(session, result, start);
    session = advancePracticeItem(next);
    return cues.join('+');
  });
  // Cheers fall on the fifth and tenth answer. The repeated part ends in a space, which parts it
  // from `wrong correct`.
  expect(heard.join(' ')).toBe(
    'correct correct correct correct correct+streak '.repeat(2) + 'wrong correct',
  );
  expect(session.streak).toBe(1);
});

// The answer comes a minute after the start: the sliding window of ten minutes then ends at minute
// 11, the fixed one still at minute 10.
test.each([
  ['sliding', true, start + minute],
  ['fixed', false, start],
])('a %s deadline after an answer', (_, sliding, anchor) => {
  const deadline = new SessionDeadline({ anchor: start, window: 10 * minute, sliding });
  const next = answer(running(2, deadline), right).deadline;
  expect(next?.anchor).toBe(anchor);
  const end = anchor + 10 * minute;
  // The end itself already counts as passed; one millisecond earlier does not.
  expect([end - 1, end].map((now) => next && deadlinePassedAt(next, now))).toEqual([false, true]);
});

test('the last item stays until the session is sent or ended', () => {
  const last = answer(advancePracticeItem(answer(running(2), right)), right);
  expect(advancePracticeItem(last)).toBe(last);
  expect(advancePracticeItem(new Session())).toMatchObject({ index: 0, phase: 'setup' });
});

test.each([
  ['never answered', [], 3, null],
  ['what was left out counts as wrong', [right, wrong], 3, 33],
  ['a half goes up', [right], 8, 13],
  ['a part of a point', [right, new PracticeItemResult({ correct: false, credit: 0.5 })], 2, 75],
])('the score: %s', (_, results, count, percent) => {
  const session = results.reduce(
    (state, result) => advancePracticeItem(answer(state, result)),
    running(count),
  );
  expect(practiceScorePercent(session)).toBe(percent);
});

test('the time runs until the end of the session', () => {
  const ended = completePracticeSession(running(1), start + minute);
  expect(practiceElapsed(running(1), start + 5)).toBe(5);
  // Asked eight minutes after the end, it still gives the one minute between start and end.
  expect(practiceElapsed(ended, start + 9 * minute)).toBe(minute);
  expect(practiceElapsed(new Session(), start)).toBeNull();
  // A time before the start gives null in place of a negative duration.
  expect(practiceElapsed(running(1), start - 1)).toBeNull();
});

test('another try is sent under the key of the first, a new session under its own', () => {
  const sent = beginPracticeSubmit(answer(running(1), right), 'first');
  expect(beginPracticeSubmit(sent, 'second')).toBe(sent);
  const lost = withPracticeFailure(sent, ApiFailure.network({ kind: 'offline' }));
  expect(lost).toMatchObject({ phase: 'feedback', submitKey: null, status: null });
  // The failure clears `submitKey` but leaves `heldKey`, which wins over the new key. A server
  // that had received the first try can thus tell that this is the same submission.
  expect(beginPracticeSubmit(lost, 'second').submitKey).toBe('first');
  const next = runningPracticeSession(completePracticeSession(sent, start), questions(1), start);
  expect(beginPracticeSubmit(next, 'third').submitKey).toBe('third');
});

test('a failed load never leaves the placeholders standing', () => {
  const offline = ApiFailure.network({ kind: 'offline' });
  // Fails a load begun over the given session. The phase is worked out from what the session
  // holds: no items or an end time lead to `setup`, otherwise the current item decides between
  // `feedback` and `running`.
  const after = (session: Session) =>
    withPracticeFailure(loadingPracticeSession(session), offline).phase;
  expect(after(new Session())).toBe('setup');
  expect(after(running(2))).toBe('running');
  expect(after(answer(running(2), right))).toBe('feedback');
  expect(after(completePracticeSession(running(2), start))).toBe('setup');
});

// Only a status that does not keep the session halts it. The used-up day has no status at all,
// hence `undefined`, yet its failure is still stored.
test.each([
  ['a refusal that leaves the session', ApiFailure.conflict(), 'running', 'alreadyAnswered'],
  ['an expired session', ApiFailure.notFound({ code: 'SESSION_EXPIRED' }), 'halted', 'sessionOver'],
  ['a withdrawn page', ApiFailure.notFound({ code: 'OTHER' }), 'halted', 'missing'],
  ['a lost account', ApiFailure.unauthorized(), 'halted', 'signedOut'],
  ['a fault of the server', ApiFailure.server(), 'running', 'ourFault'],
  ['a hurry', ApiFailure.rateLimited({ code: 'cooldown' }), 'running', 'slowDown'],
  ['a used-up day', ApiFailure.rateLimited({ code: 'quotaExhausted' }), 'running', undefined],
  ['no room', ApiFailure.rateLimited({ code: 'costBudgetGlobal' }), 'running', 'ourFault'],
] as const)('%s', (_, failure, phase, status) => {
  // Nothing was answered before the submission, so a session that survives falls back to
  // `running`.
  const session = withPracticeFailure(beginPracticeSubmit(running(2), 'key'), failure);
  expect(session).toMatchObject({ phase, failure, submitKey: null, heldKey: 'key' });
  expect(session.status?.status).toBe(status);
});

test('who leaves loses answers only between the first one and the summary', () => {
  const answered = answer(running(2), right);
  const risky = (session: Session) =>
    PracticePhase.members.filter((phase) => practiceHasProgressAtRisk(session.copy({ phase })));
  // A submission on its way counts as a risk even without results; the other phases need at least
  // one.
  expect(risky(running(2))).toEqual(['submitting']);
  expect(risky(answered)).toEqual(['running', 'feedback', 'submitting']);
});

test('a new session keeps nothing of the one before', () => {
  const ended = completePracticeSession(answer(running(2), right), start);
  expect(initialPracticeSession(ended)).toEqual(new Session());
  // The name in the text is the one given to `practiceSession`, not that of the subclass.
  expect(String(new Session())).toMatch(/^PracticeSessionState<Question>\(items: \[\], phase: /);
});
