import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';

import { TestDevice } from '../../../core/account/test-device';
import { appDatabaseProvider } from '../../../core/data/database/provider';
import { StorageError } from '../../../core/data/database/storage-error';
import {
  cards,
  localReviews,
  outboxEntries,
  syncCursors,
  type CardRow,
} from '../../../core/data/tables/schema';
import { reviewLineProvider } from '../data/review-line';
import { totalOf } from '../scheduler/new-budget';
import { defaultSchedulerConfig } from '../scheduler/scheduler-config';
import { CardLearner } from '../test-learner';
import type { GradedReview } from '../types';
import { recordGrade } from './grading';
import { noticeCopy } from './notice-copy';
import { reviewSessionControllerProvider } from './review-session-controller';
import { newBudgetOf } from './session-steps';
import { undoReview } from './undo';

const minute = 60_000;
const day = 24 * 60 * minute;

let learner: CardLearner;
beforeEach(async () => {
  learner = await CardLearner.begin();
});

const start = (changes = {}) => learner.session.startSession(learner.request(changes));
const notice = () => learner.state.notice?.is ?? null;
const reviewsOnServer = async () =>
  (await learner.device.received('/api/sync/push')).flatMap(
    ({ body }) =>
      (body as { entries: { clientMutationId: string; payload: { mode: string } }[] }).entries,
  );
const waiting = () => outboxEntries.select(learner.db).length;
const refusal = { ok: false, error: 'INVALID_BATCH' };
const full = () => Promise.reject(new StorageError({ problem: 'full', text: '' }));

test('each grade moves its card on, and reaches the account at once', async () => {
  await start();
  expect(learner.state.queue).toHaveLength(20);
  const { shown } = learner;
  await learner.answer('good', 'again', 'easy');
  expect(learner.card(shown)).toMatchObject({ state: 'learning', stepIndex: 1 });
  expect(learner.state).toMatchObject({ index: 3, reviewed: 3, recalled: 2, streak: 1 });
  expect(totalOf(newBudgetOf(learner.state))).toBe(20 + 2 - 3);
  expect([(await reviewsOnServer()).length, waiting(), learner.state.queuedCount]).toEqual([
    3, 0, 0,
  ]);
});

test('nothing is graded before its answer was seen, and nothing twice', async () => {
  await start();
  await learner.session.grade('good');
  learner.session.revealCard();
  await Promise.all([learner.session.grade('good'), learner.session.grade('easy')]);
  expect(learner.state).toMatchObject({ reviewed: 1, index: 1, isRevealed: false });
  expect(localReviews.select(learner.db)).toHaveLength(1);
});

test('without a connection the same cards are there, and the reviews wait', async () => {
  learner.goTo('none');
  await start();
  expect(learner.state).toMatchObject({ isFromCache: true, isLoading: false });
  await learner.answer('good', 'good');
  expect([learner.state.queuedCount, waiting()]).toEqual([2, 2]);
  learner.goTo('wifi');
  await learner.settle();
  expect([(await reviewsOnServer()).length, waiting()]).toEqual([2, 0]);
  await expect.poll(() => learner.state.queuedCount).toBe(0); // the learner looks at it
});

test('a server that takes its time is not waited for', async () => {
  const answer = learner.device.holdAnswers();
  const starting = start();
  await learner.device.clock.pass(1999);
  expect(learner.state.isLoading).toBe(true);
  await learner.device.clock.pass(1);
  expect(learner.state).toMatchObject({ isLoading: false, isFinished: false, isFromCache: true });
  answer();
  await starting;
});

test.each([
  ['before it was sent', 'none', 'withdrawn'],
  ['after it has arrived', 'wifi', 'reverted'],
] as const)('a grade is taken back %s', async (_, network, how) => {
  learner.goTo(network);
  await start();
  const { shown } = learner;
  const before = learner.card(shown);
  await learner.answer('good');
  await learner.session.undoLastGrade();
  expect([notice(), learner.shown, learner.state.reviewed]).toEqual(['undone', shown, 0]);
  expect(learner.card(shown)).toMatchObject({
    state: 'new_',
    due: before?.due,
    lastReviewAt: null,
  });
  const asked = await learner.device.received('/api/flashcard/undo');
  expect([asked.length, waiting()]).toEqual([how === 'reverted' ? 1 : 0, 0]);
  await learner.answer('easy');
  expect(learner.card(shown)?.state).toBe('review');
});

test('a grade that is just being sent is taken back at once here, and later on the server', async () => {
  await start();
  const { shown } = learner;
  learner.session.revealCard();
  const answer = learner.device.holdAnswers();
  const grading = learner.session.grade('good');
  await learner.settle();
  const undoing = learner.session.undoLastGrade();
  await learner.device.clock.pass(5000);
  expect([notice(), learner.shown]).toEqual([null, shown]);
  learner.session.revealCard();
  const gradingAgain = learner.session.grade('easy');
  await learner.settle();
  expect(learner.state.reviewed).toBe(0);
  answer();
  await Promise.all([grading, undoing, gradingAgain]);
  expect(learner.state.reviewed).toBe(1);
  expect(learner.card(shown)?.state).toBe('review');
  const [first] = await reviewsOnServer();
  const asked = await learner.device.received('/api/flashcard/undo');
  expect(asked).toMatchObject([{ body: { clientMutationId: first?.clientMutationId } }]);
});

test('a grade that the server has refused is taken back here, and no other one there', async () => {
  await start();
  await learner.answer('good');
  const { shown } = learner;
  await learner.device.tellServer('faults', { path: '/api/sync/push', status: 409, body: refusal });
  await learner.answer('good');
  expect(learner.state.notice).toMatchObject({ is: 'rejected', count: 1 });
  await learner.session.undoLastGrade();
  expect([notice(), learner.shown, learner.card(shown)?.state]).toEqual(['undone', shown, 'new_']);
  expect(await learner.device.received('/api/flashcard/undo')).toEqual([]);
});

test('when the answer to an undo was lost, another try takes back no other review', async () => {
  await start();
  const { shown: first } = learner;
  await learner.answer('good');
  const { shown: second } = learner;
  await learner.answer('good');
  const { device, session } = learner;
  device.gate = Promise.reject(new Error('the line broke'));
  await session.undoLastGrade();
  expect([notice(), learner.state.reviewed]).toEqual(['undoUnavailable', 2]);
  device.gate = Promise.resolve();
  await session.undoLastGrade();
  expect([notice(), learner.shown]).toEqual(['undone', second]);
  expect(await device.received('/api/flashcard/undo')).toHaveLength(1);
  expect([learner.card(first)?.state, learner.card(second)?.state]).toEqual(['learning', 'new_']);
});

test.each([
  ['mastered', 'good', { masteredCount: 1, leechCount: 0 }],
  ['leech', 'again', { masteredCount: 0, leechCount: 1 }],
] as const)(
  'what was %s by mistake counts only as long as the grade stands',
  async (is, grade, counts) => {
    await start({ deck: 'kana' });
    const known = {
      state: 'review',
      intervalDays: 30,
      stability: 30,
      difficulty: 5,
      lapses: 7,
    } as const;
    cards.update(learner.db, { entityKey: learner.shown ?? '' }, known);
    await learner.answer(grade);
    expect([notice(), learner.state]).toMatchObject([is, counts]);
    const { device, session } = learner;
    device.gate = Promise.reject(new Error('the line broke'));
    await session.undoLastGrade();
    expect([notice(), learner.state]).toMatchObject(['undoUnavailable', counts]);
    device.gate = Promise.resolve();
    await session.undoLastGrade();
    expect([notice(), learner.state]).toMatchObject([
      'undone',
      { masteredCount: 0, leechCount: 0 },
    ]);
  },
);

test('without a connection too, a word that is missed again and again rests, unless by mistake', async () => {
  learner.goTo('none');
  await start({ deck: 'words' });
  const { shown } = learner;
  const known = { state: 'review', intervalDays: 30, stability: 30, difficulty: 5 } as const;
  cards.update(learner.db, { entityKey: shown ?? '' }, { ...known, lapses: 7 });
  await learner.answer('again');
  expect(learner.card(shown)?.suspendedAt).toBe(learner.card(shown)?.lastReviewAt);
  await learner.session.undoLastGrade();
  expect([learner.shown, learner.card(shown)?.suspendedAt]).toEqual([shown, null]);
});

test('a new card that is graded twice takes one place of the day', async () => {
  const { newCardAllowance } = learner.hub.hub;
  await start({ deck: 'kana', newCardAllowance: newCardAllowance?.copy({ remainingToday: 2 }) });
  for (const _ of ['by mistake', 'again']) {
    await learner.answer('good');
    expect([notice(), learner.state.allowance?.remainingToday]).toEqual([null, 1]);
    await learner.session.undoLastGrade();
  }
  expect(learner.state.allowance?.remainingToday).toBe(2);
});

test('an undo that arrives twice takes its grade back all the same', async () => {
  await start();
  const { shown, device } = learner;
  await learner.answer('good');
  const { fetch } = device.server;
  device.server.fetch = async (request) => {
    if (request.url.endsWith('/undo')) await fetch(request.clone());
    return fetch(request);
  };
  await learner.session.undoLastGrade();
  expect([notice(), learner.card(shown)?.state]).toEqual(['undone', 'new_']);
});

test('a card is mastered once, also without a connection', async () => {
  learner.goTo('none');
  const line = learner.container.read(reviewLineProvider);
  const [grade, mode, scheduler] = ['easy', 'scheduled', defaultSchedulerConfig] as const;
  const times: unknown[] = [];
  for (let review = 0; review < 6; review++) {
    const card = cards.find(learner.db, { kind: 'kana', kana: 'あ' }) as CardRow;
    const graded = await recordGrade(line, card, { grade, mode, scheduler, sessionId: 's' });
    if (graded?.newlyMastered) times.push(review);
    learner.device.clock.set(learner.device.clock.now() + 30 * day);
  }
  expect(times).toHaveLength(1);
});

test('a grade that a wrong clock has dated back is taken back on the server, too', async () => {
  const line = learner.container.read(reviewLineProvider);
  await line.engine?.syncNow();
  const given = { grade: 'easy', mode: 'scheduled', sessionId: 's' } as const;
  const grade = () => {
    const card = cards.find(learner.db, { kind: 'kana', kana: 'あ' }) as CardRow;
    return recordGrade(line, card, { ...given, scheduler: defaultSchedulerConfig });
  };
  await grade();
  await line.engine?.syncNow();
  const graded = (await grade()) as GradedReview;
  const { clock } = learner.device;
  clock.set(clock.now() - 180 * minute);
  await line.engine?.syncNow();
  expect(await undoReview(line, graded)).toBe('revertedOnServer');
  expect(await learner.device.received('/api/flashcard/undo')).toHaveLength(1);
});

/** The card is then as before: the pull was answered before the grade had arrived. */
async function gradeUnderPull(): Promise<void> {
  const before = learner.card(learner.shown) as CardRow;
  await learner.answer('good');
  cards.upsert(learner.db, before);
}

test('without a connection a card from before the grade does not stand for its undoing', async () => {
  await start();
  await gradeUnderPull();
  learner.goTo('none');
  await learner.session.undoLastGrade();
  expect([notice(), learner.state.reviewed]).toEqual(['undoUnavailable', 1]);
});

test('nor does it where somebody else was first to ask for news, and got none', async () => {
  await start();
  const { shown, device } = learner;
  await gradeUnderPull();
  const { engine } = learner.container.read(reviewLineProvider);
  const { fetch } = device.server;
  let pulls = 0;
  device.server.fetch = async (request) => {
    if (request.url.includes('/pull') && ++pulls === 2) throw new Error('the line broke');
    return fetch(request);
  };
  const pulling = engine?.pullChanges(['lessonProgress']);
  engine?.fetchCards(); // comes right after it, and before the undo
  await Promise.all([pulling, learner.session.undoLastGrade()]);
  expect([notice(), learner.card(shown)?.state]).toEqual(['undone', 'new_']);
  expect(await device.received('/api/flashcard/undo')).toHaveLength(1);
});

test('nor does it on a new device to which the grade comes in a later turn', async () => {
  await start({ deck: 'kana' });
  const { shown, device } = learner;
  await gradeUnderPull();
  syncCursors.delete(learner.db, {});
  const { fetch } = device.server;
  device.server.fetch = (request) =>
    fetch(
      request.url.includes('kanaCards') ? new Request(`${request.url}&limit=4`, request) : request,
    );
  await learner.session.undoLastGrade();
  expect([notice(), learner.card(shown)?.state]).toEqual(['undone', 'new_']);
  expect(await device.received('/api/flashcard/undo')).toHaveLength(1);
});

test('only without a connection an undo is said to need one', async () => {
  await start();
  await learner.answer('good');
  const told = async () => {
    await learner.session.undoLastGrade();
    const { notice } = learner.state;
    return notice && noticeCopy(notice)?.en;
  };
  await learner.device.tellServer('faults', { path: '/api/flashcard/undo', status: 503 });
  expect(await told()).toBe("That didn't go through. Try again in a moment.");
  learner.goTo('none');
  expect(await told()).toBe('That needs a connection. Try again in a moment.');
});

test('when another device has gone on since, its review is not taken back', async () => {
  const tablet = await CardLearner.begin(new TestDevice(learner.device.server));
  await start({ deck: 'kana' });
  const { shown } = learner;
  await learner.answer('good');
  vi.setSystemTime(Date.now() + minute);
  onTestFinished(() => void vi.useRealTimers());
  await tablet.session.startSession(tablet.request({ deck: 'words' }));
  await tablet.answer('good');
  await learner.session.undoLastGrade();
  expect([notice(), learner.card(shown)?.state]).toEqual(['undoExpired', 'learning']);
  expect(await learner.device.received('/api/flashcard/undo')).toEqual([]);
});

test('after ten minutes a grade stands', async () => {
  await start();
  await learner.answer('good');
  await learner.device.clock.pass(10 * minute);
  await learner.session.undoLastGrade();
  expect([notice(), learner.state.lastGraded]).toEqual(['undoExpired', null]);
});

test('cards that were deleted or paused meanwhile are passed over', async () => {
  await start();
  const [, second, third, fourth] = learner.state.queue.map(({ card }) => card);
  cards.delete(learner.db, { id: second?.id ?? 0 });
  await learner.answer('good');
  expect([notice(), learner.shown]).toEqual(['cardRemoved', third?.entityKey]);
  cards.update(learner.db, { id: fourth?.id ?? 0 }, { suspendedAt: learner.device.clock.now() });
  await learner.answer('good');
  expect([notice(), learner.state.index]).toEqual(['cardSuspended', 4]);
  await learner.session.undoLastGrade();
  expect(learner.shown).toBe(third?.entityKey);
});

test('a card that was deleted while it waited under the answer is passed over too', async () => {
  await start();
  const [, second, third] = learner.state.queue.map(({ card }) => card);
  learner.session.revealCard();
  await learner.settle();
  cards.delete(learner.db, { id: second?.id ?? 0 });
  await learner.session.grade('good');
  expect([notice(), learner.shown]).toEqual(['cardRemoved', third?.entityKey]);
});

test('a card that another device has moved on is graded as it is now', async () => {
  await start();
  const { shown } = learner;
  const elsewhere = {
    state: 'review',
    intervalDays: 30,
    reps: 5,
    stability: 30,
    difficulty: 5,
  } as const;
  cards.update(learner.db, { entityKey: shown ?? '' }, elsewhere);
  await learner.answer('good');
  expect(learner.card(shown)).toMatchObject({ state: 'review', reps: 6 });
});

test('what was studied on one device is done on the other, also when both were away', async () => {
  const tablet = await CardLearner.begin(new TestDevice(learner.device.server));
  await start({ deck: 'kana' });
  const { shown } = learner;
  await learner.answer('easy');
  await tablet.session.startSession(tablet.request({ deck: 'kana' }));
  expect(tablet.state.queue.map(({ card }) => card.entityKey)).not.toContain(shown);
  for (const device of [learner, tablet]) device.goTo('none');
  expect(learner.shown).toBe(tablet.shown);
  const both = learner.shown;
  await learner.answer('easy');
  await tablet.answer('again');
  for (const device of [learner, tablet, learner]) {
    device.goTo('wifi');
    await device.settle();
    await device.engine?.syncNow();
  }
  expect(learner.card(both)).toMatchObject({ due: tablet.card(both)?.due, lapses: 1 });
});

test('on a full device a grade is not lost: its card stays, and can be graded again', async () => {
  await start();
  const { shown } = learner;
  learner.broken.storeScheduledGrade = full;
  await learner.answer('good');
  expect(learner.state).toMatchObject({ isRevealed: true, reviewed: 0 });
  expect([learner.shown, waiting(), learner.card(shown)?.state]).toEqual([shown, 0, 'new_']);
  delete learner.broken.storeScheduledGrade;
  await learner.answer('good');
  expect(learner.state.reviewed).toBe(1);
});

test('the next card does not wait for the store, but its count does, and one that is not stored comes back', async () => {
  await start();
  const { shown: first } = learner;
  let giveUp = () => {};
  const trying = new Promise<void>((resolve) => (giveUp = resolve));
  learner.broken.storeScheduledGrade = () => trying.then(full);
  learner.session.revealCard();
  const grading = learner.session.grade('good');
  await learner.settle();
  expect(learner.state).toMatchObject({ index: 1, reviewed: 0 });
  const given = [grading, learner.answer('easy'), learner.session.undoLastGrade()];
  await learner.settle();
  const mayLeave = learner.session.hasKeptGrades(learner.state);
  giveUp();
  await Promise.all(given);
  expect(await mayLeave).toBe(false);
  expect([learner.shown, waiting()]).toEqual([first, 0]);
  expect(learner.state).toMatchObject({ isRevealed: true, reviewed: 0, recalled: 0, streak: 0 });
  delete learner.broken.storeScheduledGrade;
  await learner.answer('good');
  expect([learner.state.reviewed, localReviews.select(learner.db).length]).toEqual([1, 1]);
});

test('who leaves right after a grade has given it, also before the next card was found', async () => {
  await start();
  const { shown } = learner;
  let find = () => {};
  const finding = new Promise<void>((resolve) => (find = resolve));
  learner.broken.findCard = () => finding.then(() => null);
  learner.session.revealCard();
  const grading = [1, 2].map(() => learner.session.grade('good')); // pressed again, as nothing moves
  await learner.settle();
  const next = start();
  delete learner.broken.findCard;
  find();
  await Promise.all([...grading, next]);
  expect(learner.card(shown)?.state).toBe('learning');
  expect(localReviews.select(learner.db)).toHaveLength(1);
  await learner.answer('good');
  expect(learner.state.reviewed).toBe(1);
});

test('who leaves is held by a grade that cannot be kept, also behind one that can', async () => {
  await start();
  const { storeScheduledGrade } = learner.container.read(appDatabaseProvider);
  let goOn = () => {};
  const isBusy = new Promise<void>((resolve) => (goOn = resolve));
  learner.broken.storeScheduledGrade = async (...given) => {
    await isBusy;
    learner.broken.storeScheduledGrade = full;
    return storeScheduledGrade(...given);
  };
  void learner.answer('good');
  await learner.settle();
  void learner.answer('good');
  const leaving = learner.session.hasKeptGrades(learner.state);
  goOn();
  expect([await leaving, learner.state.reviewed]).toEqual([false, 1]);
});

test('the last card leaves when its grade is stored, and not before', async () => {
  const { newCardAllowance } = learner.hub.hub;
  await start({ deck: 'kana', newCardAllowance: newCardAllowance?.copy({ remainingToday: 1 }) });
  const { shown } = learner;
  let giveUp = () => {};
  const trying = new Promise<void>((resolve) => (giveUp = resolve));
  learner.broken.storeScheduledGrade = () => trying.then(full);
  const grading = learner.answer('good');
  await learner.settle();
  expect(learner.state).toMatchObject({ isFinished: false, isEnding: true, leaving: null });
  expect(learner.session.canGrade()).toBe(false);
  giveUp();
  await grading;
  expect(learner.shown).toBe(shown);
  expect(learner.state).toMatchObject({ isFinished: false, isRevealed: true, reviewed: 0 });
  delete learner.broken.storeScheduledGrade;
  learner.session.revealCard();
  await Promise.all([learner.session.grade('good'), learner.session.grade('good')]);
  expect(learner.state).toMatchObject({ isFinished: true, reviewed: 1 });
});

test('a last card that has left is graded, also when the page closes before it is known what follows', async () => {
  const { newCardAllowance } = learner.hub.hub;
  await start({ deck: 'kana', newCardAllowance: newCardAllowance?.copy({ remainingToday: 1 }) });
  learner.broken.selectDueCards = () => new Promise(() => {});
  void learner.answer('good');
  await learner.settle();
  expect(learner.state.leaving).toBe(0);
  expect(localReviews.select(learner.db)).toHaveLength(1);
});

test('the end comes with what it offers: no button changes its meaning under a finger', async () => {
  const { newCardAllowance } = learner.hub.hub;
  await start({ deck: 'kana', newCardAllowance: newCardAllowance?.copy({ remainingToday: 1 }) });
  learner.session.revealCard();
  await learner.settle();
  const dueSoon = { state: 'review', due: learner.device.clock.now() } as const;
  cards.update(learner.db, { entityKey: 'い' }, dueSoon); // by a pull, while the last card is looked at
  const ends: boolean[] = [];
  learner.container.subscribe(reviewSessionControllerProvider('test'), () => {
    if (learner.state.isFinished) ends.push(learner.state.hasMore);
  });
  await learner.session.grade('good');
  expect(new Set(ends)).toEqual(new Set([true]));
});

test.each([
  ['in the middle', 20],
  ['at the end', 2],
])(
  'an undo takes back the grade that is just being stored, not the one before: %s',
  async (_, remainingToday) => {
    const newCardAllowance = learner.hub.hub.newCardAllowance?.copy({ remainingToday });
    await start({ deck: 'kana', newCardAllowance });
    await learner.answer('good');
    const { shown: second } = learner;
    learner.session.revealCard();
    const grading = learner.session.grade('good');
    await Promise.all([grading, learner.session.undoLastGrade()]);
    expect([notice(), learner.shown]).toEqual(['undone', second]);
    expect(learner.state).toMatchObject({ isFinished: false, reviewed: 1 });
  },
);

test('a store that cannot be read is a reason to say so, not to praise', async () => {
  learner.broken.selectDueCards = full;
  await start();
  expect(learner.state).toMatchObject({ failure: 'full', isLoading: false, isFinished: false });
});

test('due cards whose contents never arrived are no reason for praise either', async () => {
  learner.goTo('none');
  learner.db.run('DELETE FROM content_cache_entries');
  await start();
  expect(learner.state).toMatchObject({ mirrorIsEmpty: true, isFinished: true });
});

test('midnight during a session brings new cards again', async () => {
  learner.goTo('none');
  const { newCardAllowance } = learner.hub.hub;
  await start({ newCardAllowance: newCardAllowance?.copy({ remainingToday: 2 }) });
  const { clock } = learner.device;
  clock.set(clock.now() + day);
  await learner.answer('good');
  expect([notice(), learner.state.allowance?.remainingToday]).toEqual(['dayRolled', 20]);
  clock.set(clock.now() - day);
  await learner.answer('good');
  expect([notice(), learner.state.allowance?.remainingToday]).toEqual([null, 19]);
});

test('on a device that is a day behind, the cards are due all the same', async () => {
  const { clock } = learner.device;
  const today = clock.now();
  clock.set(today - day);
  await start();
  const { shown } = learner;
  await learner.answer('easy');
  expect(learner.state.queue).toHaveLength(20);
  expect(learner.card(shown)?.lastReviewAt).toBeGreaterThan(today - minute);
  await learner.session.undoLastGrade();
  expect([notice(), learner.shown]).toEqual(['undone', shown]);
});
