import { lazyScreen } from '../../core/router/lazy-screen';

export const translateRoutes = {
  '/translate': lazyScreen(
    async () => (await import('./shelf/translate-shelf-screen')).TranslateShelfScreen,
  ),
  '/translate/:id': lazyScreen(
    async () => (await import('./editor/translation-editor-screen')).TranslationEditorScreen,
  ),
};
