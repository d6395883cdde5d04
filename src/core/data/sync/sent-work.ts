import { apiClientProvider } from '../../account/api';
import { provider } from '../../account/provider';
import type { ApiClient } from '../../network/client';
import { clockProvider, type Clock } from '../../platform/clock';
import { ownPrefs, type Prefs } from '../../platform/prefs';
import type { Time } from '../../records/time';
import { utcDayWindow } from '../../records/utc-day';
import { lastingStore } from '../database/provider';

const key = 'velunkora_sent_work';
const markKey = 'velunkora_work_mark';

/**
 * The days of work that has left this device, until the server has told of them: the line may last for the
 * one and not for the other.
 */
export class SentWork {
  constructor(
    private readonly own: Prefs,
    private readonly api: ApiClient,
    private readonly clock: Clock,
    private readonly askToKeep: () => unknown,
  ) {}

  /** Another one after each piece of work: who keeps figures knows by it whether they still hold. */
  get mark(): string {
    return this.own.read(markKey) ?? '';
  }

  /** Something was done here. */
  noteWork(): void {
    this.own.write(markKey, `${Number(this.mark) + 1}`);
    this.askToKeep();
  }

  get days(): readonly Time[] {
    return Object.keys(this.sent).map(Number);
  }

  /** For work of which only the server could say that it has brought XP. `at`: when it was done. */
  noteXp(at: Time = this.api.serverNow()): void {
    this.note([utcDayWindow(at).start]);
  }

  note(days: readonly Time[]): void {
    if (days.length === 0) return;
    const now = this.clock.now();
    this.own.writeJson(key, { ...this.sent, ...Object.fromEntries(days.map((day) => [day, now])) });
  }

  /** What had arrived by then is among the figures that the server has told. */
  forget(until: Time): void {
    const later = Object.entries(this.sent).filter(([, at]) => Number(at) > until);
    if (later.length > 0) this.own.writeJson(key, Object.fromEntries(later));
    else this.own.remove(key);
  }

  private get sent() {
    return this.own.readJson(key) ?? {};
  }
}

export const sentWorkProvider = provider(
  'sentWorkProvider',
  (ref) =>
    new SentWork(ref.watch(ownPrefs), ref.watch(apiClientProvider), ref.watch(clockProvider), () =>
      ref.read(lastingStore),
    ),
);
