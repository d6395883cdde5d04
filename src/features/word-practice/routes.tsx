/*
 * Maps the word practice path to a screen whose module is imported dynamically.
 */
import { lazyScreen } from '../../core/router/lazy-screen';

export const wordPracticeRoutes = {
  '/word-practice': lazyScreen(
    async () => (await import('./word-practice-screen')).WordPracticeScreen,
  ),
};
