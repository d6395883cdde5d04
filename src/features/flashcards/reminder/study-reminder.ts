import type { ReturningCard } from '../../../core/data/stores/cards-to-study';
import { noticeProvider } from '../../../core/design/overlay/notices';
import { NotificationKind } from '../../../core/models/notification-kind';
import { to } from '../../../core/places';
import { clockProvider } from '../../../core/platform/clock';
import { pushService, type PushData, type Reminder } from '../../../core/platform/push';
import { hourOfDay } from '../../../core/platform/time-zone';
import { preferences } from '../../../core/preferences/definitions';
import type { Preference } from '../../../core/preferences/preference';
import { preferencesProvider, preferenceValueOf } from '../../../core/preferences/preferences';
import type { Duration, Time } from '../../../core/records/time';
import { utcDayWindow } from '../../../core/records/utc-day';
import { settingsBootstrapControllerProvider } from '../../../core/settings/account-settings';
import { notificationPrefValue } from '../../../core/settings/notification-prefs';
import type { Scope } from '../../../core/state/ref';
import { clientConfigProvider } from '../../../core/system/client-config-store';
import { counted } from '../../../core/text/format';
import { both, type Both } from '../../../core/text/language';
import type { CardContents } from '../data/card-contents';
import { scheduledFilter } from '../data/review-decks';
import { reviewLineProvider, type ReviewLine } from '../data/review-line';
import type { CardContent } from '../kinds/card-content';

type Translate = (text: Both) => string;

/** Who has not come back by then is left in peace. */
const longestPlan: Duration = 14 * 24 * 3_600_000;
/** So exact are the counts, as an evening may come earlier or later in another time zone. */
const step: Duration = 30 * 60_000;

/** Asks what the learner has chosen, so that a plan does not have to wait for it. */
export const prepareStudyReminder = (scope: Scope): void =>
  void scope.read(settingsBootstrapControllerProvider);

/**
 * Plans the reminders of the next two weeks: one for each evening on which cards wait, and none for a day
 * on which the learner has studied.
 */
export async function planStudyReminder(scope: Scope, t: Translate): Promise<void> {
  const push = scope.read(pushService);
  const isWanted = push.permission === 'granted' ? await wantsReminders(scope) : false;
  if (isWanted === null) return; // what was planned before holds
  if (!isWanted) return push.remind(null);
  const line = scope.read(reviewLineProvider);
  // The device reminds by its own clock, which may be wrong.
  const ahead = scope.read(clockProvider).now() - line.now();
  const until = line.now() + longestPlan;
  const reminders = await remindersUntil(until, line, ahead, t);
  if (scope.read(reviewLineProvider).ownerId !== line.ownerId) return;
  const hour = scope.read(clientConfigProvider)['notifications.push.reminderHour'];
  push.remind({ hour, until: until + ahead, reminders });
}

/** Null while nobody can say what the learner has chosen. */
async function wantsReminders(scope: Scope): Promise<boolean | null> {
  const account = settingsBootstrapControllerProvider;
  if (!scope.read(account).known) await scope.control(account).refresh();
  const { known } = scope.read(account);
  return known && notificationPrefValue(known.value, 'studyReminder');
}

async function remindersUntil(
  until: Time,
  line: ReviewLine,
  ahead: Duration,
  t: Translate,
): Promise<readonly Reminder[]> {
  const { store, ownerId, contents } = line;
  const filter = scheduledFilter('all', await contents.loadReverseEnabled());
  const cards = await store.selectReturningCards(ownerId, until, filter);
  const known = await contents.loadCardContentMap();
  const start = (await hasStudiedToday(line)) ? hourOfDay(line.now(), 0, 1) + ahead : 0;
  const waiting = new Map<Time, PushData | null>();
  let count = 0;
  let word: Partial<PushData> = {};
  for (const { at, by, nextWord } of changesOf(cards, known)) {
    count += by;
    word = nextWord ?? word;
    const from = Math.max(Math.ceil((at + ahead) / step) * step, start);
    waiting.set(from, count > 0 ? { ...reminderOf(count, t), ...word } : null);
  }
  return Array.from(waiting, ([from, data]) => ({ from, data }));
}

/** Who does not answer on its day what came as known sees it much later. */
function changesOf(cards: readonly ReturningCard[], contents: CardContents) {
  const changes = cards.flatMap(({ at, entityKey, isKnown }) => {
    const comes = { at, by: 1, nextWord: wordOf(contents.get(entityKey)) };
    return isKnown ? [comes, { at: utcDayWindow(at).end, by: -1, nextWord: {} }] : [comes];
  });
  return changes.sort((one, other) => one.at - other.at);
}

/** One of the words that wait, as far as this device knows what its card shows. */
const wordOf = (content: CardContent | undefined): Partial<PushData> | null =>
  content?.is === 'WordCardContent'
    ? { cardWord: content.expression, cardReading: content.kana }
    : null;

const reminderOf = (count: number, t: Translate): PushData => ({
  title: t({
    en: `${counted(count, 'card is', 'cards are')} waiting`,
    id: `${count} kartu menunggu`,
  }),
  kind: NotificationKind.wire.studyReminder,
  link: to('/flashcard'),
});

/** Whether the learner has answered a card today, on any device that this one has heard of. */
async function hasStudiedToday({ store, ownerId, now }: ReviewLine): Promise<boolean> {
  const cards = await store.selectCards(ownerId, { reviewedAfter: hourOfDay(now(), 0) });
  return cards.length > 0;
}

/**
 * Asks once whether the learner wants to be reminded, and only after they have studied: before that they
 * have no use for it, and a browser never asks again for what was refused.
 */
export async function offerStudyReminder(scope: Scope): Promise<void> {
  const choices = scope.control(preferencesProvider);
  const isTrue = (of: Preference<boolean>) =>
    preferenceValueOf(scope.read(preferencesProvider), of);
  if (!isTrue(preferences.pushAskEarned)) {
    if (!(await hasStudiedToday(scope.read(reviewLineProvider)))) return;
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
