import { both, type Both } from '../../../core/text/language';
import type { TournamentSummary } from '../data/tournaments';

/** How it stands, and whether the learner is in it. */
export function tournamentStatusLabel({
  status,
  isRegistered,
}: Pick<TournamentSummary, 'status' | 'isRegistered'>): Both {
  if (status === 'completed') return both('Over', 'Selesai');
  if (status === 'active') {
    return isRegistered
      ? both('Registered, live', 'Terdaftar, berlangsung')
      : both('Live', 'Berlangsung');
  }
  return isRegistered
    ? both('Registered', 'Terdaftar')
    : both('Open for registration', 'Pendaftaran dibuka');
}
