/*
 * Ties the path to its screen, whose module is imported on demand.
 */
import { lazyScreen } from '../../core/router/lazy-screen';

export const dailyClaimRoutes = {
  '/daily-claim': lazyScreen(async () => (await import('./daily-claim-screen')).DailyClaimScreen),
};
