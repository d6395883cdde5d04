import { lazyScreen } from '../../core/router/lazy-screen';

const hubs = () => import('./hub/hub-pages');

export const flashcardsRoutes = {
  '/flashcard': lazyScreen(async () => (await hubs()).FlashcardHubPage),
  '/flashcard/stats': lazyScreen(
    async () => (await import('./stats/review-stats-page')).ReviewStatsPage,
  ),
  '/kana': lazyScreen(async () => (await hubs()).KanaHubPage),
};
