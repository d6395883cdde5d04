import { comingPage } from '../../core/design/components/coming-page';

export const readingRoutes = {
  '/reading': comingPage('Reading', 'Membaca', '読'),
  '/reading/:id': comingPage('Passage', 'Bacaan'),
};
