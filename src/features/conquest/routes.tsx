/*
 * Binds the conquest screen to its path through a dynamic import.
 */
import { lazyScreen } from '../../core/router/lazy-screen';

export const conquestRoutes = {
  '/word-practice/conquest': lazyScreen(
    async () => (await import('./conquest-screen')).ConquestScreen,
  ),
};
