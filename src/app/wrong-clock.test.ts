import { expect, onTestFinished, test, vi } from 'vitest';

import { apiClientProvider } from '../core/account/api';
import { dewi } from '../core/account/test-device';
import { TestLearner } from '../core/account/test-learner';
import { openScreen } from './open-screen';

const month = 30 * 86_400_000;
const minute = 60_000;

test.each(['/', '/collection', '/daily-claim', '/flashcard/stats', '/friends', '/notifications'])(
  '%s tells the same times on a device whose clock is wrong',
  async (path) => {
    vi.useFakeTimers({ toFake: ['Date'] });
    onTestFinished(() => void vi.useRealTimers());
    const learner = await TestLearner.signedIn(dewi);
    const { clock } = learner.device;
    // The past was made a moment ago, and times are told to the minute: no text is about to change.
    const now = Math.ceil(Date.now() / minute) * minute + 1.5 * minute;
    vi.setSystemTime(now); // else the server's clock would go on between two looks
    const shownWith = async (error: number) => {
      clock.set(now + error);
      learner.container.read(apiClientProvider).skew.offset = -error;
      const screen = await openScreen(learner, path);
      await screen.pass(1000);
      return screen.text;
    };
    const right = await shownWith(0);
    expect(await shownWith(month)).toBe(right);
    expect(await shownWith(-month)).toBe(right);
  },
);
