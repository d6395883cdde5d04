import { expect, test } from 'vitest';

import { openScreen } from '../../app/open-screen';
import { localeControllerProvider } from '../../core/account/locale';
import { dewi } from '../../core/account/test-device';
import { TestLearner } from '../../core/account/test-learner';
import { grammarBrowseController } from './grammar-browse-controller';

test('another level has other points, which go into the reviews and out of them', async () => {
  const learner = await TestLearner.signedIn(dewi);
  const screen = await openScreen(learner, '/learn/grammar/browse');
  await screen.see('to be (polite)');
  await screen.press('N4');
  expect(screen.text).not.toContain('to be (polite)');
  await screen.press('Add, ので');
  await screen.press('Added, ので');
  await screen.press('Add, ので');
  expect((await learner.device.sent('/api/grammar/')).length).toBe(3);
});

test('who is far down the list stays there when a tunnel ends', async () => {
  const learner = await TestLearner.signedIn(dewi);
  const screen = await openScreen(learner, '/learn/grammar/browse');
  await screen.see('50 of 65');
  await learner.container.control(grammarBrowseController).loadMore();
  await screen.see('65 of 65');
  learner.goTo('none');
  await screen.press('Add, よ');
  learner.goTo('wifi');
  await expect.poll(() => learner.device.sent('/api/grammar/')).toHaveLength(1);
  await learner.settle();
  expect(screen.text).toContain('65 of 65');
});

test('a point is explained where it stands, in the language of the learner', async () => {
  const learner = await TestLearner.signedIn(dewi);
  const screen = await openScreen(learner, '/learn/grammar/browse');
  const example = "This is my mother's umbrella.";
  expect(screen.text).not.toContain(example);
  await screen.press(/^です/);
  await screen.see(/です N5 .* to be \(polite\) Added, です Pattern noun \+ です Examples /);
  await screen.see(example);
  learner.container.control(localeControllerProvider).setUiLocale('id');
  await screen.see(/adalah \(sopan\) Ditambahkan, です Pola .* Ini payung ibu saya\./);
  learner.container.control(localeControllerProvider).setUiLocale('en');
  await screen.see(example);
  await screen.press(/^です/);
  await screen.gone(example);
});

test('who has no points picks some, and reviews them from their own page', async () => {
  const screen = await openScreen(await TestLearner.signedIn(), '/learn/grammar');
  await screen.see('Your grammar deck is empty');
  await screen.press('Browse points');
  await screen.press(/^Add, です/);
  await screen.press('Back');
  await screen.press("Start today's new points");
  expect(screen.location).toBe('/flashcard?deck=grammar');
});

test.each([
  [{ due: 1, newRemaining: 1 }, 'Review 1 point'],
  [{ due: 2 }, 'Review 2 points'],
  [{}, null],
])('with %j the reviews begin by "%s"', async (figures, name) => {
  const learner = await TestLearner.signedIn();
  const body = { ok: true, data: { total: 3, ...figures } };
  const path = '/api/grammar/summary';
  await learner.device.tellServer('faults', { path, status: 200, times: 9, body });
  const screen = await openScreen(learner, '/learn/grammar');
  if (name) {
    expect(screen.text).not.toContain('Nothing is due');
    await screen.press(name);
    expect(screen.location).toBe('/flashcard?deck=grammar');
  } else {
    await screen.see('Nothing is due right now.');
    expect(screen.find('button', "Start today's new points")).toHaveProperty('disabled', true);
  }
});
