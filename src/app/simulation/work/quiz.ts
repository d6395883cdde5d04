import { BestScores } from '../../../../server/shared/best-scores';
import { JlptLevel } from '../../../core/models/jlpt-level';
import { ChoiceAnswer } from '../../../features/quiz/data/quiz-results';
import { quizControllerProvider } from '../../../features/quiz/quiz-controller';
import { letExpiredGo } from './refused';
import type { Work } from './work';

const levels = ['N5', 'N4'];

export const quiz: Work = {
  weight: 8,
  async do({ world, device, window }) {
    if (window.learnerId === null) return;
    const leave = window.open(quizControllerProvider);
    const page = window.ref.control(quizControllerProvider);
    await page.loadQuizMeta();
    page.setQuizCount(1);
    page.toggleQuizType('particle');
    await page.startQuiz();
    if (page.state.session.phase === 'running' && window.learnerId !== null) {
      const done = world.begin(quiz, window, JlptLevel.wire[page.state.level]);
      device.mayEnterTunnel();
      void page.answerQuestion(new ChoiceAnswer({ index: 0 }));
      await page.goToNextQuestion();
      if (page.state.result || page.state.isLate) done.is = 'made';
    }
    leave();
  },
  found({ server }, learner) {
    const scores = new BestScores(server, learner, 'quiz');
    return levels.flatMap((level) => {
      const length = scores.of(level)?.attemptCount ?? 0;
      return Array.from({ length }, () => level);
    });
  },
  letGo: (scene) => letExpiredGo(scene, 'quiz.submit', quiz),
};
