import { expect, test } from 'vitest';

import { openScreen } from '../../app/open-screen';
import { TestLearner } from '../../core/account/test-learner';
import { ocrHistoryLog } from './camera/ocr-history';

test('what was looked up can be opened again until the list is cleared', async () => {
  const learner = await TestLearner.signedIn();
  learner.container.control(ocrHistoryLog).addOcrHistoryEntry('猫が好き');
  const screen = await openScreen(learner, '/ocr');
  await screen.press('猫が好き');
  await screen.see('2 words found');
  await screen.press('猫');
  await screen.see(/Reading ねこ cat/);
  await screen.press('Add to collection');
  await screen.gone('Add to collection');
  await screen.back();
  await screen.press('Clear the list');
  expect(screen.text).not.toContain('猫が好き');
});
