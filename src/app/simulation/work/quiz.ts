/*
 * Runs a quiz with one particle question and finds it again in the server's count of attempts.
 * Every deed has the same mark, so attempts can be counted but not told apart. For that reason
 * `letGo` may turn whichever made deed of the learner comes first to 'unsure'.
 */
import { BestScores } from '../../../../server/practice/best-scores';
import { ChoiceAnswer } from '../../../features/quiz/data/quiz-results';
import { quizControllerProvider } from '../../../features/quiz/quiz-controller';
import { letExpiredGo } from './refused';
import type { Work } from './work';

/** It opens at the level that the learner has come to. */
const levels = ['N5', 'N4'];
const quizOfAny = 'quiz';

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
      const done = world.begin(quiz, window, quizOfAny);
      device.mayEnterTunnel();
      // The answer is not awaited, so the step to the next question may begin while it is still
      // under way.
      void page.answerQuestion(new ChoiceAnswer({ index: 0 }));
      await page.goToNextQuestion();
      if (page.state.result || page.state.isLate) done.is = 'made';
    }
    leave();
  },
  found({ server }, learner) {
    const scores = new BestScores(server, learner, 'quiz');
    // Two attempts at N5 and one at N4 give the mark three times; a level without scores adds 0.
    const counts = levels.map((level) => scores.of(level)?.attemptCount ?? 0);
    const length = counts.reduce((sum, count) => sum + count);
    return Array.from({ length }, () => quizOfAny);
  },
  letGo: (scene) => letExpiredGo(scene, 'quiz.submit', quiz),
};
