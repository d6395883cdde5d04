/*
 * Ties `/collection` to a screen whose module comes through a dynamic import.
 */
import { lazyScreen } from '../../core/router/lazy-screen';

export const collectionRoutes = {
  '/collection': lazyScreen(async () => (await import('./collection-screen')).CollectionGate),
};
