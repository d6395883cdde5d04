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
