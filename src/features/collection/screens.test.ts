import { expect, test } from 'vitest';

import { openScreen } from '../../app/open-screen';
import { dewi } from '../../core/account/test-device';
import { TestLearner } from '../../core/account/test-learner';

test('a learner finds a word in the collection, and lets it rest and begin anew', async () => {
  const screen = await openScreen(await TestLearner.signedIn(dewi), '/collection');
  await screen.fill('Search collection...', 'mother');
  await screen.gone('father');
  await screen.press('Card actions', { beside: 'お母さん' });
  await screen.press('Pause card');
  await screen.press('Pause card'); // and says so again when asked
  await screen.see(/お母さん .* Paused/);
  await screen.press('Undo');
  await screen.see('お母さん is back in reviews');
  await screen.press('Card actions', { beside: 'お母さん' });
  await screen.press('Pause card');
  await screen.press('Pause card');
  await screen.see(/お母さん .* Paused/);
  await screen.press('Card actions', { beside: 'お母さん' });
  await screen.press('Resume reviews');
  await screen.gone('Paused');
  await screen.press('Card actions', { beside: 'お母さん' });
  await screen.press('Reset progress');
  await screen.press('Reset progress');
  await screen.see(/お母さん \(おかあさん\) mother New N5 \d/); // and is not due: its day's pace decides
  await screen.press('Open お母さん');
  expect(screen.location).toMatch(/^\/dictionary\/\d+$/);
  await screen.back();
  await screen.see('お母さん'); // the search has stayed
  expect(screen.text).not.toContain('father');
});

test('filters narrow and order the list until they are cleared', async () => {
  const screen = await openScreen(await TestLearner.signedIn(dewi), '/collection');
  const stages = () => new Set(screen.text.match(/Learning|Young(?= N5)/g));
  expect(stages()).toEqual(new Set(['Learning', 'Young']));
  await screen.press('Filters');
  await screen.press('Learning');
  await screen.press('Show results');
  expect(stages()).toEqual(new Set(['Learning']));
  await screen.press('Filters, one on');
  await screen.press('Clear all');
  await screen.press('Show results');
  expect(stages()).toEqual(new Set(['Learning', 'Young']));

  await screen.press('Filters');
  await screen.press('Difficult');
  await screen.press('Show results');
  await screen.gone('Young');
  await screen.press('Filters, one on');
  await screen.press('Clear all');
  await screen.press('Mastered');
  await screen.press('Show results');
  await screen.see(/1 Difficult \S+ \S+ Mastered/); // the first card has the seal
});
