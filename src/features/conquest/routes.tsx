import { comingPage } from '../../core/design/components/coming-page';

export const conquestRoutes = {
  '/word-practice/conquest': comingPage('Conquest map', 'Peta penaklukan'),
};
