import { comingPage } from '../../core/design/components/coming-page';
import { numberedScreen } from '../../core/router/numbered-screen';

const DictionaryScreen = comingPage('Dictionary', 'Kamus');

export const dictionaryRoutes = {
  '/dictionary': DictionaryScreen,
  '/dictionary/kanji/:char': comingPage('Kanji', 'Kanji'),
  '/dictionary/:id': numberedScreen(comingPage('Word', 'Kata'), DictionaryScreen),
};
