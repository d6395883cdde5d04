import { lazyScreen } from '../../core/router/lazy-screen';

export const inboxRoutes = {
  '/notifications': lazyScreen(
    async () => (await import('./notification-centre-screen')).NotificationsScreen,
  ),
};
