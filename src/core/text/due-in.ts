import type { Duration } from '../records/time';
import { both, type Both } from './language';

const [minute, hour, day] = [60_000, 3_600_000, 86_400_000];

/** How long until then, in its largest unit: 5m, 3h, 6d, 2w, and in Indonesian 5m, 3j, 6h, 2mg. */
export function formatDueIn(wait: Duration): Both {
  const whole = (unit: Duration) => Math.trunc(wait / unit);
  if (wait < hour) return inUnit(Math.max(1, whole(minute)), 'm', 'm');
  if (wait < day) return inUnit(whole(hour), 'h', 'j');
  if (wait < 7 * day) return inUnit(whole(day), 'd', 'h');
  return inUnit(whole(7 * day), 'w', 'mg');
}

const inUnit = (count: number, en: string, id: string): Both =>
  both(`${count}${en}`, `${count}${id}`);
