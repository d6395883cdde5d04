import { glyphBox, glyphOrigin, toPixels, type GridPoint, type StrokeData } from './glyph';
import type { Canvas, Painter } from './painter';

export interface StrokePalette {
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
  /** How much of the last written stroke is there: 1 when it is not just appearing. */
  readonly lastStrokeProgress: number;
  /** Shows how this stroke is written. */
  readonly demoStroke: number | null;
  readonly demoProgress: number;
  /** All strokes with their numbers. */
  readonly finished: boolean;
  readonly textScale: number;
}

/** A character as far as it is written. */
export const strokeOrderPainter =
  (order: StrokeOrder): Painter =>
  (canvas, { width, height }) => {
    const { strokes, palette, showGrid, finished } = order;
    const box = glyphBox(Math.min(width, height), 0.07);
    if (showGrid) drawGrid(canvas, width, height, palette.grid);
    canvas.save();
    canvas.translate(...glyphOrigin(box));
    canvas.scale(box.unit, -box.unit);
    drawStrokes(canvas, order);
    canvas.restore();
    if (finished) {
      strokes.medians.forEach(([start], stroke) => {
        if (start) drawBadge(canvas, toPixels(box, start), `${stroke + 1}`, order);
      });
    }
  };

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
  const reveal = (from: number, to: number, color: string, progress = 1) => {
    for (let stroke = from; stroke < Math.min(to, strokes.outlines.length); stroke++) {
      revealStroke(canvas, strokes, stroke, progress, color);
    }
  };
  const all = strokes.outlines.length;
  if (order.showGhost) reveal(0, all, palette.ghost);
  if (order.finished) return reveal(0, all, palette.ink);
  reveal(0, strokesDone - 1, palette.ink);
  reveal(Math.max(0, strokesDone - 1), strokesDone, palette.ink, order.lastStrokeProgress);
  if (demoStroke !== null) {
    reveal(0, demoStroke, palette.ink);
    reveal(demoStroke, demoStroke + 1, palette.highlight, order.demoProgress);
  }
  if (order.showNext) reveal(strokesDone, strokesDone + 1, palette.highlight);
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
