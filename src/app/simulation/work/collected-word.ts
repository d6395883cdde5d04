import { collectWord } from '../../../features/collection/collect-word';
import type { Work } from './work';

export const collectedWord: Work = {
  weight: 8,
  async do({ world, window }) {
    if (window.learnerId === null) return;
    const wordId = 1000 + world.trace.length;
    const done = world.begin(collectedWord, window, `${wordId}:jp_to_en`);
    const answer = await collectWord(window.ref, wordId, () => (done.is = 'made'));
    if (answer.is === 'Ok') done.is = 'made';
  },
  found: ({ studyOf }, learner) =>
    studyOf(learner)
      .rowsOf('wordCards')
      .filter(({ data }) => data.source === 'collection')
      .map(({ id }) => id),
};
