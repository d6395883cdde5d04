import type { Duration } from '../../../core/records/time';
import { both, type Both } from '../../../core/text/language';

/** When the next card will be due, in the unit that says it best. */
export function nextReviewText(wait: Duration): Both {
  const minutes = Math.max(1, Math.trunc(wait / 60_000));
  if (wait <= 0) return both('Reviews are ready now', 'Review sudah siap sekarang');
  const hours = Math.trunc(minutes / 60);
  if (hours === 0) return nextReview(`${minutes} min`, `${minutes} mnt`);
  if (hours < 24) return nextReview(`${hours} h`, `${hours} jam`);
  const days = Math.trunc(hours / 24);
  return nextReview(`${days} d`, `${days} hari`);
}

const nextReview = (en: string, id: string): Both =>
  both(`Next review in ${en}`, `Review berikutnya dalam ${id}`);
