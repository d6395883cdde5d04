import { rubberBand } from '../../../core/design/motion/glide';
import type { ReviewGrade } from '../../../core/models/flashcards';

export interface Offset {
  readonly x: number;
  readonly y: number;
}

/** Shorter drags are trembling. */
const least = 48;
/** From here on letting go is enough; before it takes a throw. */
const far = 96;
const fast = 700;

export const atRest: Offset = { x: 0, y: 0 };
export const lengthOf = ({ x, y }: Offset): number => Math.hypot(x, y);

/** What a drag to here would mean. */
export function gradeForSwipe(offset: Offset): ReviewGrade | null {
  const { x, y } = offset;
  if (lengthOf(offset) < least) return null;
  if (Math.abs(x) >= Math.abs(y)) return x < 0 ? 'again' : 'good';
  return y < 0 ? 'easy' : 'hard';
}

/** What letting go here means. The speed is in pixels a second. */
export function gradeForRelease(offset: Offset, speed: number): ReviewGrade | null {
  const isMeant = lengthOf(offset) >= far || speed >= fast;
  return isMeant ? gradeForSwipe(offset) : null;
}

/** The card follows the finger, and less and less so beyond the point where it is decided. */
export const dampDragOffset = ({ x, y }: Offset): Offset => ({ x: damped(x), y: damped(y) });

function damped(value: number): number {
  const beyond = Math.abs(value) - far;
  return beyond <= 0 ? value : Math.sign(value) * (far + rubberBand(beyond, 64));
}
