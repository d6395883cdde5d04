import type { Duration, Time } from '../../../core/records/time';
import { clockTime } from '../../../core/text/format';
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

/** What comes next where nothing is left: a card that is due again, or the new ones of another day. */
export function nextNewsText({
  nextDueAt,
  nextNewAt,
  now,
}: {
  nextDueAt: Time | null;
  nextNewAt: Time | null;
  now: Time;
}): Both {
  if (nextNewAt !== null && nextNewAt < (nextDueAt ?? Infinity)) return newCardsText(nextNewAt);
  if (nextDueAt !== null) return nextCardText(nextDueAt, now);
  return newCardsByChoice;
}

export const newCardsByChoice = both(
  'New cards arrive here each time you collect a word.',
  'Kartu baru masuk ke sini setiap kali kamu menambah kata ke koleksi.',
);

/** By the clock within a day; later a time alone would be taken for that of today. */
function nextCardText(dueAt: Time, now: Time): Both {
  const wait = dueAt - now;
  if (wait >= 24 * 3_600_000) return nextReviewText(wait);
  return both(
    `The next card is due at ${clockTime(dueAt, 'en')}.`,
    `Kartu berikutnya jatuh tempo pukul ${clockTime(dueAt, 'id')}.`,
  );
}

export const newCardsText = (at: Time): Both =>
  both(
    `New cards come back at ${clockTime(at, 'en')}`,
    `Kartu baru muncul lagi pukul ${clockTime(at, 'id')}`,
  );

const nextReview = (en: string, id: string): Both =>
  both(`Next review in ${en}`, `Review berikutnya dalam ${id}`);
