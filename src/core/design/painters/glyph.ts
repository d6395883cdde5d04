export type GridPoint = readonly [x: number, y: number];

/** How a character is written, on a grid of 1024 units whose y axis points up from -124 to 900. */
export interface StrokeData {
  /** One closed shape a stroke, as SVG path data, in the order of writing. */
  readonly outlines: readonly string[];
  /** The middle line of each stroke. */
  readonly medians: readonly (readonly GridPoint[])[];
}

/** Where the grid lies in a square box. */
export interface GlyphScale {
  readonly side: number;
  readonly inset: number;
  /** Pixels to one unit of the grid. */
  readonly unit: number;
}

export function glyphScale(side: number, insetShare: number): GlyphScale {
  const inset = side * insetShare;
  return { side, inset, unit: (side - 2 * inset) / 1024 };
}

const belowBaseline = 124;

/** Where the origin of the grid lies. */
export const glyphOrigin = ({ side, inset, unit }: GlyphScale): GridPoint => [
  inset,
  side - inset - belowBaseline * unit,
];

/** Lays what is written on the grid into the box, for SVG. */
export const glyphTransform = (box: GlyphScale): string =>
  `translate(${glyphOrigin(box)}) scale(${box.unit} ${-box.unit})`;

export function toPixels(box: GlyphScale, [x, y]: GridPoint): GridPoint {
  const [left, bottom] = glyphOrigin(box);
  return [left + x * box.unit, bottom - y * box.unit];
}

export function toGrid(box: GlyphScale, [x, y]: GridPoint): GridPoint {
  const [left, bottom] = glyphOrigin(box);
  return [(x - left) / box.unit, (bottom - y) / box.unit];
}
