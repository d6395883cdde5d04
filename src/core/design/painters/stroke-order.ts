import {
  glyphScale,
  glyphOrigin,
  toPixels,
  type GlyphScale,
  type GridPoint,
  type StrokeData,
} from './glyph';
import type { Canvas, Painter } from './painter';

interface StrokePalette {
  readonly ghost: string;
  readonly ink: string;
  readonly highlight: string;
  /** Of the pen, and of the numbers. */
  readonly trail: string;
  readonly grid: string;
  readonly badge: string;
}

export interface StrokeOrder {
  readonly strokes: StrokeData;
  readonly palette: StrokePalette;
  readonly strokesDone: number;
  readonly showGhost: boolean;
  readonly showGrid: boolean;
  readonly showNext: boolean;
  /** Shows how this stroke is written. */
  readonly demoStroke: number | null;
  /** All strokes with their numbers. */
  readonly finished: boolean;
  readonly textScale: number;
}

/** A character as far as it is written, without the stroke that appears last. */
export const strokeOrderPainter =
  (order: StrokeOrder): Painter =>
  (canvas, { width, height }) => {
    const { strokes, palette, showGrid, finished } = order;
    const box = glyphScale(Math.min(width, height), 0.07);
    if (showGrid) drawGrid(canvas, width, height, palette.grid);
    onGrid(canvas, box, () => drawStrokes(canvas, order));
    if (finished) {
      strokes.medians.forEach(([start], stroke) => {
        if (start) drawBadge(canvas, toPixels(box, start), `${stroke + 1}`, order);
      });
    }
  };

/** The last stroke that was written, or the one that is shown, as far as it is there: from 0 to 1. */
export const lastStrokePainter =
  (order: StrokeOrder, share: number): Painter =>
  (canvas, { width, height }) => {
    const { strokes, palette, strokesDone, demoStroke, finished } = order;
    if (finished) return;
    const color = demoStroke === null ? palette.ink : palette.highlight;
    onGrid(canvas, glyphScale(Math.min(width, height), 0.07), () =>
      revealStroke(canvas, strokes, demoStroke ?? strokesDone - 1, share, color),
    );
  };

/** Draws in units of the grid. */
function onGrid(canvas: Canvas, box: GlyphScale, draw: () => void): void {
  canvas.save();
  canvas.translate(...glyphOrigin(box));
  canvas.scale(box.unit, -box.unit);
  draw();
  canvas.restore();
}

function drawGrid(canvas: Canvas, width: number, height: number, color: string): void {
  canvas.save();
  canvas.strokeStyle = color;
  canvas.setLineDash([8, 6]);
  canvas.beginPath();
  canvas.moveTo(width / 2, 0);
  canvas.lineTo(width / 2, height);
  canvas.moveTo(0, height / 2);
  canvas.lineTo(width, height / 2);
  canvas.stroke();
  canvas.restore();
}

function drawStrokes(canvas: Canvas, order: StrokeOrder): void {
  const { strokes, palette, strokesDone, demoStroke } = order;
  const fill = (from: number, to: number, color: string) => {
    for (const outline of shapesOf(strokes).slice(from, to)) {
      canvas.fillStyle = color;
      canvas.fill(outline);
    }
  };
  const all = strokes.outlines.length;
  if (order.showGhost) fill(0, all, palette.ghost);
  if (order.finished) return fill(0, all, palette.ink);
  fill(0, Math.max(demoStroke ?? 0, strokesDone - (demoStroke === null ? 1 : 0)), palette.ink);
  if (order.showNext) fill(strokesDone, strokesDone + 1, palette.highlight);
}

/** Wide enough to cover the thickest stroke, and begun so early that its round end does too. */
const brush = { width: 320, lead: 90 };

/** Shows a stroke as far as the brush has come along its middle line. */
function revealStroke(
  canvas: Canvas,
  strokes: StrokeData,
  stroke: number,
  progress: number,
  color: string,
): void {
  if (progress <= 0) return;
  const outline = shapesOf(strokes)[stroke];
  if (!outline) return;
  const way = extended(strokes.medians[stroke] ?? []);
  canvas.save();
  if (progress >= 1 || way.length < 2) {
    canvas.fillStyle = color;
    canvas.fill(outline);
  } else {
    canvas.clip(outline);
    canvas.strokeStyle = color;
    canvas.lineWidth = brush.width;
    canvas.lineCap = 'round';
    canvas.setLineDash([lengthOf(way) * progress, lengthOf(way) + brush.width]);
    canvas.beginPath();
    for (const point of way) canvas.lineTo(...point);
    canvas.stroke();
  }
  canvas.restore();
}

const shapes = new WeakMap<StrokeData, readonly Path2D[]>();

/** Read once: they are drawn in every picture while one of them appears. */
function shapesOf(strokes: StrokeData): readonly Path2D[] {
  const there = shapes.get(strokes) ?? strokes.outlines.map((outline) => new Path2D(outline));
  shapes.set(strokes, there);
  return there;
}

/** The line, begun earlier and ended later. */
export function extended(line: readonly GridPoint[]): readonly GridPoint[] {
  const [first, second] = line;
  const [beforeLast, last] = line.slice(-2);
  if (!first || !second || !beforeLast || !last) return line;
  return [away(first, second), ...line.slice(1, -1), away(last, beforeLast)];
}

function away(end: GridPoint, next: GridPoint): GridPoint {
  const distance = lengthOf([end, next]);
  if (distance === 0) return end;
  const share = brush.lead / distance;
  return [end[0] + (end[0] - next[0]) * share, end[1] + (end[1] - next[1]) * share];
}

export const lengthOf = (line: readonly GridPoint[]): number =>
  line.reduce((length, [x, y], index) => {
    const [lastX, lastY] = line[index - 1] ?? [x, y];
    return length + Math.hypot(x - lastX, y - lastY);
  }, 0);

function drawBadge(
  canvas: Canvas,
  [x, y]: GridPoint,
  number: string,
  { palette, textScale }: StrokeOrder,
): void {
  canvas.fillStyle = palette.badge;
  canvas.beginPath();
  canvas.arc(x, y, 9 * textScale, 0, 2 * Math.PI);
  canvas.fill();
  canvas.fillStyle = palette.trail;
  canvas.font = `700 ${11 * textScale}px sans-serif`;
  canvas.textAlign = 'center';
  canvas.textBaseline = 'middle';
  canvas.fillText(number, x, y);
}
