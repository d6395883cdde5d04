import { beforeAll, expect, test } from 'vitest';

import { dictionary } from '../../../server/content/dictionary';
import { openScreen } from '../../app/open-screen';
import { localeControllerProvider } from '../../core/account/locale';
import { TestLearner } from '../../core/account/test-learner';

let cat: number | undefined;
beforeAll(async () => {
  // Takes real time, while the learner's clock is held.
  cat = (await dictionary()).words.find(({ writing }) => writing === '猫')?.id;
});

test('a sentence with the word is translated into the language of the learner', async () => {
  const learner = await TestLearner.begin();
  const screen = await openScreen(learner, `/dictionary/${cat}`);
  await screen.see('There is a black cat in the street.');
  learner.container.control(localeControllerProvider).setUiLocale('id');
  await screen.see('Ada kucing hitam di jalan.');
  expect(screen.text).not.toContain('black cat');
});

test('a kanji shows only the readings that it has, and can be written from there', async () => {
  const screen = await openScreen(await TestLearner.begin(), '/dictionary/kanji/曜');
  expect(screen.text).toMatch(/18 strokes .*On'yomi ヨウ Radicals 日 Practice writing/);
  await screen.press('Practice writing');
  expect(screen.location).toBe(`/draw/practice?chars=${encodeURIComponent('曜')}`);
});

test('who hears the page learns what a search has found', async () => {
  const screen = await openScreen(await TestLearner.begin(), '/dictionary');
  const field = screen.names('searchbox')[0] ?? '';
  await screen.fill(field, 'taberu');
  await screen.see('1 word found');
  await screen.fill(field, 'qqqq');
  await screen.see('No matching words No matching words'); // once heard, once read
});
