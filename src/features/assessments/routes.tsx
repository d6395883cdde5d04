import { comingPage } from '../../core/design/components/coming-page';

export const assessmentsRoutes = {
  '/learn/assessment/:id': comingPage('Assessment', 'Ujian'),
};
