import './base.css';
import { expect, test } from 'vitest';
import { render } from 'vitest-browser-react';
import { page } from 'vitest/browser';

import type { ContrastPreference } from '../models/design';
import { deviceClass } from '../platform/device-class';
import { Container } from '../state/container';
import { override } from '../state/provider';
import { ProviderScope } from '../state/react';
import { AppTheme } from './app-theme';
import { SurfaceCard } from './components/card';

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
  const grain = getComputedStyle(page.getByText('約束').element(), '::before');
  expect(grain.content !== 'none').toBe(isPaper);
});
