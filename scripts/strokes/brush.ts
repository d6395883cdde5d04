import { step } from './centre-line.ts';
import { at, clamp, gap, heading, turn, type Line } from './points.ts';
import { bendsOf } from './schoolbook.ts';

/** How the brush leaves the paper, and over which length before that it tapers. */
export interface Ending {
  /** `foot` is the broad one of 人. */
  readonly is: 'stop' | 'dot' | 'sweep' | 'hook' | 'foot';
  readonly tail: number;
}

const stop: Ending = { is: 'stop', tail: 0 };

/** Read off the line, as the package does not tell of which kind a stroke is. */
export function endingOf(line: Line, isKana: boolean): Ending {
  const last = line.length - 1;
  const length = last * step;
  const share = (part: number) => at(line, Math.round(last * part));
  const [start, end] = [at(line, 0), at(line, last)];
  const way = heading(at(line, last - 9), end);
  const whole = heading(start, end);
  const bend = bendsOf(line).at(-1);
  const tail = bend ? (last - (bend.from + bend.to) / 2) * step : length;
  const isLeftward = way < -113 || way > 170;
  if (gap(start, end) < 50 && length > 150) return stop; // the ring of ぱ
  if (tail < Math.min(190, length * 0.6) && (isLeftward || way > 25)) return { is: 'hook', tail };
  if (way > 20 && !isLeftward) return { is: 'sweep', tail: 260 };
  const isDrop = length < 270 && whole > -114 && whole < 0;
  if (isLeftward && !isDrop) return { is: 'sweep', tail: 360 };
  // The foot of 人 flattens out, a dot gets steeper.
  const opens = turn(heading(share(0.6), share(0.7)), way);
  const isFlat = way < 0 && whole < -7 && opens > 7 && opens < 53;
  if (!isKana && length > 280 && isFlat) return { is: 'foot', tail: 0 };
  return length < 280 && whole < -25 && whole > -114 ? { is: 'dot', tail: 0 } : stop;
}

/**
 * Half the width of the stroke as a multiple of `body`, the usual half: `walked` units after its start
 * and `left` before its end.
 */
export function pressure({ is, tail }: Ending, body: number, walked: number, left: number): number {
  const [s, r, taper] = [walked / body, left / body, tail / body];
  const part = s / (s + r);
  const start = 1 + 0.1 * swell(s - 0.5, 1.6);
  switch (is) {
    case 'dot':
      return 0.62 + 0.6 * Math.sin(clamp(part * 1.15) * 1.57);
    case 'stop':
      return start + 0.14 * swell(r - 0.4, 1.8);
    case 'foot':
      return (0.78 + 0.62 * part ** 2) * (1 - 0.86 * (1 - clamp(r / 5.5)) ** 2.2);
    case 'hook':
      return (start + 0.12 * swell(r - taper, 1.8)) * (0.1 + 0.9 * clamp((r / taper) * 1.1));
    case 'sweep':
      return start * (0.12 + 0.88 * clamp(r / Math.min(taper, (s + r) * 0.75)) ** 0.7);
  }
}

const swell = (distance: number, reach: number) => Math.exp(-((distance / reach) ** 2));
