import { comingPage } from '../../core/design/components/coming-page';

export const dictionaryRoutes = {
  '/collection': comingPage('Collection', 'Koleksi', '集'),
  '/dictionary': comingPage('Dictionary', 'Kamus'),
  '/dictionary/kanji/:char': comingPage('Kanji', 'Kanji'),
  '/dictionary/:id': comingPage('Word', 'Kata'),
  '/ocr': comingPage('Camera lookup', 'Baca lewat kamera'),
};
