import { comingPage } from '../../core/design/components/coming-page';

export const jukuRoutes = {
  '/juku': comingPage('Juku', 'Juku'),
  '/juku/new': comingPage('New class', 'Kelas baru'),
  '/juku/join/:code': comingPage('Join a class', 'Gabung kelas'),
  '/juku/invite/:token': comingPage('Class invitation', 'Undangan kelas'),
  '/juku/:classId': comingPage('Class', 'Kelas'),
  '/juku/:classId/assignments/:aid': comingPage('Assignment', 'Tugas'),
  '/juku/:classId/students/:userId': comingPage('Student', 'Murid'),
};
