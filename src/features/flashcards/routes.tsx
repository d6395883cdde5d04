import { comingPage } from '../../core/design/components/coming-page';

export const flashcardsRoutes = {
  '/flashcard': comingPage('Review', 'Review', '復習'),
  '/flashcard/stats': comingPage('Statistics', 'Statistik'),
  '/kana': comingPage('Kana', 'Kana', 'かな'),
};
