import { expect, onTestFinished, test, vi } from 'vitest';

import { createServer } from '../../../../server/app';
import { allWords, wordsOfN4 } from '../../../../server/content/words';
import { wordCard } from '../../../../server/study/card-books/word-cards';
import { newCard } from '../../../../server/study/cards';
import { Study } from '../../../../server/study/study';
import { Worlds } from '../../../../server/worlds';
import { apiClientProvider } from '../../../core/account/api';
import { localeControllerProvider } from '../../../core/account/locale';
import { budi, TestDevice } from '../../../core/account/test-device';
import { TestLearner } from '../../../core/account/test-learner';
import { cards } from '../../../core/data/tables/schema';
import type { ReviewDeck } from '../../../core/models/card-kinds';
import { ignoreData } from '../../../core/network/client';
import { isoText } from '../../../core/records/time';
import { mostContents } from '../data/review-content-cache';
import { reviewLineProvider } from '../data/review-line';
import { KanaCardContent } from '../kinds/kana-card';
import { reviewSessionControllerProvider } from '../session/review-session-controller';
import { currentCardOf } from '../session/review-session-state';
import { CardLearner } from '../test-learner';
import { fetchFirstCards } from './first-cards';
import { reviewHubControllerProvider } from './review-hub-controller';
import { scheduledLaunchFor } from './review-launch';

const session = reviewSessionControllerProvider('test');
const day = 86_400_000;

test.each([
  ['jlpt', 20],
  ['casual', 5],
])('who has just signed in can study without a connection (%s)', async (learningGoal, perDay) => {
  const learner = await TestLearner.begin();
  await learner.device.tellServer('learner', { email: budi, settings: { learningGoal } });
  await fetchFirstCards(learner.container); // a guest has none
  await learner.signIn();
  await fetchFirstCards(learner.container);
  const { length } = await learner.device.received('/api/flashcard');
  await fetchFirstCards(learner.container); // nothing comes twice
  expect(await learner.device.received('/api/flashcard')).toHaveLength(length);
  learner.goTo('none');
  expect(await countToStudy(learner)).toBe(perDay);
});

test('who loses the line while all cards arrive can study the first of them', async () => {
  const learner = await TestLearner.signedIn();
  const { api } = learner.container.read(reviewLineProvider);
  const ask = api.getWithMeta.bind(api);
  vi.spyOn(api, 'getWithMeta').mockImplementation((...asked) => {
    if (asked[2]?.cards) learner.goTo('none');
    return ask(...asked);
  });
  await fetchFirstCards(learner.container);
  expect(await countToStudy(learner)).toBe(20);
});

async function countToStudy({ container, settle }: TestLearner): Promise<number> {
  container.subscribe(reviewHubControllerProvider, () => {});
  container.subscribe(session, () => {});
  await settle();
  const { hub } = container.read(reviewHubControllerProvider);
  await container.control(session).startSession(scheduledLaunchFor(hub, 'all'));
  const { queue, isFromCache } = container.read(session);
  expect(isFromCache).toBe(true);
  return queue.length;
}

test('what was studied on the phone is not asked for again on a tablet without a connection', async () => {
  const phone = await CardLearner.begin();
  const tablet = await CardLearner.begin(new TestDevice(phone.device.server));
  await fetchFirstCards(tablet.container);
  await phone.session.startSession(phone.request({ deck: 'kana' }));
  const { shown } = phone;
  await phone.answer('easy');
  await fetchFirstCards(tablet.container); // the application starts anew, and shows only home
  expect(tablet.card(shown)?.state).toBe('review');
});

const kanaContent = (kana: string) =>
  new KanaCardContent({ kana, romaji: 'a', alternateRomaji: [], script: 'hiragana' });

/** The server has nothing to show for it. */
const unknown = '999999999:jp_to_en';

test('whenever the application was open, all that comes back within a month is here, and nothing came twice', async () => {
  vi.useFakeTimers({ toFake: ['Date'] });
  onTestFinished(() => void vi.useRealTimers());
  const start = Date.now();
  const worlds = new Worlds();
  const { world } = worlds.named('');
  const study = new Study(world, world.learnerByEmail(budi) ?? expect.fail());
  const known = [{ id: 999999999 }, ...allWords.slice(0, 1000)].map((word) => wordCard(word));
  for (const [place, { id, identity }] of known.entries()) {
    const due = isoText(start + ((place % 60) + 0.5) * day);
    const seen = { state: 'review', lastReviewAt: isoText(start - day), due };
    study.put('wordCards', id, { ...newCard(identity, 'lesson'), ...seen });
  }
  const learner = await TestLearner.signedIn(budi, new TestDevice(createServer(worlds)));
  const { api, store, ownerId, now, contents } = learner.container.read(reviewLineProvider);
  const get = vi.spyOn(api, 'getWithMeta');
  for (const days of [0, 6]) {
    vi.setSystemTime(start + days * day);
    learner.device.clock.set(Date.now());
    await fetchFirstCards(learner.container);
    const shown = (await contents.loadCardContentMap()).keys();
    const returning = await store.selectReturningCards(ownerId, now() + 30 * day);
    const names = returning.map(({ entityKey }) => entityKey);
    expect(names.length).toBeGreaterThan(500);
    expect(names.filter((name) => !shown.includes(name))).toEqual([unknown]);
  }
  const asked = get.mock.calls.flatMap(([, , query]) => query?.cards?.toString().split(',') ?? []);
  expect(new Set(asked).size).toBe(asked.length);
});

test('who has more cards than a device keeps still finds there what they have just collected', async () => {
  const learner = await CardLearner.begin();
  const [{ id: _, ...unseen } = expect.fail()] = cards.select(learner.db, { kind: 'kana' });
  const comesBack = { state: 'review', due: Date.now() + day } as const;
  const returning = Array.from({ length: mostContents }, (_one, place) => `あ${place}`);
  for (const kana of returning) {
    cards.upsert(learner.db, { ...unseen, ...comesBack, kana, entityKey: kana });
  }
  const { contents } = learner.container.read(reviewLineProvider);
  await contents.storeCardContents(returning.map(kanaContent), 'en');
  const [{ id: wordId } = expect.fail()] = wordsOfN4.slice(-1);
  const api = learner.container.read(apiClientProvider);
  await api.postJson('/api/collection', ignoreData, { wordId });
  await fetchFirstCards(learner.container);
  await fetchFirstCards(learner.container); // at the next start it is no news any more
  const others = returning.slice(0, 500).map((kana) => kanaContent(`い${kana}`));
  await contents.storeCardContents(others, 'en'); // as from another practice
  learner.goTo('none');
  await learner.hubs.loadReviewHub();
  await learner.session.startSession(learner.request());
  const names = learner.state.queue.map(({ card }) => card.entityKey);
  expect(names).toContain(wordCard({ id: wordId }).id);
});

test('who studies every day fetches no text twice, but for grammar its next sentence, and within a week what was corrected', async () => {
  vi.useFakeTimers({ toFake: ['Date'] });
  onTestFinished(() => void vi.useRealTimers());
  const learner = await CardLearner.begin();
  const pass = (time: number) => {
    vi.setSystemTime(Date.now() + time);
    learner.device.clock.set(Date.now());
  };
  const asked = async (deck: ReviewDeck) => {
    const { length } = await learner.device.received('/api/flashcard/queue');
    await learner.session.startSession(learner.request({ deck }));
    return (await learner.device.received('/api/flashcard/queue')).length - length;
  };
  const sentence = () => {
    const { content } = currentCardOf(learner.state) ?? expect.fail();
    return content.is === 'GrammarCardContent' ? content.cloze?.sentence : expect.fail();
  };
  expect(await asked('all')).toBe(0); // the decks have brought it
  await asked('grammar');
  const first = sentence();
  await learner.answer('again', 'again');
  await fetchFirstCards(learner.container);
  learner.container.invalidate(reviewHubControllerProvider); // and opens the decks again
  await learner.settle();
  expect(await asked('all')).toBe(0);
  pass(day);
  expect(await asked('grammar')).toBe(1);
  expect(sentence()).not.toBe(first);
  pass(7 * day);
  expect(await asked('all')).toBeGreaterThan(0);
});

test('after a change of language the cards are here in the new one, also for who has only seen home', async () => {
  const learner = await TestLearner.signedIn();
  await fetchFirstCards(learner.container);
  learner.container.control(localeControllerProvider).setUiLocale('id');
  await fetchFirstCards(learner.container);
  const { contents } = learner.container.read(reviewLineProvider);
  const words = (await contents.loadCardContentMap()).values();
  const station = words.find(({ headline }) => headline === '駅');
  expect(station).toMatchObject({ meanings: ['stasiun'] });
});

test('a device that is full is not sent more than it can keep', async () => {
  const learner = await TestLearner.signedIn();
  learner.broken.writeContentCache = async () => false;
  await fetchFirstCards(learner.container);
  expect(await learner.device.received('/api/flashcard/queue')).toHaveLength(1);
});

test('what the server had nothing for is asked for again in time, however often it was missed', async () => {
  const learner = await TestLearner.signedIn();
  const { clock, contents } = learner.container.read(reviewLineProvider);
  const now = clock.now();
  await contents.noteUnknown([unknown], now + day);
  await contents.noteUnknown([unknown], now + 3 * day);
  expect(await contents.loadUnknown()).toEqual([unknown]);
  learner.device.clock.set(now + 2 * day);
  expect(await contents.loadUnknown()).toEqual([]);
});
