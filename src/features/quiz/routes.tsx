import { comingPage } from '../../core/design/components/coming-page';

export const quizRoutes = {
  '/quiz': comingPage('Quiz', 'Kuis'),
};
