import { lazyScreen } from '../../core/router/lazy-screen';

export const quizRoutes = {
  '/quiz': lazyScreen(async () => (await import('./quiz-screen')).QuizScreen),
};
