/*
 * Plays several windows within one page: each portal stands for a window, and the line name they
 * share lets them hear one another.
 */
import { expect, test, vi } from 'vitest';

import { BrowserAuthPortal } from './auth-portal';
import { openWindowLine } from './windows';

const link = 'http://localhost/app/auth/callback?code=x';
const portal = (launchLink: string | null) =>
  new BrowserAuthPortal(launchLink, openWindowLine('test-links'));

test('the window that waits for a sign-in gets its link, and the new one closes', async () => {
  const close = vi.spyOn(window, 'close').mockReturnValue();
  vi.spyOn(window, 'open').mockReturnValue({} as Window);
  const [waiting, idle] = [portal(null), portal(null)];
  const heard: string[] = [];
  waiting.listen((one) => heard.push(`waiting ${one}`));
  idle.listen((one) => heard.push(`idle ${one}`));
  expect(await waiting.openInBrowser('http://localhost/auth/google')).toBe(true);
  // This third portal offers its link over the line; idle never called openInBrowser, so it lets
  // the link pass.
  expect(await portal(link).initialLink()).toBeNull();
  expect([heard, close.mock.calls.length]).toEqual([[`waiting ${link}`], 1]);
  vi.restoreAllMocks();
});

test('a link that nobody waits for is for the window that it has opened', async () => {
  const opened = portal(link);
  // Nobody answers, so the first call gives the link after 500 ms; reading it has cleared it for
  // the second.
  expect([await opened.initialLink(), await opened.initialLink()]).toEqual([link, null]);
});
