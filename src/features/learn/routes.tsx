import { comingPage } from '../../core/design/components/coming-page';

export const learnRoutes = {
  '/learn': comingPage('Learn', 'Belajar', '学ぶ'),
  '/learn/lesson/:slug': comingPage('Lesson', 'Pelajaran'),
};
