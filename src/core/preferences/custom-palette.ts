/*
 * Defines how a learner's own palette is kept: as one text on the device and as an object on the
 * account. One reader takes both forms and gives null unless all four numbers are there and in
 * range, so half a palette is not passed on.
 */
import { CustomPalette, customPaletteText } from '../models/palettes';
import { jsonObjectOrNull, type JsonObject } from '../records/json/values';
import { readNumber, type Preference } from './preference';

export const customPalettePreference: Preference<CustomPalette | null> = {
  name: 'customPalette',
  storageKey: 'velunkora_custom_palette',
  defaultValue: null,
  accountKey: 'customPalette',
  decode: readCustomPalette,
  encode: (palette) => (palette ? customPaletteText(palette) : ''),
  accountEncode: (palette) => palette && customPaletteToJson(palette),
};

const customPaletteToJson = ({
  baseHue,
  accentHue,
  sparkHue,
  intensity,
}: CustomPalette): JsonObject => ({ baseHue, accentHue, sparkHue, intensity });

/** From the stored text, as 132-172-52-1.0, or from the account's object. */
function readCustomPalette(value: unknown): CustomPalette | null {
  const json = jsonObjectOrNull(value);
  // A minus sign counts as a separator: '-5-172-52-1.0' falls into five parts and is refused.
  const parts = typeof value === 'string' ? value.split('-') : [];
  if (!json && parts.length !== 4) return null;
  const numbers = json ? [json.baseHue, json.accentHue, json.sparkHue, json.intensity] : parts;
  const [baseHue, accentHue, sparkHue, intensity] = numbers.map(readNumber);
  // Whole degrees from 0 to 359. A hue of 360 is refused, not turned into 0.
  const isHue = (hue: number | null | undefined): hue is number =>
    typeof hue === 'number' && Number.isInteger(hue) && hue >= 0 && hue < 360;
  if (!isHue(baseHue) || !isHue(accentHue) || !isHue(sparkHue)) return null;
  if (typeof intensity !== 'number' || intensity < 0.4 || intensity > 1.6) return null;
  // The range is checked before rounding to three decimals: 1.23456 is kept as 1.235.
  return new CustomPalette({
    baseHue,
    accentHue,
    sparkHue,
    intensity: Math.round(intensity * 1000) / 1000,
  });
}
