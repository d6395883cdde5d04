import { int, real, realText } from '../records/kinds';
import { record } from '../records/record';

/** Whitish or dark grey, button green, reward orange: a palette is three tones, the rest is derived. */
interface PaletteTone {
  readonly hue: number;
  readonly chroma: number;
}

export interface PalettePreset {
  readonly id: string;
  readonly title: string;
  readonly nativeTitle: string;
  /** A part of the application that has this palette for itself. */
  readonly section?: 'conquest' | 'play';
  readonly base: PaletteTone;
  readonly accent: PaletteTone;
  readonly spark: PaletteTone;
}

type Tone = readonly [hue: number, chroma: number];

function preset(
  id: string,
  title: string,
  nativeTitle: string,
  ...[base, accent, spark]: readonly [Tone, Tone, Tone]
): PalettePreset {
  return { id, title, nativeTitle, base: tone(base), accent: tone(accent), spark: tone(spark) };
}
const tone = ([hue, chroma]: Tone): PaletteTone => ({ hue, chroma });

export const defaultPalette = preset(
  'wakatake',
  'Wakatake',
  '若竹',
  [132, 0.01],
  [172, 0.085],
  [52, 0.14],
);

const presets: readonly PalettePreset[] = [
  defaultPalette,
  preset('sakura', 'Sakura', '桜', [350, 0.014], [355, 0.145], [62, 0.15]),
  preset('matcha', 'Matcha', '抹茶', [110, 0.012], [118, 0.09], [2, 0.13]),
  preset('asagi', 'Asagi', '浅葱', [200, 0.012], [195, 0.082], [56, 0.145]),
  preset('kobai', 'Kobai', '紅梅', [355, 0.014], [358, 0.15], [178, 0.11]),
  preset('sumi', 'Sumi', '墨', [80, 0.01], [265, 0.022], [50, 0.138]),
  {
    ...preset('dedevoz', 'Dedevoz', '五街道', [78, 0.02], [250, 0.04], [60, 0.152]),
    section: 'conquest',
  },
  preset('murasaki', 'Murasaki', '紫', [300, 0.014], [305, 0.14], [62, 0.155]),
  preset('akane', 'Akane', '茜', [10, 0.016], [5, 0.16], [275, 0.108]),
  preset('yozora', 'Yozora', '夜空', [260, 0.014], [265, 0.14], [64, 0.15]),
  {
    ...preset('sakura-play', 'Sakura Play', '遊桜', [350, 0.02], [358, 0.17], [200, 0.112]),
    section: 'play',
  },
  preset('kinmokusei', 'Kinmokusei', '金木犀', [70, 0.016], [55, 0.12], [115, 0.13]),
];

export const palettePresets: ReadonlyMap<string, PalettePreset> = new Map(
  presets.map((one) => [one.id, one]),
);

/** "ai" is what older versions stored for the default. */
export const colorPresetByName = (id: string): PalettePreset | null =>
  palettePresets.get(id === 'ai' ? defaultPalette.id : id) ?? null;

export const sectionPalette = (section: 'conquest' | 'play'): PalettePreset | null =>
  presets.find((one) => one.section === section) ?? null;

/** A palette of the learner's own: three hues and how strong they are. */
export class CustomPalette extends record('CustomPalette', {
  baseHue: int,
  accentHue: int,
  sparkHue: int,
  intensity: real,
}) {
  toString() {
    return `CustomPalette(${customPaletteText(this)})`;
  }
}

export const customPaletteText = (palette: CustomPalette): string =>
  [palette.baseHue, palette.accentHue, palette.sparkHue, realText(palette.intensity)].join('-');

export function presetOf({
  baseHue,
  accentHue,
  sparkHue,
  intensity,
}: CustomPalette): PalettePreset {
  return preset(
    'custom',
    '',
    '',
    [baseHue, intensity * 0.045],
    [accentHue, intensity * 0.13],
    [sparkHue, intensity * 0.15],
  );
}
