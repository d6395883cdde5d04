import { Standing } from '../../../../server/course/standing';
import { assessmentControllerProvider } from '../../../features/assessments/assessment-controller';
import type { Done } from '../simulated-world';
import { letRefusedGo } from './refused';
import type { Work } from './work';

/** Open from the start, and without a time limit. */
const exam = 'exam-kana';

/** By the first questions, whose ids are those of one paper. All devices have the same until it is handed in. */
const papers = new Map<string, Done>();

export const paper: Work = {
  weight: 8,
  async do({ world, device, window }) {
    if (window.learnerId === null) return;
    const place = assessmentControllerProvider(exam);
    const leave = window.open(place);
    const page = window.ref.control(place);
    await page.loadAssessment();
    const question = page.state.paper?.questions[0]?.id;
    if (question && page.state.phase === 'answering' && window.learnerId !== null) {
      const done = papers.get(question) ?? world.begin(paper, window, exam);
      papers.set(question, done);
      device.mayEnterTunnel();
      page.setAssessmentAnswer(question, 0);
      await page.finishAssessmentAttempt();
      if (page.state.outcome || page.state.isWaiting) done.is = 'made';
    }
    leave();
  },
  found({ server, studyOf }, learner) {
    const standing = new Standing(server, learner, studyOf(learner));
    return Array.from({ length: standing.attemptsAt(exam)?.attempts ?? 0 }, () => exam);
  },
  /** Two devices may have handed in the same one. */
  letGo: (scene) => letRefusedGo(scene, 'assessment.attempt', () => true),
};
