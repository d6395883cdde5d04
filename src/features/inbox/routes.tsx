import { comingPage } from '../../core/design/components/coming-page';

export const inboxRoutes = {
  '/notifications': comingPage('Notifications', 'Notifikasi'),
};
