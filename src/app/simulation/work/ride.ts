/*
 * Rides to the first station of the N5 road and finds the rides again in the server's count of
 * clears for it. `practise` serves drills as well: it files the deed under the id of its session,
 * then answers until nothing is left to answer. When a submission is refused, `letGo` reads the
 * session id from its payload and so gets back to the very deed.
 */
import { Rides, specOf } from '../../../../server/practice/conquest-rides';
import { readPayload } from '../../../core/data/sync/push-protocol';
import { roadOf } from '../../../features/conquest/network/station-graph';
import { gradeChoice } from '../../../features/word-practice/grading';
import {
  wordPracticeControllerProvider,
  type WordPracticeController,
} from '../../../features/word-practice/word-practice-controller';
import { canAnswer, currentQuestion } from '../../../features/word-practice/word-practice-state';
import type { SimulatedDevice } from '../simulated-device';
import type { Done } from '../simulated-world';
import { letRefusedGo, mayBeLate } from './refused';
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
      await practise(page, device, world.begin(ride, window, station));
    }
    leave();
  },
  found({ server }, learner) {
    const { clearCount } = new Rides(server, learner).riddenAt(spec?.key ?? '', station);
    return Array.from({ length: clearCount }, () => station);
  },
  /** Also for practice without a ride. */
  letGo: (scene) =>
    letRefusedGo(scene, 'wordPractice.submit', (entry) => {
      // An entry whose session is not in the map can't be tied to a deed, so it is not let go.
      const done = sessions.get(String(readPayload(entry)?.sessionId));
      if (!done || !mayBeLate(scene, entry)) return false;
      done.is = 'unsure';
      return true;
    }),
};

/**
 * It holds the deeds themselves, not their marks, so a change made through it is seen wherever the
 * same deed is held.
 */
const sessions = new Map<string, Done>();

/** Answers all that is asked, and all of it right. */
export async function practise(
  page: WordPracticeController,
  device: SimulatedDevice,
  done: Done,
): Promise<void> {
  // Filed before the first answer, because a submission that is refused later can be traced only
  // through this entry.
  sessions.set(page.state.sessionId ?? '', done);
  device.mayEnterTunnel();
  await answerAll(page);
  if (page.state.result || page.state.isLate) done.is = 'made';
}

async function answerAll(page: WordPracticeController): Promise<void> {
  // The state is read anew in each turn, as `advance` moves it on; the loop ends at the first
  // state that has no word choice to answer.
  for (;;) {
    const question = currentQuestion(page.state);
    if (question?.is !== 'WordChoiceQuestion' || !canAnswer(page.state)) return;
    // Choice 0 is graded just to learn the right index: if that is 2, then 2 is what gets
    // answered.
    await page.answerChoice(gradeChoice(question, 0)?.correctIndex ?? 0);
    await page.advance();
  }
}
