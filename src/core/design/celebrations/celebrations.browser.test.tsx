import '../base.css';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { render } from 'vitest-browser-react';
import { page } from 'vitest/browser';

import { clockProvider } from '../../platform/clock';
import { HeldClock } from '../../platform/held-clock';
import { Presence } from '../../router/context';
import { layersProvider } from '../../router/layers';
import { Container } from '../../state/container';
import { override } from '../../state/provider';
import { ProviderScope } from '../../state/react';
import { both } from '../../text/language';
import { MotionScope } from '../motion/motion';
import { ConfettiBurst } from './confetti-burst';
import { spectacleProvider } from './spectacle-controller';
import { SpectacleOverlay } from './spectacle-overlay';

let clock: HeldClock;
let scope: Container;
beforeEach(() => {
  clock = new HeldClock();
  scope = new Container([override(clockProvider, () => clock)]);
});
afterEach(() => delete document.documentElement.dataset.motion);

async function celebrate(motion: 'full' | 'reduced') {
  document.documentElement.dataset.motion = motion; // as the application's theme does
  await render(
    <ProviderScope container={scope}>
      <MotionScope preference={motion}>
        <SpectacleOverlay particleLimit={36} />
      </MotionScope>
    </ProviderScope>,
  );
  scope
    .control(spectacleProvider)
    .showSpectacle({ kind: 'levelUp', title: both('Level up', 'Naik level') });
  await expect.element(page.getByText('Level up')).toBeVisible();
}

test.each([
  ['full', 2900],
  ['reduced', 2200],
] as const)('with %s motion a celebration stays for %d ms', async (motion, stay) => {
  await celebrate(motion);
  await clock.pass(stay - 1);
  expect(scope.read(spectacleProvider).leaving).toBe(false);
  await clock.pass(1);
  await expect.element(page.getByText('Level up')).not.toBeInTheDocument();
});

test.each([
  ['a tap', () => page.getByRole('button', { name: 'Close' }).click()],
  ['a back press', async () => void scope.read(layersProvider).back()],
])('%s ends it at once', async (_, end) => {
  await celebrate('full');
  await end();
  await expect.element(page.getByText('Level up')).not.toBeInTheDocument();
});

test('it is gone also where the browser does not tell that it has faded away', async () => {
  const silence = (event: Event) => event.stopImmediatePropagation();
  window.addEventListener('animationend', silence, { capture: true });
  await celebrate('reduced');
  await page.getByRole('button', { name: 'Close' }).click();
  await expect.element(page.getByText('Level up')).not.toBeInTheDocument();
  window.removeEventListener('animationend', silence, { capture: true });
});

test('confetti lies still where motion is reduced, and lets presses through', async () => {
  let presses = 0;
  await render(
    <MotionScope preference="reduced">
      <div style={{ position: 'relative', width: 200, height: 200 }}>
        <button type="button" onClick={() => presses++}>
          Go on
        </button>
        <ConfettiBurst count={24} active />
      </div>
    </MotionScope>,
  );
  await page.getByRole('button', { name: 'Go on' }).click();
  expect(presses).toBe(1);
  const canvas = document.querySelector('canvas');
  const dots = canvas?.getContext('2d')?.getImageData(0, 0, canvas.width, canvas.height).data;
  expect(dots?.some((value) => value > 0)).toBe(true);
});

test('confetti waits while another page covers its own, and then falls on', async () => {
  const pageOf = (shown: boolean) => (
    <MotionScope preference="full">
      <Presence value={{ id: 1, shown }}>
        <div style={{ position: 'relative', width: 200, height: 200 }}>
          <ConfettiBurst count={24} active />
        </div>
      </Presence>
    </MotionScope>
  );
  const picture = () => document.querySelector('canvas')?.toDataURL();
  const later = () => new Promise((done) => setTimeout(done, 200));
  const screen = await render(pageOf(true));
  await later();
  await screen.rerender(pageOf(false));
  const covered = picture();
  await later();
  expect(picture()).toBe(covered);
  await screen.rerender(pageOf(true));
  await expect.poll(picture).not.toBe(covered);
});
