import { lazyScreen } from '../../core/router/lazy-screen';

export const grammarRoutes = {
  '/learn/grammar': lazyScreen(
    async () => (await import('./grammar-review-page')).GrammarReviewPage,
  ),
  '/learn/grammar/browse': lazyScreen(
    async () => (await import('./grammar-points-picker')).GrammarPointsPicker,
  ),
};
