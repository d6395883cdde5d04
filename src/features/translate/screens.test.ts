import { expect, test } from 'vitest';

import { openScreen } from '../../app/open-screen';
import { dewi } from '../../core/account/test-device';
import { TestLearner } from '../../core/account/test-learner';

const translation = 'Your Japanese translation';

test('a second attempt is compared with the first, and the shelf keeps the better one', async () => {
  const learner = await TestLearner.signedIn(dewi);
  const screen = await openScreen(learner, '/translate');
  await screen.press(/^Nice to meet you/);
  await screen.fill(translation, '私はサリです。');
  await screen.press('Check');
  await screen.see(/Fewer than half correct New best Best 31% 1 attempt /);
  expect(screen.text).not.toContain('previous attempt');
  await screen.press('Write it again');
  expect(screen.value(translation)).toBe('私はサリです。');
  await screen.fill(
    translation,
    '私はインドネシア人です。名前はサリです。これは私の傘ではありません。友達の傘です。',
  );
  await screen.press('Check');
  await screen.see(
    /Almost all correct New best Best 100% 2 attempts .* Phonetic match 100% .* Up 69 points/,
  );
  await screen.press('Try again');
  await screen.fill(translation, '私はサリです。');
  await screen.press('Check');
  await screen.see(/Best 100% 3 attempts .* Down 69 points/);
  expect(screen.text).not.toContain('New best');
  await screen.back();
  await screen.see(
    /Nice to meet you Mastered .* Best 100% 3 attempts Where is it\? N5 .* Not attempted/,
  );
});

test('the reference is shown once the learner has agreed to its price', async () => {
  const screen = await openScreen(await TestLearner.signedIn(dewi), '/translate/nice-to-meet-you');
  await screen.fill(translation, '私');
  await screen.press('Check');
  await screen.press('Reveal reference');
  await screen.press('Cancel');
  expect(screen.text).not.toContain('インドネシア人');
  await screen.press('Reveal reference');
  await screen.press('Reveal anyway');
  await screen.see('インドネシア人');
  expect(screen.names('button')).not.toContain('Reveal reference');
});
