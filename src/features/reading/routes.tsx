import { lazyScreen } from '../../core/router/lazy-screen';

export const readingRoutes = {
  '/reading': lazyScreen(
    async () => (await import('./shelf/reading-shelf-screen')).ReadingShelfScreen,
  ),
  '/reading/:id': lazyScreen(async () => (await import('./passage/passage-screen')).PassageScreen),
};
