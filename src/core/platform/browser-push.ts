import { jsonObjectOrNull, textOrNull } from '../records/json/values';
import type { Clock } from './clock';
import {
  decodePushPayload,
  type PushData,
  type PushPayload,
  type PushPermission,
  type PushService,
} from './push';

/** A device that slept through the evening must not remind in the morning (ms). */
const latest = 60 * 60_000;

/** The service worker shows what there is to tell, also while no page is open: see sw-push.js. */
export class BrowserPushService implements PushService {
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

  listen(tapped: (payload: PushPayload) => void): () => void {
    const told = ({ data }: MessageEvent) => {
      const payload = textOrNull(jsonObjectOrNull(data)?.tapped);
      if (payload !== null) tapped(decodePushPayload(payload));
    };
    this.workers.addEventListener('message', told);
    return () => this.workers.removeEventListener('message', told);
  }

  /** Only as long as the page lives: no browser wakes one at a set time. */
  remind(reminder: { readonly at: number; readonly data: PushData } | null): void {
    this.cancel();
    if (!reminder) return;
    const { at, data } = reminder;
    const { clock } = this;
    this.cancel = clock.after(at - clock.now(), () => {
      if (document.visibilityState === 'visible' || clock.now() > at + latest) return;
      void this.workers.ready.then(({ active }) => active?.postMessage({ notify: data }));
    });
  }
}

/** Null where the browser has no notifications, as inside of other applications. */
export function browserPushService(clock: Clock): BrowserPushService | null {
  const isAble = 'serviceWorker' in navigator && 'Notification' in globalThis;
  return isAble ? new BrowserPushService(navigator.serviceWorker, clock) : null;
}

/** Where a tapped notification opens the application; its payload is the query. */
export const tapPath = '/notified';
