/*
 * Turns a palette and a few display choices into the full set of named colours. The choices first
 * select a table of tones, mostly lightness values; the palette then adds hue and chroma, and each
 * pair is converted to sRGB. Status colours keep fixed hues, whatever the palette. The inputs are
 * returned with the colours, so that a page can build a variant from the tokens around it.
 */
import type { ColorMode, ContainerStyle, PaletteScheme } from '../../models/design';
import type { PalettePreset } from '../../models/palettes';
import { OklchColor, oklchToColor, type Color } from './color';
import { contrastTones, toneTables, type ToneTable } from './tone-tables';

interface ThemeInputs {
  readonly preset: PalettePreset;
  readonly mode: ColorMode;
  readonly scheme: PaletteScheme;
  readonly highContrast: boolean;
  readonly containerStyle: ContainerStyle;
}

/** The one vocabulary of colours. What each is for says its name: `accentOn` is text on `accent`. */
export interface ThemeTokens extends ThemeInputs {
  readonly colors: Readonly<Record<ColorName, Color>>;
}

/**
 * Derived from the object that `colorsOf` returns: a colour added there becomes a valid name here,
 * and a custom property in `themeStyle`.
 */
export type ColorName = keyof ReturnType<typeof colorsOf>;

export function buildThemeTokens(
  preset: PalettePreset,
  mode: ColorMode,
  options: Partial<Pick<ThemeInputs, 'containerStyle' | 'highContrast' | 'scheme'>> = {},
): ThemeTokens {
  // Picks out just these three, so a caller may pass whole tokens as options, as `AppPage` does,
  // without old colours slipping into the result.
  const { containerStyle = 'desk', highContrast = false, scheme = 'trio' } = options;
  const inputs = { preset, mode, scheme, highContrast, containerStyle };
  return { ...inputs, colors: colorsOf(inputs) };
}

function colorsOf({ preset, mode, scheme, highContrast, containerStyle }: ThemeInputs) {
  const isDark = mode === 'dark';
  // Later spreads win: high contrast overrides the tones of the container style, and two colours
  // override the neutral chroma of both.
  const tones: ToneTable = {
    ...toneTables[containerStyle][mode],
    ...(highContrast ? contrastTones[mode] : {}),
    ...(scheme === 'duo' ? { neutralChroma: 0.06 } : {}),
  };
  const { base, accent } = preset;
  const spark = scheme === 'duo' ? accent : preset.spark;
  // Here and in the helpers below, `share` is a part of the palette's own chroma, so a muted
  // palette gets muted surfaces too. A share of 0 gives a pure grey, whatever the hue.
  const neutral = (lightness: number, share: number) =>
    color(lightness, base.chroma * share, base.hue);
  // Two shares multiply: in two colours, `sunken` takes 0.06 × 1.4 = 0.084 of the base chroma.
  const surface = (lightness: number, share = 1) => neutral(lightness, tones.neutralChroma * share);
  const ink = (lightness: number) => neutral(lightness, tones.inkChroma);
  const line = (lightness: number) => neutral(lightness, tones.lineChroma);
  const accented = (lightness: number, share: number) =>
    color(lightness, accent.chroma * share, accent.hue);
  const sparkling = (lightness: number, share: number) =>
    color(lightness, spark.chroma * share, spark.hue);
  // Takes a chroma, not a share, as status colours do not depend on the palette. In dark mode
  // 0.045 becomes 0.054.
  const soft = (lightness: number, chroma: number, hue: number) =>
    color(lightness, isDark ? chroma * 1.2 : chroma, hue);
  const onSoft = (hue: number) => color(isDark ? 0.84 : 0.42, 0.14, hue);
  // Black in dark mode; in light mode a dark tint of the base hue.
  const shadow = (opacity: number) =>
    isDark ? color(0, 0, 0, opacity) : color(0.35, 0.03, base.hue, opacity);

  return {
    canvas: surface(tones.canvas),
    raised: surface(tones.raised, 0.7),
    floating: surface(tones.floating, 0.7),
    sunken: surface(tones.sunken, 1.4),
    inverse: neutral(tones.inverse, 0.6),
    ink: ink(tones.ink),
    inkMuted: ink(tones.inkMuted),
    inkFaint: ink(tones.inkFaint),
    inverseOn: ink(tones.inverseOn),
    lineFaint: line(tones.lineFaint),
    line: line(tones.line),
    lineStrong: line(tones.lineStrong),

    base: neutral(tones.base, 1),
    baseOn: neutral(tones.baseOn, 0),
    baseSoft: neutral(tones.baseSoft, tones.softChroma),
    baseOnSoft: neutral(tones.baseOnSoft, 0.8),
    baseLine: neutral(tones.baseLine, 0.9),

    accent: accented(tones.accent, 1),
    accentOn: accented(tones.accentOn, 0),
    accentSoft: accented(tones.accentSoft, tones.softChroma),
    accentOnSoft: accented(tones.accentOnSoft, 0.8),
    accentLine: accented(tones.accentLine, 0.85),
    accentVivid: accented(tones.accent, 1.05),

    spark: sparkling(tones.spark, 1),
    sparkOn: sparkling(tones.sparkOn, 0.5),
    sparkSoft: sparkling(tones.sparkSoft, tones.softChroma),
    sparkOnSoft: sparkling(tones.sparkOnSoft, 0.8),
    sparkGlow: color(tones.spark, spark.chroma, spark.hue, 0.45),

    ok: statusColor(hues.ok, 0.61),
    warn: statusColor(hues.warn, 0.78),
    danger: statusColor(hues.danger, 0.56),
    info: statusColor(hues.info, 0.55),
    okOn: color(1, 0, hues.ok),
    warnOn: color(0.24, 0.05, hues.warn),
    dangerOn: color(1, 0, hues.danger),
    infoOn: color(1, 0, hues.info),
    okSoft: soft(tones.okSoft, 0.045, hues.ok),
    warnSoft: soft(tones.warnSoft, 0.05, hues.warn),
    dangerSoft: soft(tones.dangerSoft, 0.045, hues.danger),
    infoSoft: soft(tones.infoSoft, 0.04, hues.info),
    okOnSoft: onSoft(hues.ok),
    warnOnSoft: onSoft(hues.warn),
    dangerOnSoft: onSoft(hues.danger),
    infoOnSoft: onSoft(hues.info),

    shadowKey: shadow(isDark ? 0.44 : 0.07),
    shadowAmbient: shadow(isDark ? 0.3 : 0.05),
  };
}

/** Right is green and wrong is red in every palette. */
const hues = { ok: 143, warn: 84, danger: 27, info: 230 };

/**
 * One chroma for all four, so they differ in hue and lightness alone.
 */
const statusOklch = (hue: number, lightness: number): OklchColor =>
  new OklchColor({ lightness, chroma: 0.16, hue });
const statusColor = (hue: number, lightness: number) => oklchToColor(statusOklch(hue, lightness));

/**
 * A constant, like `hues` and `statusColor`, so it is not set until the module has run this far:
 * building tokens further up at module level would throw.
 */
const color = (lightness: number, chroma: number, hue: number, opacity = 1) =>
  oklchToColor(new OklchColor({ lightness, chroma, hue }), opacity);
