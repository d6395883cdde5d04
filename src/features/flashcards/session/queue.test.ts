import { beforeEach, expect, test, vi } from 'vitest';

import { budi } from '../../../core/account/test-device';
import { cards } from '../../../core/data/tables/schema';
import { reviewLineProvider } from '../data/review-line';
import { KanaCardContent } from '../kinds/kana-card';
import { CardLearner } from '../test-learner';
import type { ReviewLaunchRequest } from '../types';
import { sessionTotal } from './review-session-state';
import { queueGrown } from './session-steps';

const day = 86_400_000;

let learner: CardLearner;
beforeEach(async () => {
  learner = await CardLearner.begin();
});

const start = (changes: Partial<ReviewLaunchRequest> = {}) =>
  learner.session.startSession(learner.request(changes));
const kinds = () => new Set(learner.state.queue.map(({ card }) => card.kind));
const keys = () => learner.state.queue.map(({ card }) => card.entityKey);
const allowance = (remainingToday: number) =>
  learner.hub.hub.newCardAllowance?.copy({ remainingToday }) ?? null;

test.each([
  ['words', ['word'], 8],
  ['kana', ['kana'], 10],
  ['grammar', ['grammar'], 2],
  ['reverse', [], 0],
] as const)('the deck %s', async (deck, expected, count) => {
  await start({ deck });
  expect([[...kinds()], learner.state.queue.length]).toEqual([expected, count]);
});

test('the decks share the new cards of the day', async () => {
  const newCardAllowance = allowance(7);
  await start({ newCardAllowance, grammarAllowance: null });
  const all = keys();
  const ofDecks: (readonly string[])[] = [];
  for (const deck of ['words', 'kana'] as const) {
    await start({ deck, newCardAllowance });
    ofDecks.push(keys());
  }
  expect(ofDecks.flat().sort()).toEqual(all.toSorted());
});

test('a pile of new cards does not hide those that wait to be repeated', async () => {
  const last = cards.select(learner.db).at(-1);
  cards.update(learner.db, { id: last?.id ?? 0 }, { state: 'review' });
  await start({ newCardAllowance: null, grammarAllowance: null });
  expect(keys()).toEqual([last?.entityKey]);
});

test.each(['wifi', 'none'] as const)(
  'of thousands of cards a cram session takes only those that it can show (%s)',
  async (network) => {
    const [{ id: _, ...one } = expect.fail()] = cards.select(learner.db, { kind: 'word' });
    for (let place = 1; place <= 3000; place++) {
      cards.upsert(learner.db, { ...one, entityKey: `${place}:unknown`, source: 'collection' });
    }
    learner.goTo(network);
    const rows = vi.spyOn(learner.db, 'rows');
    await start({ mode: 'cram', scope: 'all' });
    expect(learner.state.queue.length).toBeGreaterThan(0);
    const read = rows.mock.results.map(({ value }) => (value as readonly unknown[]).length);
    expect(Math.max(...read)).toBeLessThan(1000);
  },
);

test('reverse cards come only when they are wanted', async () => {
  const [word] = cards.select(learner.db, { kind: 'word' });
  await start();
  await learner.answer(...Array<'easy'>(20).fill('easy'));
  await learner.hubs.toggleReverseDeck(true);
  const reverse = `${word?.wordId}:en_to_jp`;
  await start({ newCardAllowance: allowance(60), reverseEnabled: false });
  expect(keys()).not.toContain(reverse);
  await start({ newCardAllowance: allowance(60), reverseEnabled: true });
  expect(keys()).toContain(reverse);
});

test('the card of a link comes first', async () => {
  const last = cards.select(learner.db).at(-1)?.entityKey ?? '';
  await start({ leadCardKey: last });
  expect([learner.shown, new Set(keys()).size]).toEqual([last, 20]);
});

/** So many reviews are due, and there is no connection. */
async function fallBehindBy(count: number): Promise<void> {
  const [{ id: _, ...one } = expect.fail()] = cards.select(learner.db, { kind: 'kana' });
  const pile = Array.from({ length: count }, (_, place) => `あ${place}`);
  const known = { state: 'review', reps: 3, stability: 3, difficulty: 5, intervalDays: 3 } as const;
  for (const kana of pile) cards.upsert(learner.db, { ...one, ...known, kana, entityKey: kana });
  const { contents } = learner.container.read(reviewLineProvider);
  const content = { romaji: 'a', alternateRomaji: [], script: 'hiragana' } as const;
  await contents.storeCardContents(pile.map((kana) => new KanaCardContent({ kana, ...content })));
  learner.goTo('none');
  await learner.hubs.loadReviewHub();
  expect(learner.hub.hub.newCardAllowance?.remainingToday).toBe(0); // so many reviews come first
}

test('of a large pile a session takes sixty, and more goes on with what was forgotten', async () => {
  await fallBehindBy(300);
  await start();
  expect(sessionTotal(learner.state)).toBe(60);
  const { shown: forgotten } = learner;
  await learner.answer('again', ...Array<'good'>(59).fill('good'));
  expect(learner.state).toMatchObject({ isFinished: true, reviewed: 60, hasMore: true });
  const { clock } = learner.device;
  clock.set(clock.now() + 10 * 60_000);
  await learner.session.reviewMore();
  expect([learner.shown, sessionTotal(learner.state)]).toEqual([forgotten, 60]);
});

test('who has caught up with a large pile goes on with the new cards that the decks have by now', async () => {
  await fallBehindBy(101);
  await start();
  await learner.answer(...Array<'good'>(60).fill('good'));
  await learner.session.reviewMore();
  await learner.hubs.loadReviewHub();
  const { newCardAllowance, grammarAllowance } = learner.hub.hub;
  expect(newCardAllowance?.remainingToday).toBeGreaterThan(0);
  expect(learner.state).toMatchObject({ allowance: newCardAllowance, grammarAllowance });
  expect(kinds()).toEqual(new Set(['kana', 'word', 'grammar']));
});

test('with five cards left more are added, and each comes once', async () => {
  await start({ newCardAllowance: allowance(7), grammarAllowance: null });
  cards.update(learner.db, {}, { state: 'review' });
  await learner.answer('good');
  expect(keys()).toHaveLength(7);
  await learner.answer('good');
  expect(keys()).toHaveLength(20);
  expect(new Set(keys()).size).toBe(20);
});

test('cards that were looked for before the last new ones were graded bring no more than the day has', async () => {
  await start();
  const { queue: found } = learner.state;
  await start({ newCardAllowance: allowance(2), grammarAllowance: null });
  expect(queueGrown(learner.state, found).queue).toHaveLength(2);
});

test('the last card ends the session, and more brings only what is left for today', async () => {
  await start({ newCardAllowance: allowance(2), grammarAllowance: null });
  await learner.answer('good', 'good');
  expect(learner.state).toMatchObject({ isFinished: true, reviewed: 2 });
  await learner.session.reviewMore();
  expect(learner.state).toMatchObject({ isFinished: true, reviewed: 0, queue: [] });
  const soon = learner.device.clock.now() + 11 * 60_000;
  expect(learner.state.nextDueAt).toBeLessThan(soon);
});

test.each(['scheduled', 'cram'] as const)(
  'cards that are just arriving are waited for (%s)',
  async (mode) => {
    for (const table of ['cards', 'sync_cursors']) learner.db.run(`DELETE FROM ${table}`);
    const answer = learner.device.holdAnswers();
    void learner.engine?.pullChanges();
    const starting = start({ mode, deck: 'kana' });
    await learner.device.clock.pass(5000);
    answer();
    await starting;
    expect(keys().length).toBeGreaterThan(0);
  },
);

test('a new device begins with the words that have come while all other cards take long', async () => {
  for (const table of ['cards', 'sync_cursors']) learner.db.run(`DELETE FROM ${table}`);
  learner.broken.readSyncCursor = (_, scope) =>
    scope === 'wordCards' ? Promise.resolve(null) : new Promise(() => {});
  const answer = learner.device.holdAnswers();
  void start({ deck: 'words' });
  await learner.device.clock.pass(5000);
  answer();
  await learner.device.clock.pass(5000);
  expect(keys().length).toBeGreaterThan(0);
});

test('the card of a link is waited for when it is just arriving', async () => {
  const [word] = cards.select(learner.db, { kind: 'word' });
  cards.delete(learner.db, { id: word?.id ?? 0 });
  learner.db.run('DELETE FROM sync_cursors');
  const answer = learner.device.holdAnswers();
  const starting = start({ leadCardKey: word?.entityKey ?? null });
  await learner.device.clock.pass(5000);
  answer();
  await starting;
  expect(learner.shown).toBe(word?.entityKey);
});

test('what a session began does not disturb the next one', async () => {
  const answer = learner.device.holdAnswers();
  const first = start({ deck: 'words' });
  const second = start({ deck: 'kana' });
  answer();
  await Promise.all([first, second]);
  expect([learner.state.deck, [...kinds()]]).toEqual(['kana', ['kana']]);
});

test('cram leaves the schedule alone, and cannot be undone', async () => {
  learner.db.run('DELETE FROM sync_cursors'); // the server draws from all cards: they have to be here
  await start({ mode: 'cram', newCardAllowance: null });
  const before = cards.select(learner.db);
  await learner.answer('again', 'good');
  expect(cards.select(learner.db)).toEqual(before);
  await learner.session.undoLastGrade();
  expect(learner.state.notice?.is).toBe('undoExpired');
  const [push] = await learner.device.received('/api/sync/push');
  expect(push?.body).toMatchObject({ entries: [{ payload: { mode: 'cram', grade: 'again' } }] });
});

test.each([
  [{ scope: 'all' }, 1 + 2], // the others only lie ready
  [{ scope: 'leeches' }, 1],
  [{ scope: 'level', level: 'n5' }, 1 + 2],
  [{ scope: 'level', level: 'n1' }, 0],
] as const)('cram without a connection: %j', async (choice, count) => {
  learner.goTo('none');
  const [first] = cards.select(learner.db);
  const paused = { source: 'collection', leechAt: 0, due: day, suspendedAt: day };
  cards.update(learner.db, { id: first?.id ?? 0 }, paused);
  await start({ mode: 'cram', newCardAllowance: null, ...choice });
  expect([keys().length, learner.state.isFromCache]).toEqual([count, true]);
});

test('who has collected no kana practises with those of today, without a connection too', async () => {
  await learner.device.tellServer('learner', { email: budi, settings: { pace: 'gentle' } });
  await learner.hubs.loadReviewHub();
  learner.goTo('none');
  await learner.hubs.loadReviewHub();
  await start({ mode: 'cram', deck: 'kana', newCardAllowance: null });
  expect([keys().length, learner.hub.hub.decks.get('kana')?.due]).toEqual([3, 3]);
});

test('browsing leaves no trace', async () => {
  await start({ mode: 'browse' });
  await learner.answer('good', 'good', 'good', 'good', 'good');
  expect(learner.state).toMatchObject({ lastGraded: null, streak: 5 });
  expect(learner.state.notice).toMatchObject({ is: 'streak', count: 5 });
  expect(await learner.device.received('/api/sync/push')).toEqual([]);
});
