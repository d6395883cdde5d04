import type { Time } from '../../records/time';
import {
  decodePushPayload,
  encodePushPayload,
  studyCardLine,
  type PushData,
  type PushPayload,
  type PushPermission,
  type PushService,
} from '../push';
import { channelAbouts, PushChannel, pushChannelOf } from '../push-channels';
import type { Phone, PhoneEvents } from './phone';

/** A phone that was off in the evening must not remind in the morning (ms). */
const latest = 60 * 60_000;

/** The phone shows the reminder by itself, also when the application is closed. */
export class PhonePushService implements PushService {
  readonly keepsReminders = true;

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

/** A newer one takes the place of the last. */
const studyReminderNotificationId = 1001;

/** As `Reminder.java` reads it. */
const plannedReminder = ({ at, data }: { readonly at: Time; readonly data: PushData }) => ({
  at,
  until: at + latest,
  id: studyReminderNotificationId,
  channel: PushChannel.wire[pushChannelOf(data.kind)],
  channels,
  title: data.title,
  text: [data.body, studyCardLine(data)].filter(Boolean).join('\n\n'),
  payload: encodePushPayload(data),
});

/** All of them, so that learners find them in the phone's settings. */
const channels = PushChannel.members.map((channel) => ({
  id: PushChannel.wire[channel],
  isUrgent: false,
  ...channelAbouts[channel],
}));
