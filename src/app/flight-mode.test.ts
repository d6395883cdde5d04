import { expect, onTestFinished, test, vi } from 'vitest';

import { apiClientProvider } from '../core/account/api';
import { dewi, TestDevice } from '../core/account/test-device';
import { TestLearner } from '../core/account/test-learner';
import { cards } from '../core/data/tables/schema';
import { cardScopes } from '../core/models/card-kinds';
import { CardState } from '../core/models/flashcards';
import { mapOrEmpty, type JsonObject } from '../core/records/json/values';
import { isoText } from '../core/records/time';
import { fetchFirstCards } from '../features/flashcards/hub/first-cards';
import { totalDueCount } from '../features/flashcards/hub/flashcard-hub';
import { reviewHubControllerProvider } from '../features/flashcards/hub/review-hub-controller';
import { scheduledLaunchFor } from '../features/flashcards/hub/review-launch';
import { reviewSessionControllerProvider } from '../features/flashcards/session/review-session-controller';
import { currentCardOf } from '../features/flashcards/session/review-session-state';
import { learnedIn } from '../features/learn/player/learned';
import { PathLearner } from '../features/learn/test-learner';

const [minute, day] = [60_000, 86_400_000];
const session = reviewSessionControllerProvider('test');

test.each([
  ['in flight mode, and weeks without a connection', false],
  ['in flight mode, and some on a tablet', true],
])('after an evening of reviews %s, all devices have the same cards', async (_, isShared) => {
  vi.useFakeTimers({ toFake: ['Date'] });
  onTestFinished(() => void vi.useRealTimers());
  const phone = await Reviewer.begin(new TestDevice());
  const tablet = await Reviewer.begin(new TestDevice(phone.learner.device.server));
  const devices = [phone, tablet];
  pass(21 * day, devices);
  for (const { hubs } of devices) await hubs.loadReviewHub();
  phone.learner.goTo('none');

  // Every seventh is forgotten, and back within minutes, while others still wait.
  while (phone.answers < 100) await phone.review(devices);
  const forgotten = Array.from(phone.forgotten);
  expect(forgotten.length).toBeGreaterThan(10);
  pass(11 * minute, devices);
  await phone.hubs.loadReviewHub();
  expect(phone.due).toBeGreaterThanOrEqual(forgotten.length);
  await phone.review(devices);
  expect(forgotten.filter((key) => !phone.seenAgain.has(key))).toEqual([]);

  if (isShared) await tablet.review(devices); // also of cards that the phone has moved on
  const inFlight = phone.cards;
  if (!isShared) pass(16 * day, devices);
  phone.learner.goTo('wifi');
  await phone.learner.settle();
  for (const { learner } of [...devices, ...devices]) await learner.engine?.syncNow();
  const onServer = await phone.cardsOnServer();
  if (!isShared) expect(inFlight).toEqual(onServer);
  for (const one of devices) {
    expect(one.cards).toEqual(onServer);
    await one.hubs.loadReviewHub();
  }
  expect(phone.due).toBe(tablet.due);
});

test.each(['with a connection', 'in a tunnel'])(
  'the words of a lesson that was just done %s can be reviewed in flight mode',
  async (place) => {
    const learner = await PathLearner.begin();
    await learner.signIn();
    await fetchFirstCards(learner.container);
    await learner.play('station-and-tree');
    if (place === 'in a tunnel') learner.goTo('none');
    const { state, advance } = await learner.play('station-and-tree');
    const lesson = state.lesson ?? expect.fail();
    await advance(lesson.steps.length);
    learner.goTo('wifi');
    await learner.settle();
    if (place === 'in a tunnel') await fetchFirstCards(learner.container); // as at any connection
    learner.goTo('none');

    const { container } = learner;
    container.subscribe(reviewHubControllerProvider, () => {});
    container.subscribe(session, () => {});
    await learner.settle();
    const { hub } = container.read(reviewHubControllerProvider);
    await container.control(session).startSession(scheduledLaunchFor(hub, 'words'));
    const { queue } = container.read(session);
    const asked = queue.map(({ content }) => content.is === 'WordCardContent' && content.kana);
    expect(asked).toEqual(expect.arrayContaining(learnedIn(lesson).map(({ text }) => text)));
  },
);

function pass(time: number, reviewers: readonly Reviewer[]): void {
  const now = Date.now() + time;
  vi.setSystemTime(now);
  for (const { learner } of reviewers) learner.device.clock.set(now);
}

/** Reviews on one device, and forgets every seventh card. */
class Reviewer {
  answers = 0;
  readonly forgotten = new Set<string>();
  readonly seenAgain = new Set<string>();

  private constructor(readonly learner: TestLearner) {}

  static async begin(device: TestDevice): Promise<Reviewer> {
    const learner = await TestLearner.signedIn(dewi, device);
    learner.container.subscribe(reviewHubControllerProvider, () => {});
    learner.container.subscribe(session, () => {});
    await learner.settle();
    return new Reviewer(learner);
  }

  get hubs() {
    return this.learner.container.control(reviewHubControllerProvider);
  }

  get due(): number {
    return totalDueCount(this.learner.container.read(reviewHubControllerProvider).hub);
  }

  /** One session, from its first card to its last. */
  async review(all: readonly Reviewer[]): Promise<void> {
    const { container } = this.learner;
    await this.hubs.loadReviewHub();
    const { hub } = container.read(reviewHubControllerProvider);
    const reviews = container.control(session);
    await reviews.startSession(scheduledLaunchFor(hub, 'all'));
    for (;;) {
      const key = currentCardOf(container.read(session))?.card.entityKey;
      if (!key) return;
      if (this.forgotten.has(key)) this.seenAgain.add(key);
      const forgets = ++this.answers % 7 === 0 && !this.forgotten.has(key);
      if (forgets) this.forgotten.add(key);
      reviews.revealCard();
      await reviews.grade(forgets ? 'again' : 'good');
      pass(5000, all);
    }
  }

  get cards() {
    const times = ({ due, lastReviewAt, suspendedAt }: ReturnType<typeof cards.select>[number]) =>
      [due, lastReviewAt, suspendedAt].map((time) => time && isoText(time));
    return shown(
      cards.select(this.learner.db).map((card) => {
        const [due, lastReviewAt, suspendedAt] = times(card);
        const id = card.entityKey;
        return { ...card, id, state: CardState.wire[card.state], due, lastReviewAt, suspendedAt };
      }),
    );
  }

  async cardsOnServer() {
    const path = `/api/sync/pull?scopes=${cardScopes.join()}&since=all&limit=9999`;
    const answer = await this.learner.container.read(apiClientProvider).getFresh(path, mapOrEmpty);
    if (answer.is === 'Err') return expect.fail(path);
    const changes = answer.value.changes as readonly { id: string; data: JsonObject }[];
    return shown(changes.map(({ id, data }) => ({ id, ...data })));
  }
}

const shown = (all: readonly { readonly [field: string]: unknown }[]) =>
  all
    .map(({ id, state, due, reps, lapses, lastReviewAt, suspendedAt }) =>
      [id, state, due, reps, lapses, lastReviewAt, suspendedAt].join(' '),
    )
    .toSorted();
