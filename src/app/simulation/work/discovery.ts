import type { Deeds } from '../../../../server/study/progress';
import { currentItem } from '../../../core/practice/session-figures';
import { discoveryControllerProvider } from '../../../features/discovery/discovery-controller';
import { canAnswerNow } from '../../../features/discovery/discovery-state';
import { letExpiredGo } from './refused';
import type { Work } from './work';

/** It has one meaning, so that the first answer ends the search. */
const word = '食べる';
const meaning = /to eat|makan/;

/** A word that is looked up, and what the learner takes for its meaning. */
export const discovery: Work = {
  weight: 6,
  async do({ world, device, window }) {
    if (window.learnerId === null) return;
    const leave = window.open(discoveryControllerProvider);
    const page = window.ref.control(discoveryControllerProvider);
    await page.searchWord(word);
    const { choices } = currentItem(page.state.session) ?? {};
    // A right answer would also count as a review.
    const wrong = choices?.find(({ text }) => !meaning.test(text));
    if (wrong && canAnswerNow(page.state) && window.learnerId !== null) {
      const done = world.begin(discovery, window, word);
      device.mayEnterTunnel();
      await page.answerSense(wrong.senseId);
      if (page.state.verdict || page.state.isWaiting) done.is = 'made';
    }
    leave();
  },
  found({ server }, learner) {
    const noDays = () => ({ days: {} });
    const { days } = server.part<{ days: Record<string, Deeds> }>(learner, 'progress', noDays);
    return Object.values(days).flatMap(({ discoverySessionsCompleted }) =>
      Array.from({ length: discoverySessionsCompleted }, () => word),
    );
  },
  letGo: (scene) => letExpiredGo(scene, 'discovery.answer', discovery),
};
