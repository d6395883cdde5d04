import { inTurn, type Canvas, type Painter } from './painter';
import { seededRandom } from './random';

export interface ConfettiPiece {
  /** Where it falls, as a share of the width. */
  readonly x: number;
  /** When it starts, as a share of the whole fall. */
  readonly delay: number;
  readonly size: number;
  readonly round: boolean;
  /** Turns on its way down. */
  readonly spin: number;
  /** How far it is blown aside on its way, as a share of the width. */
  readonly sway: number;
}

/** The same pieces for the same seed. */
export function confettiPieces(count: number, seed: number): readonly ConfettiPiece[] {
  const random = seededRandom(seed);
  return Array.from({ length: count }, () => ({
    x: random(),
    delay: random() * 0.35,
    size: random() * 6 + 4,
    round: random() < 0.5,
    spin: random() * 2 + 1,
    sway: (random() - 0.5) * 0.3,
  }));
}

/** Lets the pieces fall from above the upper edge to below the lower one. */
export const confettiFallPainter =
  (pieces: readonly ConfettiPiece[], colors: readonly string[], progress: number): Painter =>
  (canvas, { width, height }) => {
    for (const [index, piece] of pieces.entries()) {
      const way = (progress - piece.delay) / (1 - piece.delay);
      if (way <= 0 || way >= 1) continue;
      const x = (piece.x + Math.sin(way * Math.PI) * piece.sway) * width;
      const y = way * (height + 2 * piece.size) - piece.size;
      drawPiece(canvas, piece, inTurn(colors, index), x, y, way * piece.spin * 2 * Math.PI);
    }
  };

/** Lays the pieces along the edge, for those who want nothing to move: the middle is to be read. */
export const confettiRestPainter =
  (pieces: readonly ConfettiPiece[], colors: readonly string[]): Painter =>
  (canvas, { width, height }) => {
    for (const [index, piece] of pieces.entries()) {
      const angle = (index / pieces.length) * 2 * Math.PI;
      const distance = index % 2 === 1 ? 0.4 : 0.45;
      const x = width * (0.5 + Math.cos(angle) * distance);
      const y = height * (0.5 + Math.sin(angle) * distance);
      drawPiece(canvas, piece, inTurn(colors, index), x, y, angle);
    }
  };

function drawPiece(
  canvas: Canvas,
  { size, round }: ConfettiPiece,
  color: string,
  x: number,
  y: number,
  angle: number,
): void {
  canvas.save();
  canvas.translate(x, y);
  canvas.rotate(angle);
  canvas.beginPath();
  if (round) canvas.arc(0, 0, size / 2, 0, 2 * Math.PI);
  else canvas.roundRect(size * -0.35, size * -0.5, size * 0.7, size, Math.min(4, size * 0.35));
  canvas.fillStyle = color;
  canvas.fill();
  canvas.restore();
}
