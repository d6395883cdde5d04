import { useLayoutEffect, useMemo, type ReactNode } from 'react';

import type {
  ContrastPreference,
  CopyDensity,
  MotionPreference,
  PaletteScheme,
} from '../models/design';
import {
  colorPresetByName,
  defaultPalette,
  presetOf,
  type CustomPalette,
} from '../models/palettes';
import type { ThemeChoice } from '../models/settings';
import { isDeviceDark } from '../platform/dark-device';
import { performanceProfile } from '../platform/performance-profile';
import { touchedWithin } from '../platform/touched-within';
import { useWatch } from '../state/react';
import { CopyDensityScope } from './density';
import { useMediaQuery } from './media-query';
import { MotionScope, usePrefersReducedMotion } from './motion/motion';
import { colorSystemBars } from './system-bar';
import { ThemeScope, themeStyle } from './theme/theme-scope';
import { buildThemeTokens, type ThemeTokens } from './theme/tokens';

/** What the learner has chosen for the look of the application. */
interface Appearance {
  readonly theme: ThemeChoice;
  readonly colorPreset: string;
  /** Wins over the preset while there is one. */
  readonly customPalette: CustomPalette | null;
  readonly colorScheme: PaletteScheme;
  readonly contrast: ContrastPreference;
  readonly motion: MotionPreference;
  readonly copyDensity: CopyDensity;
}

export function AppTheme({
  appearance,
  children,
}: {
  appearance: Appearance;
  children: ReactNode;
}) {
  const tokens = useAppearanceTokens(appearance);
  return (
    <MotionScope preference={appearance.motion}>
      <CopyDensityScope density={appearance.copyDensity}>
        <DocumentTheme tokens={tokens} />
        <RestingOrnaments />
        <ThemeScope tokens={tokens} className="app">
          {children}
        </ThemeScope>
      </CopyDensityScope>
    </MotionScope>
  );
}

function useAppearanceTokens(appearance: Appearance): ThemeTokens {
  const { theme, colorPreset, customPalette, colorScheme, contrast } = appearance;
  const browserIsDark = useMediaQuery('(prefers-color-scheme: dark)');
  const deviceIsDark = useWatch(isDeviceDark) ?? browserIsDark;
  const deviceWantsContrast = useMediaQuery('(prefers-contrast: more)');
  const isDark = theme === 'system' ? deviceIsDark : theme === 'dark';
  const highContrast = contrast === 'high' || deviceWantsContrast;
  return useMemo(() => {
    const preset = customPalette
      ? presetOf(customPalette)
      : (colorPresetByName(colorPreset) ?? defaultPalette);
    return buildThemeTokens(preset, isDark ? 'dark' : 'light', {
      scheme: colorScheme,
      highContrast,
    });
  }, [customPalette, colorPreset, isDark, colorScheme, highContrast]);
}

/** The document shows where no page reaches: behind transitions, at its edges, in the system's bars. */
function DocumentTheme({ tokens }: { tokens: ThemeTokens }) {
  const isReduced = usePrefersReducedMotion();
  const { backgrounds } = useWatch(performanceProfile);
  useLayoutEffect(() => {
    const { style, dataset } = document.documentElement;
    dataset.motion = isReduced ? 'reduced' : 'full';
    dataset.paper = backgrounds && !tokens.highContrast ? 'grained' : 'plain';
    for (const [name, value] of Object.entries(themeStyle(tokens))) {
      if (name.startsWith('--')) style.setProperty(name, String(value));
      else style.colorScheme = String(value);
    }
    colorSystemBars(tokens);
  }, [tokens, isReduced, backgrounds]);
  return null;
}

/** How long (ms) an ornament goes on after the last touch: the browser draws each of its pictures. */
const patience = 5000;

/** What swells, floats or runs for ever holds still in the style sheets while the document says so. */
function RestingOrnaments() {
  const isTouched = useWatch(touchedWithin(patience));
  useLayoutEffect(() => {
    document.documentElement.toggleAttribute('data-resting', !isTouched);
  }, [isTouched]);
  return null;
}
