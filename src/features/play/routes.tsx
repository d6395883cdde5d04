import { comingPage } from '../../core/design/components/coming-page';
import { lazyScreen } from '../../core/router/lazy-screen';

export const playRoutes = {
  '/play': comingPage('Play hub', 'Pusat Play'),
  '/play/challenge': comingPage('Challenges', 'Tantangan'),
  '/play/leaderboard': comingPage('Leaderboard', 'Papan peringkat', '順位'),
  '/play/tournament': comingPage('Tournaments', 'Turnamen', '大会'),
  '/play/tournament/:id': comingPage('Tournament', 'Turnamen'),
  '/play/versus': lazyScreen(
    async () => (await import('./versus/versus-hub-screen')).VersusHubScreen,
  ),
  '/play/versus/history': comingPage('Match history', 'Riwayat tanding', '戦績'),
  '/play/versus/:matchId': lazyScreen(
    async () => (await import('./match/match-screen')).MatchScreen,
  ),
  '/play/calibration': comingPage('Placement match', 'Tanding penempatan'),
};
