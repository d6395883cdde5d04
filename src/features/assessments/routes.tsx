import { lazyScreen } from '../../core/router/lazy-screen';

export const assessmentsRoutes = {
  '/learn/assessment/:id': lazyScreen(
    async () => (await import('./assessment-screen')).AssessmentScreen,
  ),
};
