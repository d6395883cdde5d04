import { comingPage } from '../../core/design/components/coming-page';

export const lookupRoutes = {
  '/ocr': comingPage('Camera lookup', 'Baca lewat kamera'),
};
