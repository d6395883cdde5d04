import { lazyScreen } from '../../core/router/lazy-screen';
import { HomeGate } from './home-gate';

export const homeRoutes = {
  '/': HomeGate,
  '/practice': lazyScreen(
    async () => (await import('./practice/practice-hub-screen')).PracticeHubScreen,
  ),
};
