export interface Size {
  readonly width: number;
  readonly height: number;
}

export type Canvas = CanvasRenderingContext2D;

/** Draws on a clean canvas, in CSS pixels. It knows nothing but what it was made with. */
export type Painter = (canvas: Canvas, size: Size) => void;

/** One colour after the other, and again from the first. */
export const inTurn = (colors: readonly string[], index: number): string =>
  colors[index % colors.length] ?? 'transparent';
