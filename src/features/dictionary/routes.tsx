import { comingPage } from '../../core/design/components/coming-page';
import { numberedScreen } from '../../core/router/numbered-screen';

const DictionaryScreen = comingPage('Dictionary', 'Kamus');

export const dictionaryRoutes = {
  '/collection': comingPage('Collection', 'Koleksi', '集'),
  '/dictionary': DictionaryScreen,
  '/dictionary/kanji/:char': comingPage('Kanji', 'Kanji'),
  '/dictionary/:id': numberedScreen(comingPage('Word', 'Kata'), DictionaryScreen),
  '/ocr': comingPage('Camera lookup', 'Baca lewat kamera'),
};
