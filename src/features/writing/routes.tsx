import { comingPage } from '../../core/design/components/coming-page';

export const writingRoutes = {
  '/draw': comingPage('Write', 'Menulis'),
  '/draw/practice': comingPage('Writing practice', 'Latihan menulis'),
};
