import { comingPage } from '../../core/design/components/coming-page';
import { lazyScreen } from '../../core/router/lazy-screen';

export const settingsRoutes = {
  '/settings': lazyScreen(async () => (await import('./settings-page')).SettingsPage),
  '/settings/account': lazyScreen(async () => (await import('./account-page')).AccountPage),
  '/settings/appearance': comingPage('Appearance', 'Tampilan'),
  '/settings/audio': comingPage('Audio', 'Audio'),
  '/settings/data': comingPage('Data', 'Data'),
  '/settings/notifications': comingPage('Notifications', 'Notifikasi'),
  '/settings/privacy': comingPage('Privacy', 'Privasi'),
  '/settings/study': comingPage('Study', 'Belajar'),
};
