import { Rides, specOf } from '../../../../server/shared/rides';
import { roadOf } from '../../../features/conquest/network/station-graph';
import { gradeChoice } from '../../../features/word-practice/grading';
import {
  wordPracticeControllerProvider,
  type WordPracticeController,
} from '../../../features/word-practice/word-practice-controller';
import { canAnswer, currentQuestion } from '../../../features/word-practice/word-practice-state';
import { letExpiredGo } from './refused';
import type { Work } from './work';

const spec = specOf('N5');
const station = (spec && roadOf(spec)[0]) ?? '';
const place = wordPracticeControllerProvider({ station, level: 'n5' });

/** Words, asked on the way to a station. Each right ride to it counts. */
export const ride: Work = {
  weight: 6,
  async do({ world, device, window }) {
    if (window.learnerId === null) return;
    const leave = window.open(place);
    const page = window.ref.control(place);
    await page.open();
    if (canAnswer(page.state) && window.learnerId !== null) {
      const done = world.begin(ride, window, station);
      device.mayEnterTunnel();
      await answerAll(page);
      if (page.state.result || page.state.isLate) done.is = 'made';
    }
    leave();
  },
  found({ server }, learner) {
    const { clearCount } = new Rides(server, learner).riddenAt(spec?.key ?? '', station);
    return Array.from({ length: clearCount }, () => station);
  },
  letGo: (scene) => letExpiredGo(scene, 'wordPractice.submit', ride),
};

async function answerAll(page: WordPracticeController): Promise<void> {
  for (;;) {
    const question = currentQuestion(page.state);
    if (question?.is !== 'WordChoiceQuestion' || !canAnswer(page.state)) return;
    await page.answerChoice(gradeChoice(question, 0)?.correctIndex ?? 0);
    await page.advance();
  }
}
