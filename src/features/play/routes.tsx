import { comingPage } from '../../core/design/components/coming-page';

export const playRoutes = {
  '/play': comingPage('Play hub', 'Pusat Play'),
  '/play/challenge': comingPage('Challenges', 'Tantangan'),
  '/play/leaderboard': comingPage('Leaderboard', 'Papan peringkat', '順位'),
  '/play/tournament': comingPage('Tournaments', 'Turnamen', '大会'),
  '/play/tournament/:id': comingPage('Tournament', 'Turnamen'),
  '/play/versus': comingPage('Versus', 'Tanding'),
  '/play/versus/history': comingPage('Match history', 'Riwayat tanding', '戦績'),
  '/play/versus/:matchId': comingPage('Match', 'Pertandingan'),
  '/play/calibration': comingPage('Placement match', 'Tanding penempatan'),
};
