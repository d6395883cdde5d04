import { lazyScreen } from '../../core/router/lazy-screen';

export const learnRoutes = {
  '/learn': lazyScreen(async () => (await import('./path/learn-path-screen')).LearnPathScreen),
  '/learn/lesson/:slug': lazyScreen(
    async () => (await import('./player/lesson-screen')).LessonScreen,
  ),
};
