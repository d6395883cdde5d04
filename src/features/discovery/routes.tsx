import { comingPage } from '../../core/design/components/coming-page';

export const discoveryRoutes = {
  '/discovery': comingPage('Discover', 'Eksplorasi'),
};
