import { lazyScreen } from '../../core/router/lazy-screen';

export const writingRoutes = {
  '/draw': lazyScreen(async () => (await import('./hub/draw-hub-screen')).DrawHubScreen),
  '/draw/practice': lazyScreen(
    async () => (await import('./session/draw-practice-screen')).DrawPracticeScreen,
  ),
};
