/*
 * Turns the time left on a friend request into a short label in two languages, rounded down to
 * whole days or hours.
 */
import type { Duration } from '../../../core/records/time';
import { both, type Both } from '../../../core/text/language';

const hour = 60 * 60_000;

/** How long a request still waits for its answer. */
export function requestExpiryText(remaining: Duration): Both {
  if (remaining <= 0) {
    return both('Seven days passed with no answer', 'Tujuh hari berlalu tanpa jawaban');
  }
  // Both steps round down, so 90 minutes reads as 1 hour and 47 hours as 1 day.
  const hours = Math.floor(remaining / hour);
  const days = Math.floor(hours / 24);
  if (hours === 0) return both('Under an hour left', 'Sisa kurang dari sejam');
  if (days === 0) return both(`${hours}h left`, `Sisa ${hours} jam`);
  return both(`${days}d left`, `Sisa ${days} hari`);
}
