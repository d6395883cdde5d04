import { expect, test } from 'vitest';

import { openScreen } from '../../app/open-screen';
import { dewi } from '../../core/account/test-device';
import { TestLearner } from '../../core/account/test-learner';

const ways = /^(Review due|Learn new|Free practice)/;

test('what the learner has picked comes before what is new', async () => {
  const screen = await openScreen(await TestLearner.signedIn(dewi), '/draw');
  const first = () => screen.names('button').find((name) => ways.test(name));
  expect(first()).toMatch(/^Learn new/);
  await screen.press('き');
  expect(first()).toBe('Free practice. 1 selected, tap to start');
  await screen.press('き');
  expect(first()).toMatch(/^Learn new/);
  await screen.press('ぎ');
  await screen.press(/^Free practice/);
  expect(screen.location).toBe(`/draw/practice?chars=${encodeURIComponent('ぎ')}&intent=custom`);
});

test('each script has its characters, and kanji have them by level', async () => {
  const screen = await openScreen(await TestLearner.signedIn(dewi), '/draw');
  await screen.press('Katakana');
  await screen.press('キ');
  await screen.see('1 selected');
  expect(screen.names('button')).not.toContain('き');
  await screen.press('Kanji');
  await screen.press('日');
  await screen.press('N4');
  await screen.press('犬');
  await screen.see('3 selected');
  expect(screen.names('button')).not.toContain('日');
});
