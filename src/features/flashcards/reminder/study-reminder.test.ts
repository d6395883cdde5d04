import { beforeAll, expect, test, vi } from 'vitest';

import { seed } from '../../../../server/shared/learners';
import { TestLearner } from '../../../core/account/test-learner';
import { cards } from '../../../core/data/tables/schema';
import { noticeProvider } from '../../../core/design/overlay/notices';
import { pushService, type PushService } from '../../../core/platform/push';
import { settingsBootstrapControllerProvider } from '../../../core/settings/account-settings';
import type { Both } from '../../../core/text/language';
import { reviewHubControllerProvider } from '../hub/review-hub-controller';
import { offerStudyReminder, planStudyReminder } from './study-reminder';

type Reminder = Parameters<PushService['remind']>[0];

let learner: TestLearner;
let planned: Reminder = null;
let push: PushService = {
  permission: 'granted',
  keepsReminders: true,
  askPermission: async () => 'granted',
  listen: () => () => {},
  remind: (reminder) => void (planned = reminder),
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

test.each([
  ['at noon, without having studied', 1, 12, 1],
  ['when this evening is over', 1, 20, 2],
  ['on a day with studies', 0, 12, 1],
])('one reminder: %s', async (_when, daysAfter, hour, expected) => {
  learner.device.clock.set(at(daysAfter, hour));
  await planStudyReminder(scope(), english);
  expect(planned?.at).toBe(at(expected, 19));
  expect(planned?.data.title).toMatch(/^\d+ cards are waiting$/);
  expect(planned?.data.cardWord).toMatch(/^\p{Letter}+$/u);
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
  learner.device.clock.set(at(1, 12));
  await offerStudyReminder(scope());
  expect(offered()).toBe(false);
  learner.device.clock.set(at(0, 12));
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
