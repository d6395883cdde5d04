import { rubberBand } from '../motion/glide';
import type { Size } from '../painters/painter';

export interface Point {
  readonly x: number;
  readonly y: number;
}

/** Where the upper left corner of the content lies in the viewport, and how large it is drawn. */
export interface View {
  readonly offset: Point;
  readonly scale: number;
}

export interface Frame {
  readonly viewport: Size;
  /** At scale 1. */
  readonly content: Size;
}

export const leastScale = 0.6;
export const mostScale = 3.2;

/** Content that is smaller than the viewport stands in its middle. */
function rangeOf(viewport: number, content: number): readonly [least: number, most: number] {
  const room = viewport - content;
  return room < 0 ? [room, 0] : [room / 2, room / 2];
}

const clamp = (value: number, [least, most]: readonly [number, number]) =>
  Math.min(Math.max(value, least), most);

/** The nearest view at which nothing but content is seen. */
export function insideBounds({ viewport, content }: Frame, view: View): View {
  const scale = clamp(view.scale, [leastScale, mostScale]);
  return {
    scale,
    offset: {
      x: clamp(view.offset.x, rangeOf(viewport.width, content.width * scale)),
      y: clamp(view.offset.y, rangeOf(viewport.height, content.height * scale)),
    },
  };
}

/** Lets fingers move the content beyond its bounds, with growing resistance. */
export function withResistance({ viewport, content }: Frame, { offset, scale }: View): View {
  const give = (value: number, range: readonly [number, number], limit: number) => {
    const end = clamp(value, range);
    return end + rubberBand(value - end, limit);
  };
  return {
    scale,
    offset: {
      x: give(offset.x, rangeOf(viewport.width, content.width * scale), viewport.width),
      y: give(offset.y, rangeOf(viewport.height, content.height * scale), viewport.height),
    },
  };
}

export function scaleWithResistance(scale: number): number {
  const end = clamp(scale, [leastScale, mostScale]);
  return end + rubberBand(scale - end, end);
}

/** Keeps what lay below the fingers below them. */
export function pinched(start: View, from: Point, to: Point, scale: number): View {
  const growth = scale / start.scale;
  return {
    scale,
    offset: {
      x: to.x - (from.x - start.offset.x) * growth,
      y: to.y - (from.y - start.offset.y) * growth,
    },
  };
}

export const isSameView = (a: View, b: View): boolean =>
  a.scale === b.scale && a.offset.x === b.offset.x && a.offset.y === b.offset.y;
