import { comingPage } from '../../core/design/components/coming-page';

export const settingsRoutes = {
  '/settings': comingPage('Settings', 'Pengaturan', '設定'),
  '/settings/account': comingPage('Account', 'Akun'),
  '/settings/appearance': comingPage('Appearance', 'Tampilan'),
  '/settings/audio': comingPage('Audio', 'Audio'),
  '/settings/data': comingPage('Data', 'Data'),
  '/settings/notifications': comingPage('Notifications', 'Notifikasi'),
  '/settings/privacy': comingPage('Privacy', 'Privasi'),
  '/settings/study': comingPage('Study', 'Belajar'),
};
