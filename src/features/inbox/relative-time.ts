import type { Time } from '../../core/records/time';
import { both, type Both } from '../../core/text/language';

const minute = 60_000;
const hour = 60 * minute;
const day = 24 * hour;
const month = 30 * day;

/** How long ago something was, in a word or two. */
export function relativeTimeLabel(createdAt: Time, now: Time): Both {
  const age = now - createdAt;
  const count = (unit: number) => Math.floor(age / unit);
  if (age < minute) return both('Just now', 'Baru saja');
  if (age < hour) return both(`${count(minute)}m ago`, `${count(minute)}m lalu`);
  if (age < day) return both(`${count(hour)}h ago`, `${count(hour)}j lalu`);
  if (age < month) return both(`${count(day)}d ago`, `${count(day)}h lalu`);
  return both(`${count(month)}mo ago`, `${count(month)}bln lalu`);
}
