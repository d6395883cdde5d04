import { expect, test } from 'vitest';
import { render } from 'vitest-browser-react';
import { page } from 'vitest/browser';

import { clockProvider } from '../../platform/clock';
import { HeldClock } from '../../platform/held-clock';
import { Container } from '../../state/container';
import { override } from '../../state/provider';
import { ProviderScope } from '../../state/react';
import { CooldownNotice } from './cooldown';

test('a cooldown counts each second, and is over when the phone has slept through it', async () => {
  const clock = new HeldClock();
  const container = new Container([override(clockProvider, () => clock)]);
  const notice = (retryAfter: number) => (
    <ProviderScope container={container}>
      <CooldownNotice retryAfter={retryAfter} />
    </ProviderScope>
  );
  const screen = await render(notice(30_000));
  await expect.element(page.getByText('30 sec')).toBeVisible();
  await clock.pass(2000);
  await expect.element(page.getByText('28 sec')).toBeVisible();
  clock.set(clock.now() + 60_000);
  document.dispatchEvent(new Event('visibilitychange'));
  await expect.element(page.getByText('sec')).not.toBeInTheDocument();
  await screen.rerender(notice(5000));
  await expect.element(page.getByText('5 sec')).toBeVisible();
  await clock.pass(1000);
  await expect.element(page.getByText('4 sec')).toBeVisible();
});
