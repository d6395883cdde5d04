import { comingPage } from '../../core/design/components/coming-page';

export const wordPracticeRoutes = {
  '/word-practice': comingPage('Words', 'Kosakata'),
};
