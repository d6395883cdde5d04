import { comingPage } from '../../core/design/components/coming-page';

export const homeRoutes = {
  '/': comingPage('Home', 'Beranda'),
  '/practice': comingPage('Practice hub', 'Pusat latihan', '練習'),
};
