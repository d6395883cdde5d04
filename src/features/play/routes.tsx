import { comingPage } from '../../core/design/components/coming-page';
import { lazyScreen } from '../../core/router/lazy-screen';

export const playRoutes = {
  '/play': lazyScreen(async () => (await import('./hub/play-hub-screen')).PlayHubScreen),
  '/play/challenge': comingPage('Challenges', 'Tantangan'),
  '/play/leaderboard': lazyScreen(
    async () => (await import('./ladder/leaderboard-screen')).LeaderboardScreen,
  ),
  '/play/tournament': comingPage('Tournaments', 'Turnamen', '大会'),
  '/play/tournament/:id': comingPage('Tournament', 'Turnamen'),
  '/play/versus': lazyScreen(
    async () => (await import('./versus/versus-hub-screen')).VersusHubScreen,
  ),
  '/play/versus/history': lazyScreen(
    async () => (await import('./history/match-history-screen')).MatchHistoryScreen,
  ),
  '/play/versus/:matchId': lazyScreen(
    async () => (await import('./match/match-screen')).MatchScreen,
  ),
  '/play/calibration': lazyScreen(
    async () => (await import('./placement/placement-screen')).PlacementScreen,
  ),
};
