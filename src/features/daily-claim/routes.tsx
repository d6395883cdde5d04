import { comingPage } from '../../core/design/components/coming-page';

export const dailyClaimRoutes = {
  '/daily-claim': comingPage('Daily claim', 'Klaim harian'),
};
