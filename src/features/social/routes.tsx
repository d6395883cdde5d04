import { comingPage } from '../../core/design/components/coming-page';

export const socialRoutes = {
  '/feedback': comingPage('Feedback', 'Masukan'),
  '/feedback/:id': comingPage('Feedback thread', 'Percakapan masukan'),
  '/friends': comingPage('Friends', 'Teman'),
  '/notifications': comingPage('Notifications', 'Notifikasi'),
  '/u/:username': comingPage('Profile', 'Profil'),
  '/settings/privacy/blocked': comingPage('Blocked people', 'Orang yang diblokir'),
};
