import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';

import { createServer } from '../../../../server/app';
import { allWords } from '../../../../server/content/words';
import { wordCard } from '../../../../server/study/card-books/word-cards';
import { newCard } from '../../../../server/study/cards';
import { Study } from '../../../../server/study/study';
import { Worlds } from '../../../../server/worlds';
import { budi, TestDevice } from '../../../core/account/test-device';
import { TestLearner } from '../../../core/account/test-learner';
import { cardEntityKey } from '../../../core/data/stores/card-identity';
import { isoText } from '../../../core/records/time';
import { fetchFirstCards } from '../hub/first-cards';
import { reviewHubControllerProvider } from '../hub/review-hub-controller';
import { reviewSessionControllerProvider } from '../session/review-session-controller';
import { ReviewLaunchRequest } from '../types';
import { fetchFlashcardQueue } from './queue-documents';
import { decks } from './review-decks';
import { reviewLineProvider } from './review-line';

const session = reviewSessionControllerProvider('test');
const day = 86_400_000;

let learner: TestLearner;
let study: Study;
/** One that knows cards by name says so. Others may refuse to be asked for them. */
let server: { knowsNames?: true; showsOnlyDue?: true };

beforeEach(async () => {
  server = {};
  vi.useFakeTimers({ toFake: ['Date'] });
  onTestFinished(() => void vi.useRealTimers());
  const worlds = new Worlds();
  const { world } = worlds.named('');
  study = new Study(world, world.learnerByEmail(budi) ?? expect.fail());
  const routes = createServer(worlds);
  const answer = routes.fetch.bind(routes);
  vi.spyOn(routes, 'fetch').mockImplementation(async (request) => {
    const url = new URL(request.url);
    const { knowsNames } = server;
    if (!knowsNames && url.searchParams.has('cards'))
      return new Response('{"ok":false}', { status: 400 });
    const reply = await answer(new Request(url, request));
    if (!url.pathname.endsWith('/queue')) return reply;
    const { data } = (await reply.json()) as { data: { cards: { wordId?: number }[] } };
    const cards = data.cards.filter((card) => !server.showsOnlyDue || isDue(card));
    return Response.json({ ok: true, data: { cards, knowsNames } }, { headers: reply.headers });
  });
  learner = await TestLearner.signedIn(budi, new TestDevice(routes));
});

/** Whether a review of this word waits. */
function isDue({ wordId: id = 0 }: { wordId?: number }): boolean {
  const card = study.find('wordCards', wordCard({ id }).id)?.data;
  return card?.state === 'review' && String(card.due) <= isoText(Date.now());
}

/** The learner knows these words of the course. */
function comeBack(from: number, to: number, afterDays: (place: number) => number): void {
  for (const [place, word] of allWords.slice(from, to).entries()) {
    const { id, identity } = wordCard(word);
    const due = isoText(Date.now() + afterDays(place) * day);
    const seen = { state: 'review', lastReviewAt: isoText(Date.now() - day), due };
    study.put('wordCards', id, { ...newCard(identity, 'lesson'), ...seen });
  }
}

function pass(days: number): void {
  vi.setSystemTime(Date.now() + days * day);
  learner.device.clock.set(Date.now());
}

async function shownHere(): Promise<readonly string[]> {
  const { contents } = learner.container.read(reviewLineProvider);
  return (await contents.loadCardContentMap()).keys();
}

async function countInSession(): Promise<number> {
  learner.container.subscribe(session, () => {});
  const request = new ReviewLaunchRequest({ deck: 'all', mode: 'scheduled' });
  await learner.container.control(session).startSession(request);
  return learner.container.read(session).queue.length;
}

test('one that knows names brings a month of cards, and none of them twice', async () => {
  server = { knowsNames: true };
  comeBack(0, 1000, (place) => (place % 60) + 0.5);
  const { api, store, ownerId, now } = learner.container.read(reviewLineProvider);
  const get = vi.spyOn(api, 'getWithMeta');
  for (const days of [0, 6]) {
    pass(days);
    await fetchFirstCards(learner.container);
    const returning = await store.selectReturningCards(ownerId, now() + 30 * day);
    expect(returning.length).toBeGreaterThan(450);
    const shown = new Set(await shownHere());
    expect(returning.filter(({ entityKey }) => !shown.has(entityKey))).toEqual([]);
  }
  const asked = get.mock.calls.flatMap(([, , query]) => query?.cards?.toString().split(',') ?? []);
  expect(new Set(asked).size).toBe(asked.length);
});

test('one that knows no names brings what each deck shows next, and is asked again when cards have changed', async () => {
  server = {};
  comeBack(0, 400, () => -1);
  const fetched = async () => {
    const { length } = await learner.device.received('/api/flashcard/queue');
    await fetchFirstCards(learner.container);
    learner.container.invalidate(reviewHubControllerProvider);
    learner.container.subscribe(reviewHubControllerProvider, () => {});
    await learner.settle();
    return (await learner.device.received('/api/flashcard/queue')).length - length;
  };
  expect(await fetched()).toBeGreaterThan(0);
  expect(await fetched()).toBe(0);
  const shown = new Set(await shownHere());
  for (const deck of decks) {
    const answer = await fetchFlashcardQueue(learner.container.read(reviewLineProvider).api, deck);
    const next = answer.is === 'Ok' ? answer.value.cards.map(cardEntityKey) : expect.fail();
    expect(next.filter((name) => !shown.has(name))).toEqual([]);
  }
  comeBack(0, 200, () => 40);
  expect(await fetched()).toBeGreaterThan(0);
  expect(await shownHere()).toContain(wordCard(allWords[399] ?? expect.fail()).id);
});

test.each([
  ['was not among the next ones before', {}, 0],
  ['was not due before', { showsOnlyDue: true }, 1],
] as const)('a session has what such a server did not send as it %s', async (_, kind, days) => {
  server = kind;
  comeBack(0, 200, () => (days === 0 ? -2 : 9));
  comeBack(200, 250, () => days - 0.5);
  await fetchFirstCards(learner.container);
  if (days === 0) comeBack(0, 200, () => 40); // they were reviewed elsewhere
  pass(days);
  expect(await countInSession()).toBe(50);
});
