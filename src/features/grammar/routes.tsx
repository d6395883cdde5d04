import { comingPage } from '../../core/design/components/coming-page';

export const grammarRoutes = {
  '/learn/grammar': comingPage('Grammar SRS', 'Tata bahasa SRS'),
  '/learn/grammar/browse': comingPage('All grammar', 'Semua tata bahasa'),
};
