import { jsonObjectOrNull, textOrNull } from '../records/json/values';
import type { Time } from '../records/time';
import type { Clock } from './clock';
import {
  decodePushPayload,
  type PushData,
  type PushPayload,
  type PushPermission,
  type PushService,
  type ReminderPlan,
} from './push';
import { hourOfDay } from './time-zone';

/** A device that slept through the evening must not remind in the morning (ms). */
const latest = 60 * 60_000;

/** The service worker shows what there is to tell, also while no page is open: see sw-push.js. */
class BrowserPushService implements PushService {
  readonly keepsReminders = false;
  private cancel = () => {};

  constructor(
    private readonly workers: ServiceWorkerContainer,
    private readonly clock: Clock,
  ) {}

  get permission(): PushPermission {
    return Notification.permission;
  }

  askPermission = (): Promise<PushPermission> => Notification.requestPermission();

  openSettings = (): boolean => false;

  listen(tapped: (payload: PushPayload) => void): () => void {
    const told = ({ data }: MessageEvent) => {
      const payload = textOrNull(jsonObjectOrNull(data)?.tapped);
      if (payload !== null) tapped(decodePushPayload(payload));
    };
    this.workers.addEventListener('message', told);
    return () => this.workers.removeEventListener('message', told);
  }

  /** Only as long as the page lives: no browser wakes one at a set time. */
  remind(plan: ReminderPlan | null): void {
    this.cancel();
    if (plan) this.waitFrom(this.clock.now(), plan);
  }

  private waitFrom(time: Time, plan: ReminderPlan): void {
    const { clock } = this;
    const evening = hourOfDay(time, plan.hour);
    const at = evening > time ? evening : hourOfDay(time, plan.hour, 1);
    if (at >= plan.until) return;
    this.cancel = clock.after(at - clock.now(), () => {
      this.waitFrom(at, plan);
      const isLate = clock.now() > at + latest;
      const reminder = plan.reminders.findLast(({ from }) => from <= at);
      if (reminder && !isLate && document.visibilityState !== 'visible') this.show(reminder.data);
    });
  }

  /** Without anything to tell the worker shows nothing. */
  private show(notify: PushData | null): void {
    void this.workers.ready.then(({ active }) => active?.postMessage({ notify }));
  }
}

/** Null where the browser has no notifications, as inside of other applications. */
export function browserPushService(clock: Clock): BrowserPushService | null {
  const isAble = 'serviceWorker' in navigator && 'Notification' in globalThis;
  return isAble ? new BrowserPushService(navigator.serviceWorker, clock) : null;
}

/** Where a tapped notification opens the application; its payload is the query. */
export const tapPath = '/notified';
