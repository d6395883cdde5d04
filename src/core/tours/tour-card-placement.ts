import type { Place } from '../design/painters/spotlight-painter';

export interface Screen {
  readonly height: number;
  /** What the system's bars cover. */
  readonly topInset: number;
  readonly bottomInset: number;
}

/** Offsets from the edges of the screen (pixels). With both the card stands in the middle. */
export interface CardPlacement {
  readonly top?: number;
  readonly bottom?: number;
}

const gap = 12;
const leastRoom = 180;

/** Below what is lit where there is room for the card, else above it, else in the middle. */
export function tourCardPlacement(
  hole: Place | null,
  { height, topInset, bottomInset }: Screen,
  cardHeight: number,
): CardPlacement {
  if (!hole) return { top: 0, bottom: 0 };
  const room = Math.max(cardHeight, leastRoom);
  const end = hole.y + hole.height;
  if (height - bottomInset - end - gap >= room) return { top: end + gap };
  if (hole.y - topInset - gap >= room) return { bottom: height - hole.y + gap };
  return { top: 0, bottom: 0 };
}
