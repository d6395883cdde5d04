import { comingPage } from '../../core/design/components/coming-page';

export const assessmentsRoutes = {
  '/quiz': comingPage('Quiz', 'Kuis'),
  '/learn/assessment/:id': comingPage('Assessment', 'Ujian'),
};
