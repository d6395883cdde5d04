import { beforeAll, expect, test, vi } from 'vitest';

import { seed } from '../../../../server/shared/learners';
import { apiClientProvider } from '../../../core/account/api';
import { TestLearner } from '../../../core/account/test-learner';
import { countCards } from '../../../core/data/stores/cards-to-study';
import { cards } from '../../../core/data/tables/schema';
import { noticeProvider } from '../../../core/design/overlay/notices';
import { pushService, type PushService, type ReminderPlan } from '../../../core/platform/push';
import { utcDayWindow } from '../../../core/records/utc-day';
import { settingsBootstrapControllerProvider } from '../../../core/settings/account-settings';
import type { Both } from '../../../core/text/language';
import { reviewLineProvider } from '../data/review-line';
import { reviewHubControllerProvider } from '../hub/review-hub-controller';
import { offerStudyReminder, planStudyReminder } from './study-reminder';

const day = 86_400_000;

let learner: TestLearner;
let planned: ReminderPlan | null = null;
let push: PushService = {
  permission: 'granted',
  keepsReminders: true,
  askPermission: async () => 'granted',
  openSettings: () => false,
  listen: () => () => {},
  remind: (plan) => void (planned = plan),
};
const scope = () => {
  const { container } = learner;
  const read: typeof container.read = (of) =>
    (of as unknown) === pushService ? (push as never) : container.read(of);
  return { read, control: container.control.bind(container) };
};
const english = ({ en }: Both) => en;
/** An hour of the device's day: so many days after the learner has last studied. */
const at = (daysAfter: number, hour: number) => {
  const times = cards.select(learner.db, {}).map(({ lastReviewAt }) => lastReviewAt ?? 0);
  const last = new Date(Math.max(...times));
  return new Date(last.getFullYear(), last.getMonth(), last.getDate() + daysAfter, hour).getTime();
};

/** By a clock that is so far ahead of the server's. */
const goTo = (time: number, ahead = 0) => {
  const shown = time + ahead;
  learner.device.clock.set(shown);
  const { skew } = learner.container.read(apiClientProvider);
  skew.applyClockSample(new Date(time).toUTCString(), shown, shown);
};

beforeAll(async () => {
  vi.stubGlobal('document', new EventTarget());
  vi.stubGlobal('addEventListener', () => {});
  learner = await TestLearner.begin();
  await learner.signIn(seed.email);
  await learner.engine?.syncNow();
  learner.container.read(settingsBootstrapControllerProvider);
  // The hub brings what the cards show.
  learner.container.subscribe(reviewHubControllerProvider, () => {});
  const hub = () => learner.container.read(reviewHubControllerProvider);
  await vi.waitUntil(() => !hub().isFetching, { timeout: 150_000 });
});

/** What there is to say on each evening of the next two weeks, and after them. */
const evenings = (daysAfter: number) =>
  Array.from({ length: 15 }, (_, index) => {
    const evening = at(daysAfter + index, planned?.hour ?? 0);
    if (!planned || evening >= planned.until) return undefined;
    return planned.reminders.findLast(({ from }) => from <= evening)?.data;
  });

/** The cards that will wait then, without new ones and those of a deck that is off. */
const waitingAt = (time: number) =>
  countCards(learner.db, learner.container.read(reviewLineProvider).ownerId, time)
    .filter(({ direction }) => direction !== 'en_to_jp')
    .reduce((sum, { due, newDue }) => sum + due - newDue, 0);

test.each([
  ['without having studied, from today on', 1, 0],
  ['on a day with studies, from tomorrow on', 0, 1],
])('each evening for two weeks has its count: %s', async (_when, daysAfter, first) => {
  goTo(at(daysAfter, 12));
  await planStudyReminder(scope(), english);
  const counts = evenings(daysAfter).map((_, index) => waitingAt(at(daysAfter + index, 19)));
  const titles = counts.map((count) => `${count} cards are waiting`).fill('', 0, first);
  expect(evenings(daysAfter).map((said) => said?.title ?? '')).toEqual([
    ...titles.slice(0, 14),
    '',
  ]);
  expect(new Set(counts).size).toBeGreaterThan(3);
  expect(evenings(daysAfter)[first]?.cardWord).toMatch(/^\p{Letter}+$/u);
});

test('none when the learner does not want it', async () => {
  const settings = learner.container.control(settingsBootstrapControllerProvider);
  const choose = (isWanted: boolean) =>
    settings.update((known) => known.copy({ settings: new Map([['studyReminder', isWanted]]) }));
  choose(false);
  await planStudyReminder(scope(), english);
  expect(planned).toBe(null);
  choose(true);
});

test('it is offered once, to who has studied, where it comes without the page', async () => {
  const offered = () => learner.container.read(noticeProvider) !== null;
  goTo(at(1, 12));
  await offerStudyReminder(scope());
  expect(offered()).toBe(false);
  goTo(at(0, 12));
  push = { ...push, keepsReminders: false };
  await offerStudyReminder(scope());
  expect(offered()).toBe(false);
  push = { ...push, keepsReminders: true };
  await offerStudyReminder(scope());
  expect(offered()).toBe(true);
  learner.container.control(noticeProvider).dismiss();
  await offerStudyReminder(scope());
  expect(offered()).toBe(false);
});

test.each([0, 5])(
  'none before the next card is due, by a clock that is %i days ahead',
  async (days) => {
    const { db } = learner;
    const now = at(0, 20);
    for (const { id } of cards.select(db, {})) cards.update(db, { id }, { due: now + 1.5 * day });
    goTo(now, days * day);
    await planStudyReminder(scope(), english);
    const isReminded = evenings(days).map((reminder) => reminder !== undefined);
    expect(isReminded.slice(0, 4)).toEqual([false, false, true, true]);
  },
);

test('what came as known counts on its day only', async () => {
  const { db } = learner;
  const [{ id: _, ...any } = expect.fail()] = cards.select(db, { state: 'review' });
  const { start } = utcDayWindow(any.due);
  const known = { ...any, reps: 4, collectedAt: start, lastReviewAt: start, suspendedAt: null };
  cards.delete(db, {});
  for (const [place, days] of [0, 1, 1, 4].entries()) {
    cards.insert(db, { ...known, entityKey: `${place}:jp_to_en`, due: start + days * day });
  }
  cards.insert(db, { ...known, collectedAt: start - day, due: start + 3 * day });
  goTo(start);
  await planStudyReminder(scope(), english);
  const counts = evenings(0).map((said) => Number.parseInt(said?.title ?? '0', 10));
  expect(counts.slice(0, 7)).toEqual([1, 2, 0, 1, 2, 1, 1]);
});
