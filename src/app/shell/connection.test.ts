import { beforeEach, expect, test, vi } from 'vitest';

import { seed } from '../../../server/shared/learners';
import { TestLearner } from '../../core/account/test-learner';
import { places } from '../../core/places';
import { systemStatusControllerProvider } from '../../core/system/system-status';
import { openScreen } from '../open-screen';

let learner: TestLearner;
beforeEach(async () => {
  learner = await TestLearner.begin();
  await learner.signIn(seed.email);
});

/** What a page says where something cannot be had without a connection. */
const says = /You're offline|Can't reach Velunkora|needs a connection|Go online/;

/** They are the same for everybody, and all there. */
const isFixed = (place: string) => /^\/(auth|about|legal|roadmap|help|settings\/\w+$)/.test(place);

const patterns = Object.keys(places).filter((place) => !isFixed(place));
const topOf = (place: string) => place.split('/')[1];

test.each([...new Set(patterns.map(topOf))])(
  'what was never loaded of /%s does not pass for nothing, and is there as soon as there is a connection',
  async (top) => {
    for (const pattern of patterns.filter((one) => topOf(one) === top)) {
      const place = pattern.replaceAll(/:\w+/g, 'x');
      learner.goTo('none');
      const screen = await openScreen(learner, place);
      await screen.see(says).catch(() => {}); // nothing on it needs one
      const before = screen.text;
      learner.goTo('wifi');
      await screen.gone(says);
      await screen.pass(1000);
      if (screen.text !== before) expect(before, place).toMatch(says);
    }
  },
);

test('behind the sign-in page of a wifi the connection is named, and nobody has to come back for the page', async () => {
  const server = vi
    .spyOn(learner.device.server, 'fetch')
    .mockImplementation(() => new Response('<!doctype html><title>Free wifi</title>'));
  const pages = [
    '/quiz',
    '/daily-claim',
    '/learn/grammar/browse',
    '/translate/x',
    '/play/challenge',
  ];
  for (const place of pages) {
    const screen = await openScreen(learner, place);
    await screen.see("Couldn't reach Velunkora");
  }
  const screen = await openScreen(learner, '/friends');
  await screen.see("Couldn't reach Velunkora");
  learner.container.subscribe(systemStatusControllerProvider, () => {}); // as the application does
  server.mockRestore();
  await screen.pass(15_000);
  await screen.see('Your friends');
});

test('a page that cannot be read again says why, and tries again when asked to', async () => {
  await (await openScreen(learner, '/friends')).see('Your friends');
  await learner.device.tellServer('faults', { path: '/api/friends', status: 500, times: 9 });
  const screen = await openScreen(learner, '/friends');
  await screen.see('Something went wrong. This is what last loaded.');
  expect(screen.text).toContain('Your friends');
  await learner.device.server.request('/test', { method: 'DELETE' });
  await screen.press('Try again');
  await screen.gone('Something went wrong');
});
