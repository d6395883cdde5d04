import { comingPage } from '../../core/design/components/coming-page';

export const discoveryRoutes = {
  '/daily-claim': comingPage('Daily claim', 'Klaim harian'),
  '/discovery': comingPage('Discover', 'Eksplorasi'),
};
