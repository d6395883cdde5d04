import { expect, test } from 'vitest';

import { dictionary } from '../content/dictionary';
import { prepareHarderWords } from './harder-words';
import { isRight, questionsFor } from './questions';

test('the words of a match are of its level, each with one right answer among four', async () => {
  await prepareHarderWords();
  const { words } = await dictionary();
  for (const question of questionsFor('vocabShowdown', 'n3')) {
    const { targetWord, choices } = question.shown.en;
    const levels = words.filter(({ writing }) => writing === targetWord).map(({ level }) => level);
    expect(levels).toContain('N3');
    expect(new Set(choices as string[]).size).toBe(4);
    expect([0, 1, 2, 3].filter((choice) => isRight(question, choice))).toHaveLength(1);
  }
});
