/*
 * Draws one particle: the shared part moves the origin to its place, turns it, sets the colour and
 * begins a path, then the entry for the shape adds lines around 0, 0 and fills or strokes them.
 * Saving and restoring keeps the shift and turn of one particle from adding to the next.
 */
import type { Canvas } from './painter';

export type ParticleShape = 'chip' | 'dot' | 'petal' | 'ring' | 'star' | 'streak';

interface Look {
  readonly x: number;
  readonly y: number;
  readonly turn: number;
  readonly size: number;
  readonly color: string;
}

export function drawParticle(
  canvas: Canvas,
  shape: ParticleShape,
  { x, y, turn, size, color }: Look,
): void {
  // A negative radius would make `arc` throw.
  if (size <= 0) return;
  canvas.save();
  canvas.translate(x, y);
  canvas.rotate(turn);
  canvas.fillStyle = color;
  canvas.strokeStyle = color;
  canvas.beginPath();
  shapes[shape](canvas, size);
  canvas.restore();
}

const shapes: Readonly<Record<ParticleShape, (canvas: Canvas, size: number) => void>> = {
  dot(canvas, size) {
    canvas.arc(0, 0, size / 2, 0, 2 * Math.PI);
    canvas.fill();
  },
  chip(canvas, size) {
    canvas.roundRect(size * -0.35, size * -0.5, size * 0.7, size, size * 0.18);
    canvas.fill();
  },
  star(canvas, size) {
    // At size 10 the tips lie 5 from the middle and the corners between them at 1.5, 1.5.
    const [tip, waist] = [size / 2, size * 0.15];
    canvas.moveTo(0, -tip);
    canvas.lineTo(waist, -waist);
    canvas.lineTo(tip, 0);
    canvas.lineTo(waist, waist);
    canvas.lineTo(0, tip);
    canvas.lineTo(-waist, waist);
    canvas.lineTo(-tip, 0);
    canvas.lineTo(-waist, -waist);
    canvas.fill();
  },
  ring(canvas, size) {
    canvas.arc(0, 0, size / 2, 0, 2 * Math.PI);
    // Small rings keep a line of 1: size 8 would give only 0.96.
    canvas.lineWidth = Math.max(1, size * 0.12);
    canvas.stroke();
  },
  petal(canvas, size) {
    const half = size / 2;
    canvas.moveTo(0, half);
    canvas.bezierCurveTo(-0.9 * half, 0.4 * half, -0.8 * half, -0.7 * half, 0, -half);
    canvas.bezierCurveTo(0.8 * half, -0.7 * half, 0.9 * half, 0.4 * half, 0, half);
    canvas.moveTo(0, half);
    canvas.lineTo(-0.12 * half, 0.72 * half);
    canvas.lineTo(0.12 * half, 0.72 * half);
    canvas.fill();
  },
  streak(canvas, size) {
    canvas.moveTo(size / -2, 0);
    canvas.lineTo(size / 2, 0);
    canvas.lineWidth = Math.max(1, size * 0.16);
    // The round ends reach beyond the size: at 10 the line is 1.6 wide and 11.6 long.
    canvas.lineCap = 'round';
    canvas.stroke();
  },
};
