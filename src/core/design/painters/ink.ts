import type { Canvas } from './painter';

export interface InkSample {
  readonly x: number;
  readonly y: number;
  /** From 0 to 1. */
  readonly pressure: number;
}

/** What changes on the paper from picture to picture. It is told without React, which would lag. */
abstract class Growing {
  private readonly watchers = new Set<() => void>();

  readonly changes = (told: () => void): (() => void) => {
    this.watchers.add(told);
    return () => void this.watchers.delete(told);
  };

  protected tell(): void {
    for (const told of this.watchers) told();
  }
}

/** How much of a stroke is there while it appears: from 0 to 1. */
export class StrokeReveal extends Growing {
  private shown = 1;

  get share(): number {
    return this.shown;
  }

  readonly show = (share: number): void => {
    this.shown = share;
    this.tell();
  };
}

/** A line under the pen. */
export class InkTrail extends Growing {
  private drawn: InkSample[] = [];

  get points(): readonly InkSample[] {
    return this.drawn;
  }

  add(...points: readonly InkSample[]): void {
    this.drawn.push(...points);
    this.tell();
  }

  clear(): void {
    this.drawn = [];
    this.tell();
  }
}

const radiusOf = ({ pressure }: InkSample) => (Math.min(Math.max(pressure, 0), 1) * 8 + 5) / 2;

/** The line of a pen: wider where it was pressed harder. */
export function drawInk(canvas: Canvas, points: readonly InkSample[], color: string): void {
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

function addPiece(canvas: Canvas, from: InkSample, to: InkSample): void {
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
