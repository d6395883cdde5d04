import { real } from '../../records/kinds';
import { record } from '../../records/record';

/** An sRGB colour whose parts lie between 0 and 1. */
export interface Color {
  readonly opacity: number;
  readonly red: number;
  readonly green: number;
  readonly blue: number;
}

/** A colour by lightness (0 to 1), chroma (0 to about 0.2) and hue (degrees), as the eye sees them. */
export class OklchColor extends record('OklchColor', { lightness: real, chroma: real, hue: real }) {
  toString() {
    return `oklch(${this.lightness.toFixed(3)} ${this.chroma.toFixed(3)} ${this.hue.toFixed(1)})`;
  }
}

/** Converted here and not by the browser, whose way of fitting a colour into sRGB depends on the display. */
export function oklchToColor({ lightness, chroma, hue }: OklchColor, opacity = 1): Color {
  const angle = (hue * Math.PI) / 180;
  const a = chroma * Math.cos(angle);
  const b = chroma * Math.sin(angle);
  const l = (lightness + 0.3963377774 * a + 0.2158037573 * b) ** 3;
  const m = (lightness - 0.1055613458 * a - 0.0638541728 * b) ** 3;
  const s = (lightness - 0.0894841775 * a - 1.291485548 * b) ** 3;
  return {
    opacity,
    red: encoded(4.0767416621 * l - 3.3077115913 * m + 0.2309699292 * s),
    green: encoded(-1.2684380046 * l + 2.6097574011 * m - 0.3413193965 * s),
    blue: encoded(-0.0041960863 * l - 0.7034186147 * m + 1.707614701 * s),
  };
}

export const oklchColor = (lightness: number, chroma: number, hue: number): Color =>
  oklchToColor(new OklchColor({ lightness, chroma, hue }));

function encoded(linear: number): number {
  const value = linear <= 0.0031308 ? 12.92 * linear : 1.055 * linear ** (1 / 2.4) - 0.055;
  return Math.min(Math.max(value, 0), 1);
}

/** So much of the first colour over the second one. */
export function mixedColor(color: Color, ground: Color, share: number): Color {
  const mixed = (part: 'red' | 'green' | 'blue') =>
    color[part] * share + ground[part] * (1 - share);
  return { opacity: 1, red: mixed('red'), green: mixed('green'), blue: mixed('blue') };
}

/** For styles and canvases. */
export function cssColor({ opacity, red, green, blue }: Color): string {
  const parts = [red, green, blue].map((part) => Math.round(part * 255));
  if (opacity < 1) return `rgb(${parts.join(' ')} / ${opacity})`;
  return `#${parts.map((part) => part.toString(16).padStart(2, '0')).join('')}`;
}
