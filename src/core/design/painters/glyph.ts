export type GridPoint = readonly [x: number, y: number];

/** How a character is written, on a grid of 1024 units whose y axis points up from -124 to 900. */
export interface StrokeData {
  /** One closed shape a stroke, as SVG path data, in the order of writing. */
  readonly outlines: readonly string[];
  /** The middle line of each stroke. */
  readonly medians: readonly (readonly GridPoint[])[];
}

/** Where the grid lies in a square box. */
export interface GlyphBox {
  readonly side: number;
  readonly margin: number;
  /** Pixels to one unit of the grid. */
  readonly unit: number;
}

export function glyphBox(side: number, marginShare: number): GlyphBox {
  const margin = side * marginShare;
  return { side, margin, unit: (side - 2 * margin) / 1024 };
}

const belowBaseline = 124;

/** Where the origin of the grid lies. */
export const glyphOrigin = ({ side, margin, unit }: GlyphBox): GridPoint => [
  margin,
  side - margin - belowBaseline * unit,
];

export function toPixels(box: GlyphBox, [x, y]: GridPoint): GridPoint {
  const [left, bottom] = glyphOrigin(box);
  return [left + x * box.unit, bottom - y * box.unit];
}

export function toGrid(box: GlyphBox, [x, y]: GridPoint): GridPoint {
  const [left, bottom] = glyphOrigin(box);
  return [(x - left) / box.unit, (bottom - y) / box.unit];
}
