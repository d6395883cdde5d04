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

async function lookUp(learner: TestLearner, text: string) {
  learner.container.control(ocrHistoryLog).addOcrHistoryEntry(text);
  const screen = await openScreen(learner, '/ocr');
  await screen.press(text);
  return screen;
}

test('a text in another language has nothing to look up', async () => {
  const screen = await lookUp(await TestLearner.begin(), 'hello there');
  await screen.see(/No Japanese here/);
  expect(screen.text).not.toContain('found');
  await screen.back();
});

test('a text is explained word by word, and on to the dictionary', async () => {
  const learner = await TestLearner.begin();
  learner.goTo('none');
  const text = '昨日、学校へ行きました。';
  const screen = await lookUp(learner, text);
  await screen.see('Breaking text into words needs a connection');
  learner.device.isOnline = true;
  await screen.press('Try again');
  await screen.see(/3 words found .* yesterday/); // it begins with the first that is known
  await screen.press('行き');
  await screen.see(/行く \(いく\) N5 行き Reading いく to go/);
  await screen.press('へ');
  await screen.see(/へ Grammar$/);
  await screen.press('学校');
  await screen.press('Open in the dictionary');
  expect(screen.location).toMatch(/^\/dictionary\/\d+$/);
  await screen.back();
  await screen.press(text);
  await screen.press('Add to collection'); // which a guest has not
  expect(screen.location).toBe('/auth/login');
  await screen.see('Sign in to add words to your collection.');
});
