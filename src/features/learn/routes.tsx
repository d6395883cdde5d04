import { comingPage } from '../../core/design/components/coming-page';
import { lazyScreen } from '../../core/router/lazy-screen';

export const learnRoutes = {
  '/learn': comingPage('Learn', 'Belajar', '学ぶ'),
  '/learn/lesson/:slug': lazyScreen(
    async () => (await import('./player/lesson-screen')).LessonScreen,
  ),
};
