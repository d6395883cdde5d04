import { comingPage } from '../../core/design/components/coming-page';

export const collectionRoutes = {
  '/collection': comingPage('Collection', 'Koleksi', '集'),
};
