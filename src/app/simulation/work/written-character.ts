/*
 * Lets a simulated learner draw one random kana through the draw repository and reads back what
 * the server holds of it. Both sides use the character itself as the mark, so the two lists can be
 * compared.
 */
import { WritingStanding } from '../../../../server/practice/writing-standing';
import { newUuid } from '../../../core/records/uuid';
import { kanaTable } from '../../../core/text/kana-table';
import { DrawAttempt } from '../../../features/writing/data/draw-records';
import { drawRepositoryProvider } from '../../../features/writing/data/draw-repository';
import type { Work } from './work';

const characters = kanaTable()
  .filter(({ category }) => category !== 'combo')
  .map(({ kana }) => kana);

export const writtenCharacter: Work = {
  weight: 8,
  async do({ world, window }) {
    if (window.learnerId === null) return;
    const character = world.dice.pick(characters) ?? '';
    const done = world.begin(writtenCharacter, window, character);
    const attempt = new DrawAttempt({ character, mistakes: 0, totalStrokes: 3, duration: 2000 });
    const repository = window.ref.read(drawRepositoryProvider);
    // A kept draw counts as made at once; only one that was not kept waits for the server's Ok.
    const { isKept, answer } = await repository.sendDrawAttempt(attempt, newUuid(), null);
    if (isKept || (await answer).is === 'Ok') done.is = 'made';
  },
  found({ server }, learner) {
    const standing = new WritingStanding(server, learner);
    // One mark for each pass, so a draw counted twice shows: a passCount of 2 for あ gives あ twice.
    return standing.written.flatMap((character) =>
      Array.from({ length: standing.of(character).passCount }, () => character),
    );
  },
};
