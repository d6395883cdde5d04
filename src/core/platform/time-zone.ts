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

export const timeZoneSource = provider('timeZoneSource', () => deviceTimeZone);
