import type { Time } from '../records/time';
import { provider } from '../state/provider';
import { appLog } from './log';

/** The device's own time zone, as in Asia/Jakarta; null when it names no place. */
export function deviceTimeZone(): string | null {
  try {
    const { timeZone } = new Intl.DateTimeFormat().resolvedOptions();
    return timeZone.includes('/') ? timeZone : null;
  } catch (error) {
    appLog.fine(`the device would not name its time zone. ${String(error)}`);
    return null;
  }
}

/** That hour of the device's own day, or of one after it. */
export function hourOfDay(now: Time, hour: number, daysAhead = 0): Time {
  const date = new Date(now);
  return new Date(date.getFullYear(), date.getMonth(), date.getDate() + daysAhead, hour).getTime();
}

export const timeZoneSource = provider('timeZoneSource', () => deviceTimeZone);
