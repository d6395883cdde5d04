import {
  decodePushPayload,
  encodePushPayload,
  studyCardLine,
  type PushPayload,
  type PushPermission,
  type PushService,
  type Reminder,
  type ReminderPlan,
} from '../push';
import { channelAbouts, PushChannel, pushChannelOf } from '../push-channels';
import type { Phone, PhoneEvents } from './phone';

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

  openSettings(): boolean {
    return this.phone.openSettings();
  }

  listen(tapped: (payload: PushPayload) => void): () => void {
    return this.events.listen('tapped', (payload) => tapped(decodePushPayload(payload)));
  }

  remind(plan: ReminderPlan | null): void {
    this.phone.planReminders(plan ? JSON.stringify(phonePlan(plan)) : '');
  }
}

/** A newer one takes the place of the last. */
const studyReminderNotificationId = 1001;

/** As `Reminder.java` reads it. */
const phonePlan = ({ hour, until, reminders }: ReminderPlan) => ({
  hour,
  until,
  id: studyReminderNotificationId,
  channels,
  reminders: reminders.map(phoneReminder),
});

const phoneReminder = ({ from, data }: Reminder) => ({
  from,
  ...(data && {
    channel: PushChannel.wire[pushChannelOf(data.kind)],
    title: data.title,
    text: [data.body, studyCardLine(data)].filter(Boolean).join('\n\n'),
    payload: encodePushPayload(data),
  }),
});

/** All of them, so that learners find them in the phone's settings. */
const channels = PushChannel.members.map((channel) => ({
  id: PushChannel.wire[channel],
  isUrgent: false,
  ...channelAbouts[channel],
}));
