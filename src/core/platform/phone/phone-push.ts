import type { Time } from '../../records/time';
import {
  decodePushPayload,
  type PushData,
  type PushPayload,
  type PushPermission,
  type PushService,
} from '../push';
import type { Phone, PhoneEvents } from './phone';

/** A phone that was off in the evening must not remind in the morning (ms). */
const latest = 60 * 60_000;

/** The phone shows the reminder by itself, also when the application is closed. */
export class PhonePushService implements PushService {
  constructor(
    private readonly phone: Phone,
    private readonly events: PhoneEvents,
  ) {}

  get permission(): PushPermission {
    return this.phone.permissionToNotify() as PushPermission;
  }

  askPermission(): Promise<PushPermission> {
    return new Promise((resolve) => {
      this.events.listen('permission', () => resolve(this.permission));
      this.phone.askToNotify();
    });
  }

  listen(tapped: (payload: PushPayload) => void): () => void {
    return this.events.listen('tapped', (payload) => tapped(decodePushPayload(payload)));
  }

  remind(reminder: { readonly at: Time; readonly data: PushData } | null): void {
    this.phone.planReminder(reminder ? JSON.stringify(plannedReminder(reminder)) : '');
  }
}

/** As `Reminder.java` reads it. A newer one takes the place of the last, which has the same id. */
function plannedReminder({ at, data }: { readonly at: Time; readonly data: PushData }) {
  const { title, body, link, kind, cardWord: word, cardReading: reading } = data;
  const card = word && reading && reading !== word ? `${word}（${reading}）` : word;
  return {
    at,
    until: at + latest,
    id: 1001,
    channel: 'study_reminders',
    channelName: 'Study reminders',
    channelDescription: 'A nudge on days you have cards waiting.',
    title,
    text: [body, card].filter(Boolean).join('\n\n'),
    payload: new URLSearchParams({ link, kind }).toString(),
  };
}
