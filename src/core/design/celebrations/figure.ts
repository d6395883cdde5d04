import { overshootCurve, standardCurve, valueOnCurve } from '../motion/curves';
import type { Canvas, Painter } from '../painters/painter';

export type SpectacleFigure = 'ribbon' | 'ring' | 'banner' | 'stamp' | 'bloom';

interface Colors {
  readonly primary: string;
  readonly secondary: string;
}

/** What stands in the middle of a celebration, growing from 0 to 1. */
export const spectacleFigurePainter =
  (figure: SpectacleFigure, colors: Colors, progress: number, hasGuest: boolean): Painter =>
  (canvas, { width, height }) => {
    canvas.translate(width / 2, height / 2);
    canvas.fillStyle = colors.primary;
    canvas.strokeStyle = colors.primary;
    const radius = Math.min(width, height) / 2 - 8;
    figures[figure](canvas, radius, valueOnCurve(standardCurve, progress), {
      ...colors,
      width,
      hasGuest,
    });
  };

type Draw = (
  canvas: Canvas,
  radius: number,
  /** How much of it is there. */
  grown: number,
  rest: Colors & { readonly width: number; readonly hasGuest: boolean },
) => void;

const limited = (value: number, least: number, most: number) =>
  Math.min(Math.max(value, least), most);

const figures: Readonly<Record<SpectacleFigure, Draw>> = {
  /** Closes round a guest, or else round three chevrons that point upward. */
  ring(canvas, radius, grown, { hasGuest }) {
    canvas.lineCap = 'round';
    canvas.lineJoin = 'round';
    canvas.lineWidth = 5;
    canvas.beginPath();
    canvas.arc(0, 0, radius, -Math.PI / 2, grown * 2 * Math.PI - Math.PI / 2);
    canvas.stroke();
    if (hasGuest) return; // they would cross its face
    canvas.lineWidth = 4;
    for (const step of [0, 1, 2]) {
      const there = limited(3 * grown - step, 0, 1);
      const y = 0.45 * radius - 0.3 * radius * step - 6 * there;
      canvas.globalAlpha = 0.9 * there;
      canvas.beginPath();
      canvas.moveTo(-0.22 * radius, y);
      canvas.lineTo(0, y - 0.16 * radius);
      canvas.lineTo(0.22 * radius, y);
      canvas.stroke();
    }
  },

  /** A rosette whose two tails unroll. */
  ribbon(canvas, radius, grown) {
    const length = radius * (0.85 * grown + 0.35);
    canvas.globalAlpha = 0.8 * grown;
    for (const side of [-radius, radius]) {
      canvas.beginPath();
      canvas.moveTo(0.04 * side, 0.1 * radius);
      canvas.lineTo(0.34 * side, 0.1 * radius);
      canvas.lineTo(0.52 * side, length);
      canvas.lineTo(0.31 * side, 0.78 * length);
      canvas.lineTo(0.1 * side, length);
      canvas.fill();
    }
    canvas.globalAlpha = 1;
    canvas.lineWidth = 6;
    canvas.beginPath();
    canvas.arc(0, 0, 0.62 * radius, 0, 2 * Math.PI);
    canvas.stroke();
  },

  /** Comes down on the paper, a little askew. */
  stamp(canvas, radius, grown) {
    const scale = limited(1.5 - 0.5 * valueOnCurve(overshootCurve, grown), 0.2, 1.6);
    canvas.rotate(0.06 * grown);
    canvas.scale(scale, scale);
    canvas.globalAlpha = grown;
    canvas.lineWidth = 7;
    canvas.beginPath();
    canvas.roundRect(-0.6 * radius, -0.6 * radius, 1.2 * radius, 1.2 * radius, 4);
    canvas.stroke();
  },

  /** Opens in three rings. */
  bloom(canvas, radius, grown) {
    canvas.lineWidth = 3;
    for (const ring of [0, 1, 2]) {
      const open = limited(1.6 * grown - 0.2 * ring, 0, 1);
      canvas.globalAlpha = (1 - 0.25 * ring) * open;
      canvas.beginPath();
      canvas.arc(0, 0, radius * (0.28 * ring + 0.35) * open, 0, 2 * Math.PI);
      canvas.stroke();
    }
  },

  /** Two bars that meet in the middle. */
  banner(canvas, radius, grown, { primary, secondary, width }) {
    canvas.globalAlpha = 0.9;
    for (const [side, color] of [
      [-1, primary],
      [1, secondary],
    ] as const) {
      const x = side * (width * (1 - grown) + 0.5 * radius);
      canvas.fillStyle = color;
      canvas.fillRect(x - radius / 2, -0.17 * radius, radius, 0.34 * radius);
    }
  },
};
