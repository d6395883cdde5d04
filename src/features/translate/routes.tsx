import { comingPage } from '../../core/design/components/coming-page';

export const translateRoutes = {
  '/translate': comingPage('Translate', 'Terjemahan'),
  '/translate/:id': comingPage('Translation', 'Terjemahan'),
};
