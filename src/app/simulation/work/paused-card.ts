/*
 * Collects or pauses one fixed word card, records each step as a choice of which the last must
 * hold, and reads from the learner's study which of the two it is now.
 */
import { collectWord } from '../../../features/collection/collect-word';
import { collectionRepositoryProvider } from '../../../features/collection/collection-repository';
import { beginChoice } from './choice';
import type { Work } from './work';

const wordId = 900; // lower than those of `collectedWord`

/** A card leaves the reviews and comes back. */
export const pausedCard: Work = {
  weight: 8,
  async do(scene) {
    const { world, device, window } = scene;
    const learner = world.learners.find(({ id }) => id === window.learnerId);
    // One device alone makes these choices, so their order is never in question between devices.
    if (!learner || device !== world.devices[0]) return;
    const isThere = pausedCard.found(world, learner).length > 0;
    // A card that is not there can't be paused, so it is collected first.
    const isPause = isThere && world.dice.chance(0.5);
    const made = beginChoice(pausedCard, scene, isPause ? 'paused' : 'reviewed');
    const answer = isPause
      ? await window.ref.read(collectionRepositoryProvider).pauseCard(wordId)
      : await collectWord(window.ref, wordId);
    if (answer.is === 'Ok') made();
  },
  found({ studyOf }, learner) {
    const card = studyOf(learner).find('wordCards', `${wordId}:jp_to_en`)?.data;
    if (!card) return [];
    return [card.suspendedAt ? 'paused' : 'reviewed'];
  },
};
