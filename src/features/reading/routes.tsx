import { comingPage } from '../../core/design/components/coming-page';

export const readingRoutes = {
  '/reading': comingPage('Reading', 'Membaca', '読'),
  '/reading/:id': comingPage('Passage', 'Bacaan'),
  '/translate': comingPage('Translate', 'Terjemahan'),
  '/translate/:id': comingPage('Translation', 'Terjemahan'),
  '/learn/grammar': comingPage('Grammar SRS', 'Tata bahasa SRS'),
  '/learn/grammar/browse': comingPage('All grammar', 'Semua tata bahasa'),
};
