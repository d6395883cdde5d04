import { expect, test } from 'vitest';

import { passages } from '../../server/course/passages';
import { sessionProvider } from '../core/account/session';
import { budi, dewi } from '../core/account/test-device';
import { TestLearner } from '../core/account/test-learner';
import { openScreen } from './open-screen';
import type { OpenScreen } from './test-page/screen';

type Steps = (screen: OpenScreen) => Promise<unknown>;

interface Given {
  readonly at: string;
  readonly prepare?: Steps;
  readonly give: Steps;
  /** Where it arrives. */
  readonly path: string;
}

const given: { readonly [what: string]: Given } = {
  'an answer in Discover': {
    at: '/discovery',
    async prepare(screen) {
      await screen.fill(/^e\.g\./, '食べる');
      await screen.press('Search a Japanese word');
      await screen.see('What does this mean?');
    },
    give: (screen) => screen.press(/to eat/),
    path: '/api/discovery/answer',
  },
  'an answer of the daily claim': {
    at: '/daily-claim',
    prepare: (screen) => screen.press("Open today's pack"),
    give: (screen) => screen.press(/^A /),
    path: '/api/daily-claim/answer',
  },
  'the answers about a text': {
    at: `/reading/${passages[0]?.id}`,
    async prepare(screen) {
      const questions = ['What does the writer do?', 'What is Ken learning?', 'Who teaches him?'];
      for (const beside of questions) await screen.press(/^A /, { beside });
    },
    give: (screen) => screen.press('Check answers'),
    path: '/api/reading/passages/',
  },
  'a paper': {
    at: '/learn/assessment/checkpoint-first-hiragana',
    async prepare(screen) {
      for (let question = 1; question < 10; question++) await screen.press('Next');
    },
    give: (screen) => screen.press('Submit answers'),
    path: '/api/learn/assessments/checkpoint-first-hiragana/attempt',
  },
  'a paused card': {
    at: '/collection',
    async give(screen) {
      await screen.press('Card actions', { beside: 'お母さん' });
      await screen.press('Pause card');
      await screen.press('Pause card');
    },
    path: '/api/collection/',
  },
  'an answer to somebody who wants to be a friend': {
    at: '/friends',
    give: (screen) => screen.press('Accept', { beside: 'Bagas Pratama' }),
    path: '/api/friends/request/',
  },
  'a notification thrown away': {
    at: '/notifications',
    async give(screen) {
      await screen.press('Delete notification', { beside: 'New texts to read' });
      await screen.pass(5000);
    },
    path: '/api/notifications/',
  },
};

test.each(Object.entries(given))(
  '%s, given just before the application ended, arrives once and from who gave it',
  async (_, { at, prepare, give, path }) => {
    const learner = await TestLearner.signedIn(dewi);
    const { device } = learner;
    const screen = await openScreen(learner, at);
    await prepare?.(screen);
    device.isOnline = false;
    await give(screen);
    await screen.close();
    await learner.open(); // the application ended, and starts again
    await learner.container.control(sessionProvider).signOut();
    device.isOnline = true;
    await learner.signIn(budi);
    expect(await device.sent(path)).toEqual([]);
    await learner.signIn(dewi);
    await device.clock.pass(1000);
    expect(await device.sent(path)).toHaveLength(1);
  },
);
