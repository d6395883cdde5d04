import type { Canvas } from './painter';

export interface InkPoint {
  readonly x: number;
  readonly y: number;
  /** From 0 to 1. */
  readonly pressure: number;
}

/** A line that grows under the pen. Whoever shows it is told at once, without React, which would lag. */
export class InkTrail {
  private drawn: InkPoint[] = [];
  private readonly watchers = new Set<() => void>();

  get points(): readonly InkPoint[] {
    return this.drawn;
  }

  add(...points: readonly InkPoint[]): void {
    this.drawn.push(...points);
    this.tell();
  }

  clear(): void {
    this.drawn = [];
    this.tell();
  }

  readonly changes = (told: () => void): (() => void) => {
    this.watchers.add(told);
    return () => void this.watchers.delete(told);
  };

  private tell(): void {
    for (const told of this.watchers) told();
  }
}

const radiusOf = ({ pressure }: InkPoint) => (Math.min(Math.max(pressure, 0), 1) * 8 + 5) / 2;

/** The line of a pen: wider where it was pressed harder. */
export function drawInk(canvas: Canvas, points: readonly InkPoint[], color: string): void {
  if (points.length < 2) return;
  canvas.fillStyle = color;
  canvas.beginPath();
  points.forEach((point, index) => {
    const before = points[index - 1];
    if (before) addPiece(canvas, before, point);
    canvas.moveTo(point.x + radiusOf(point), point.y);
    canvas.arc(point.x, point.y, radiusOf(point), 0, 2 * Math.PI);
  });
  canvas.fill();
}

function addPiece(canvas: Canvas, from: InkPoint, to: InkPoint): void {
  const length = Math.hypot(to.x - from.x, to.y - from.y);
  if (length === 0) return;
  const [x, y] = [(from.y - to.y) / length, (to.x - from.x) / length];
  const [start, end] = [radiusOf(from), radiusOf(to)];
  canvas.moveTo(from.x - x * start, from.y - y * start);
  canvas.lineTo(to.x - x * end, to.y - y * end);
  canvas.lineTo(to.x + x * end, to.y + y * end);
  canvas.lineTo(from.x + x * start, from.y + y * start);
  canvas.closePath();
}
