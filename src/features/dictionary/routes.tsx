import { lazyScreen } from '../../core/router/lazy-screen';
import { numberedScreen } from '../../core/router/numbered-screen';

const DictionaryScreen = lazyScreen(
  async () => (await import('./search/dictionary-search-screen')).DictionarySearchScreen,
);

export const dictionaryRoutes = {
  '/dictionary': DictionaryScreen,
  '/dictionary/kanji/:char': lazyScreen(
    async () => (await import('./entry/kanji-entry-page')).KanjiEntryPage,
  ),
  '/dictionary/:id': numberedScreen(
    lazyScreen(async () => (await import('./entry/word-entry-page')).WordEntryPage),
    DictionaryScreen,
  ),
};
