/*
 * Checks in a real browser two effects of AppTheme that depend on the style sheets, which is why
 * base.css is loaded. One is the paper grain of cards, which gives way to high contrast and to
 * weak devices. The other is that endless animations rest when nobody touches the page. The device
 * class and the clock are overridden through the container.
 */
import './base.css';
import { expect, test } from 'vitest';
import { render } from 'vitest-browser-react';
import { page } from 'vitest/browser';

import type { ContrastPreference } from '../models/design';
import { clockProvider } from '../platform/clock';
import { deviceClass } from '../platform/device-class';
import { HeldClock } from '../platform/held-clock';
import { Container } from '../state/container';
import { override } from '../state/provider';
import { ProviderScope } from '../state/react';
import { AppTheme } from './app-theme';
import { SurfaceCard } from './components/card';
import { PathRailPainter } from './painters/path-rail-painter';

const appearance = {
  theme: 'light',
  colorPreset: 'wakatake',
  customPalette: null,
  colorScheme: 'trio',
  motion: 'system',
  copyDensity: 'standard',
} as const;

test.each<readonly [ContrastPreference, 'low' | 'standard', boolean]>([
  ['system', 'standard', true],
  ['high', 'standard', false],
  ['system', 'low', false],
])('with %s contrast on a %s device, cards are of paper: %s', async (contrast, device, isPaper) => {
  await render(
    <ProviderScope container={new Container([override(deviceClass, () => device)])}>
      <AppTheme appearance={{ ...appearance, contrast }}>
        <SurfaceCard>約束</SurfaceCard>
      </AppTheme>
    </ProviderScope>,
  );
  // The grain is drawn by a pseudo-element, which has no node of its own to query. Its computed
  // content is "none" when the style sheet does not create it.
  const grain = getComputedStyle(page.getByText('約束').element(), '::before');
  expect(grain.content !== 'none').toBe(isPaper);
});

test('ornaments hold still while nobody touches anything', async () => {
  const clock = new HeldClock();
  await render(
    <ProviderScope container={new Container([override(clockProvider, () => clock)])}>
      <AppTheme appearance={{ ...appearance, contrast: 'system' }}>
        <PathRailPainter index={0} nodeCenterY={19} above={null} below="flowing" />
      </AppTheme>
    </ProviderScope>,
  );
  // Asks the browser itself, so paused animations do not count as moving.
  const moving = () => document.getAnimations().filter(({ playState }) => playState === 'running');
  await expect.poll(moving).not.toHaveLength(0);
  // Twice the 5000 that ornaments go on for after a touch, so the rest must have begun.
  await clock.pass(10_000);
  await expect.poll(moving).toHaveLength(0);
  // A touch anywhere wakes them: the event goes to the window, not to the ornament.
  dispatchEvent(new Event('pointerdown'));
  await expect.poll(moving).not.toHaveLength(0);
});
