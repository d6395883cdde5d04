import { tryAgainText } from '../../../core/design/overlay/command';
import { both, type Both } from '../../../core/text/language';
import type { SessionNotice } from './review-session-state';

/** What the learner is told; null for what the page shows in another way. */
export function noticeCopy(notice: SessionNotice): Both | null {
  if (notice.is === 'rejected') return null;
  if (notice.is === 'mastered') {
    return both(`You mastered ${notice.word}!`, `Kamu sudah menguasai ${notice.word}!`);
  }
  if (notice.is === 'leech') return notice.isPaused ? pausedLeech : leech;
  if (notice.is === 'undoUnavailable') return notice.isOffline ? needsConnection : tryAgainText;
  if (notice.is !== 'streak') return copies[notice.is];
  return both(`${notice.count} correct in a row`, `${notice.count} benar berturut-turut`);
}

export const lastNewCard = both(
  "That was today's last new card.",
  'Itu kartu baru terakhir untuk hari ini.',
);

const leech = both(
  "You keep missing this card. It's marked difficult.",
  'Kartu ini sering kamu lupakan, jadi ditandai sulit.',
);
const pausedLeech = both(
  "You keep missing this card. It's marked difficult and paused.",
  'Kartu ini sering kamu lupakan, jadi ditandai sulit dan dijeda.',
);

const needsConnection = both(
  'That needs a connection. Try again in a moment.',
  'Ini perlu koneksi. Coba beberapa saat lagi.',
);

const copies = {
  dayRolled: both(
    'A new study day started. New cards are available again.',
    'Hari belajar baru dimulai. Jatah kartu baru terisi lagi.',
  ),
  newCardsSpent: lastNewCard,
  cardRemoved: both(
    "Skipped a card that's no longer in your collection.",
    'Satu kartu yang sudah keluar dari koleksimu dilewati.',
  ),
  cardSuspended: both("Skipped a card that's paused.", 'Satu kartu yang dijeda dilewati.'),
  undoExpired: both(
    "That review is over 10 minutes old and can't be undone.",
    'Review itu sudah lewat 10 menit dan tidak bisa diurungkan lagi.',
  ),
  undone: both('Review undone. That card is back.', 'Review diurungkan. Kartu itu muncul lagi.'),
} as const;
