import { lazyScreen } from '../../core/router/lazy-screen';

export const playRoutes = {
  '/play': lazyScreen(async () => (await import('./hub/play-hub-screen')).PlayHubScreen),
  '/play/challenge': lazyScreen(
    async () => (await import('./challenges/challenges-screen')).ChallengesScreen,
  ),
  '/play/challenge/:id': lazyScreen(
    async () => (await import('./challenges/challenge-screen')).ChallengeScreen,
  ),
  '/play/leaderboard': lazyScreen(
    async () => (await import('./ladder/leaderboard-screen')).LeaderboardScreen,
  ),
  '/play/tournament': lazyScreen(
    async () => (await import('./tournaments/tournaments-screen')).TournamentsScreen,
  ),
  '/play/tournament/:id': lazyScreen(
    async () => (await import('./tournaments/tournament-screen')).TournamentDetailScreen,
  ),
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
