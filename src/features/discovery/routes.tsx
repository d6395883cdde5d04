import { lazyScreen } from '../../core/router/lazy-screen';

export const discoveryRoutes = {
  '/discovery': lazyScreen(async () => (await import('./discovery-page')).DiscoveryPage),
};
