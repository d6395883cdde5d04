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
