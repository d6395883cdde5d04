/*
 * Checks the colour conversion against known hex values, then the tokens built from it: which
 * colours an option changes, and whether text stands out from its ground. The contrast is computed
 * here from the colour parts, independently of the code under test.
 */
import { expect, test } from 'vitest';

import {
  colorPresetByName,
  CustomPalette,
  defaultPalette,
  palettePresets,
  presetOf,
} from '../../models/palettes';
import { cssColor, OklchColor, oklchToColor } from './color';
import { buildThemeTokens, type ColorName } from './tokens';

test.each([
  [0.95, 0.0022, 132, '#eeefed'],
  [0.5, 0.085, 172, '#20735e'],
  [0.68, 0.14, 52, '#db7c3d'],
  [0.61, 0.16, 143, '#3d9a3b'],
  [0.55, 0.16, 230, '#007fbc'], // outside of sRGB: red is cut off, green and blue stay
  [1, 0, 77, '#ffffff'],
  [0, 0, 0, '#000000'],
])('oklch(%d %d %d) is %s', (lightness, chroma, hue, hex) => {
  expect(cssColor(oklchToColor(new OklchColor({ lightness, chroma, hue })))).toBe(hex);
});

const light = buildThemeTokens(defaultPalette, 'light');
/**
 * Compared as CSS strings, so a difference too small to change a rounded part does not count.
 */
const changed = (other: typeof light) =>
  (Object.keys(light.colors) as ColorName[]).filter(
    (name) => cssColor(light.colors[name]) !== cssColor(other.colors[name]),
  );

test('high contrast changes text, links, lines and hollows, and nothing else', () => {
  // `accentVivid` changes along with `accent` because both take their lightness from the same
  // tone.
  const contrast = buildThemeTokens(defaultPalette, 'light', { highContrast: true });
  expect(changed(contrast).sort()).toEqual([
    'accent',
    'accentVivid',
    'ink',
    'inkFaint',
    'inkMuted',
    'line',
    'lineFaint',
    'lineStrong',
    'sunken',
  ]);
});

test('in two colours the rewards take the accent', () => {
  const { colors } = buildThemeTokens(defaultPalette, 'light', { scheme: 'duo' });
  const { hue, chroma } = defaultPalette.accent;
  // Hue and chroma come from the accent, but the lightness remains that of the spark tone, 0.68.
  expect(colors.spark).toEqual(oklchToColor(new OklchColor({ lightness: 0.68, chroma, hue })));
});

test('palettes by name and of the learner', () => {
  expect(colorPresetByName('ai')).toBe(defaultPalette);
  expect(colorPresetByName('custom')).toBeNull();
  const own = new CustomPalette({ baseHue: 10, accentHue: 20, sparkHue: 30, intensity: 1 });
  expect(`${own}`).toBe('CustomPalette(10-20-30-1.0)');
  // The hue is passed on as given, and intensity 1 gives the accent a chroma of 0.13.
  expect(presetOf(own).accent).toEqual({ hue: 20, chroma: 0.13 });
});

test.each(['light', 'dark'] as const)('text can be read in every palette, %s', (mode) => {
  const pairs: readonly (readonly [ColorName, ColorName])[] = [
    ['ink', 'canvas'],
    ['inkMuted', 'raised'],
    ['inkMuted', 'accentSoft'],
    ['accent', 'sunken'],
    ['accentOn', 'accent'],
    ['accentOnSoft', 'accentSoft'],
    ['dangerOnSoft', 'dangerSoft'],
  ];
  // A palette of the learner's own joins the presets, since its hues are free and no preset stands
  // for them.
  const own = new CustomPalette({ baseHue: 60, accentHue: 110, sparkHue: 200, intensity: 1 });
  for (const preset of [...palettePresets.values(), presetOf(own)]) {
    for (const highContrast of [false, true]) {
      const { colors } = buildThemeTokens(preset, mode, { highContrast });
      for (const [text, ground] of pairs) {
        const name = `${preset.id} ${text}, high contrast: ${highContrast}`;
        // The name tells which preset, text colour and contrast setting failed, as one test runs
        // through all of them. A ratio of exactly 4.5 fails too.
        expect(contrast(colors[text], colors[ground]), name).toBeGreaterThan(4.5);
      }
    }
  }
});

type Rgb = { readonly red: number; readonly green: number; readonly blue: number };
function contrast(a: Rgb, b: Rgb): number {
  // Sorted by number, so the order of the two colours does not matter and the ratio is at least 1.
  // Black and white give 1.05 / 0.05 = 21.
  const [dark = 0, bright = 0] = [luminance(a), luminance(b)].sort((one, other) => one - other);
  return (bright + 0.05) / (dark + 0.05);
}
function luminance({ red, green, blue }: Rgb): number {
  // Undoes the sRGB encoding, because luminance is a weighted sum of linear light. The weights add
  // up to 1, so white has luminance 1.
  const linear = (part: number) =>
    part <= 0.04045 ? part / 12.92 : ((part + 0.055) / 1.055) ** 2.4;
  return 0.2126 * linear(red) + 0.7152 * linear(green) + 0.0722 * linear(blue);
}
