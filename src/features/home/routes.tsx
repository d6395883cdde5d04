import { comingPage } from '../../core/design/components/coming-page';
import { HomePage } from './home-page';

export const homeRoutes = {
  '/': HomePage,
  '/practice': comingPage('Practice hub', 'Pusat latihan', '練習'),
};
