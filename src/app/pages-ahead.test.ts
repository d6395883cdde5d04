import { expect, test } from 'vitest';

import { dewi } from '../core/account/test-device';
import { TestLearner } from '../core/account/test-learner';
import { preferences } from '../core/preferences/definitions';
import { preferencesProvider } from '../core/preferences/preferences';
import { openScreen } from './open-screen';
import { fetchPagesAhead } from './pages-ahead';

test('what was never opened is there on a weekend without a connection', async () => {
  const learner = await TestLearner.signedIn(dewi);
  await fetchPagesAhead(learner.container);
  learner.goTo('none');
  await learner.open();
  const screen = await openScreen(learner, '/settings/study');
  await screen.see(/Your level N5/);
  await screen.visit('/learn/grammar');
  await screen.see(/3 Due now/);
  await screen.visit('/flashcard/stats');
  await screen.see(/Last 7 days/);
  await screen.visit('/practice');
  await screen.press(/^Write/);
  await screen.see(/あa いi/);
  await screen.visit('/collection');
  await screen.see(/56 Collected .* 姉/);
  for (const [shelf, text, line] of [
    ['/reading', /^友達のケンさん/, '私は留学生です。'],
    ['/translate', /^Nice to meet you/, "I'm Indonesian."],
  ] as const) {
    await screen.visit(shelf);
    await screen.press(text);
    await screen.see(line);
  }
});

test('pages are fetched ahead once a day, and not by a line that costs money', async () => {
  const learner = await TestLearner.signedIn(dewi);
  const { container, device } = learner;
  const asked = async () => (await device.received('/api/')).length;
  const fetched = async () => {
    const before = await asked();
    await fetchPagesAhead(container);
    return (await asked()) > before;
  };
  learner.goTo('cellular');
  expect(await fetched()).toBe(false);
  learner.goTo('wifi');
  container.control(preferencesProvider).applySettingValue(true, preferences.dataSaver);
  expect(await fetched()).toBe(false);
  container.control(preferencesProvider).applySettingValue(false, preferences.dataSaver);
  await device.tellServer('faults', { path: '/api/translate/passages/', status: 503, times: 9 });
  expect(await fetched()).toBe(true);
  await device.server.request('/test', { method: 'DELETE' });
  expect(await fetched()).toBe(true); // what did not come
  expect(await fetched()).toBe(false);
  device.clock.set(device.clock.now() + 86_400_000);
  expect(await fetched()).toBe(true);
});
