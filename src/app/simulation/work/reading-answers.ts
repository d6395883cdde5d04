/*
 * Answers the questions about the first passage, has them graded, and finds the attempts again by
 * the server's count for that passage.
 */
import { passages } from '../../../../server/course/passages';
import { BestScores } from '../../../../server/practice/best-scores';
import { passageControllerProvider } from '../../../features/reading/passage/passage-controller';
import type { Work } from './work';

const id = String(passages[0]?.id);

/** What learners answer to the questions about a text. */
export const readingAnswers: Work = {
  weight: 6,
  async do({ world, device, window }) {
    const place = passageControllerProvider(id);
    const leave = window.open(place);
    await window.sees(place, (state) => state.questions.length > 0);
    const page = window.ref.control(place);
    // A grading under way or a result already shown means that this window has nothing new to hand
    // in.
    if (window.learnerId !== null && !page.state.isGrading && !page.state.comprehension) {
      const done = world.begin(readingAnswers, window, id);
      device.mayEnterTunnel();
      // Others each time: the same ones are one attempt until its result has been seen.
      const times = world.done.filter(({ work }) => work === readingAnswers).length;
      for (const [at, question] of page.state.questions.entries()) {
        // The choices are the digits of `times` in base 3, lowest first: 5 gives 2, 1 and 0 for
        // the first three questions. With two questions the pattern comes round again after 9
        // deeds.
        page.selectComprehensionAnswer(question.id, Math.floor(times / 3 ** at) % 3);
      }
      await page.gradeComprehension();
      if (page.state.comprehension || page.state.isWaiting) done.is = 'made';
    }
    leave();
  },
  found({ server }, learner) {
    const scores = new BestScores(server, learner, 'reading');
    const length = scores.of(`${id} questions`)?.attemptCount ?? 0;
    return Array.from({ length }, () => id);
  },
};
