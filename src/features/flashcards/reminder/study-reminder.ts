import { accountIdOf } from '../../../core/account/account';
import { sessionProvider } from '../../../core/account/session';
import { appDatabaseProvider } from '../../../core/data/database/provider';
import { noticeProvider } from '../../../core/design/overlay/notices';
import { NotificationKind } from '../../../core/models/notification-kind';
import { to } from '../../../core/places';
import { clockProvider } from '../../../core/platform/clock';
import { pushService, type PushData } from '../../../core/platform/push';
import { preferences } from '../../../core/preferences/definitions';
import type { Preference } from '../../../core/preferences/preference';
import { preferencesProvider, preferenceValueOf } from '../../../core/preferences/preferences';
import type { Time } from '../../../core/records/time';
import { settingsBootstrapControllerProvider } from '../../../core/settings/account-settings';
import { notificationPrefValue } from '../../../core/settings/notification-prefs';
import type { Scope } from '../../../core/state/ref';
import { clientConfigProvider } from '../../../core/system/client-config-store';
import { both, type Both } from '../../../core/text/language';
import { reviewLineProvider } from '../data/review-line';

/** The device's own day begins at its midnight. */
const hourOf = (now: Time, hour: number, daysAhead = 0): Time => {
  const date = new Date(now);
  return new Date(date.getFullYear(), date.getMonth(), date.getDate() + daysAhead, hour).getTime();
};

/** Whether the learner has answered a card today, on any device that this one has heard of. */
async function hasStudiedToday(scope: Scope): Promise<boolean> {
  const userId = accountIdOf(scope.read(sessionProvider));
  if (userId === null) return false;
  const reviewedAfter = hourOf(scope.read(clockProvider).now(), 0);
  const cards = await scope.read(appDatabaseProvider).selectCards(userId, { reviewedAfter });
  return cards.length > 0;
}

/**
 * Plans the one reminder of this evening, or of the next: only when cards wait by then, and not on a day on
 * which the learner has studied.
 */
export async function planStudyReminder(scope: Scope, t: (text: Both) => string) {
  const push = scope.read(pushService);
  const userId = accountIdOf(scope.read(sessionProvider));
  const { known } = scope.read(settingsBootstrapControllerProvider);
  // Until it is known what the learner has chosen, nothing disturbs them.
  const isWanted = known !== null && notificationPrefValue(known.value, 'studyReminder');
  if (userId === null || !isWanted || push.permission !== 'granted') return push.remind(null);
  const now = scope.read(clockProvider).now();
  const hour = scope.read(clientConfigProvider)['notifications.push.reminderHour'];
  const isDone = hourOf(now, hour) <= now || (await hasStudiedToday(scope));
  const at = hourOf(now, hour, isDone ? 1 : 0);
  const store = scope.read(appDatabaseProvider);
  const counts = await store.countCards(userId, at);
  const count = counts.reduce((sum, { due, newDue }) => sum + due - newDue, 0);
  if (count === 0) return push.remind(null);
  push.remind({ at, data: { ...reminderOf(count, t), ...(await wordToGuess(scope, at)) } });
}

/** One of the words that wait, as far as this device knows what its card shows. */
async function wordToGuess(scope: Scope, at: Time): Promise<Partial<PushData>> {
  const { ownerId, store, contents } = scope.read(reviewLineProvider);
  const filter = { kind: 'word', isNew: false } as const;
  const [card] = await store.selectDueCards(ownerId, at, 1, filter);
  const content = card && (await contents.loadCardContentMap()).get(card.entityKey);
  if (content?.is !== 'WordCardContent') return {};
  return { cardWord: content.expression, cardReading: content.kana };
}

const reminderOf = (count: number, t: (text: Both) => string): PushData => ({
  title: t({
    en: count === 1 ? '1 card is waiting' : `${count} cards are waiting`,
    id: `${count} kartu menunggu`,
  }),
  kind: NotificationKind.wire.studyReminder,
  link: to('/flashcard'),
});

/**
 * Asks once whether the learner wants to be reminded, and only after they have studied: before that they
 * have no use for it, and a browser never asks again for what was refused.
 */
export async function offerStudyReminder(scope: Scope): Promise<void> {
  const choices = scope.control(preferencesProvider);
  const isTrue = (of: Preference<boolean>) =>
    preferenceValueOf(scope.read(preferencesProvider), of);
  if (!isTrue(preferences.pushAskEarned)) {
    if (!(await hasStudiedToday(scope))) return;
    choices.applySettingValue(true, preferences.pushAskEarned);
  }
  if (isTrue(preferences.pushPrimed) || !scope.read(pushService).keepsReminders) return;
  choices.applySettingValue(true, preferences.pushPrimed);
  const run = () => void scope.read(pushService).askPermission();
  const action = { label: both('Remind me', 'Ingatkan'), run };
  scope.control(noticeProvider).show({ text: offer, action, stays: true });
}

const offer = both(
  'A reminder on evenings when cards are waiting?',
  'Mau diingatkan malam hari kalau ada kartu yang menunggu?',
);
