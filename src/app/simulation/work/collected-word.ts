/*
 * Collects a word whose id is made from the length of the trace, counts it as made once it is kept
 * or answered Ok, and finds it again by its range of ids.
 */
import { collectWord } from '../../../features/collection/collect-word';
import type { Work } from './work';

const [first, last] = [1000, 10_000]; // those of the dictionary are higher

export const collectedWord: Work = {
  weight: 8,
  async do({ world, window }) {
    if (window.learnerId === null) return;
    // A trace of 7 entries gives 1007; from 9000 entries on, the id would leave the range that
    // `found` looks at.
    const wordId = first + world.trace.length;
    const done = world.begin(collectedWord, window, `${wordId}:jp_to_en`);
    const answer = await collectWord(window.ref, wordId, {
      onKept: () => (done.is = 'made'),
    });
    if (answer.is === 'Ok') done.is = 'made';
  },
  found: ({ studyOf }, learner) =>
    studyOf(learner)
      .rowsOf('wordCards')
      .filter(({ id }) => parseInt(id, 10) >= first && parseInt(id, 10) < last)
      .map(({ id }) => id),
};
