import { expect, test } from 'vitest';
import { render } from 'vitest-browser-react';

import { DrawCatalogEntry } from '../data/draw-records';
import { CharacterHeader } from './character-header';

const tree = new DrawCatalogEntry({
  char: '木',
  script: 'kanji',
  romaji: null,
  group: null,
  jlptLevel: 'n5',
  strokes: 4,
  meanings: ['tree', 'wood'],
  onYomi: ['ボク'],
  kunYomi: ['き'],
});
const ki = tree.copy({ char: 'き', script: 'kana', romaji: 'ki', onYomi: [], kunYomi: [] });

test.each([
  ['a kanji', tree, 'guided', '木音 ボク訓 きGuided'],
  ['a kanji from memory', tree, 'blind', 'tree, wood音 ボク訓 きBlind'],
  ['a kana', ki, 'recall', 'きkiRecall'],
  ['a kana from memory', ki, 'blind', 'ki HiraganaBlind'],
  ['its twin', ki.copy({ char: 'キ' }), 'blind', 'ki KatakanaBlind'],
] as const)('%s can be told from what is shown', async (_, entry, level, shown) => {
  const { container } = await render(
    <CharacterHeader entry={entry} level={level} mastered={false} />,
  );
  expect(container.textContent).toBe(shown);
});
