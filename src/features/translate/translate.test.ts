import { expect, test } from 'vitest';

import { readTranslationCheck } from './data/translation';
import { scoreDeltaPoints, TranslationEditorState } from './editor/editor-state';

test.each([
  [0.5, 0.62, 12],
  [0.625, 0.5, -13],
  [0.5, 0.5, 0],
  [null, 0.5, null],
])('from %s to %s', (previousScore, score, points) => {
  const check = readTranslationCheck({ score });
  const state = new TranslationEditorState({ lang: 'id', check, previousScore });
  expect(scoreDeltaPoints(state)).toBe(points);
});
