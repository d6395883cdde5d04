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

type Range = readonly [least: number, most: number];

const scales: Range = [0.6, 3.2];

const clamp = (value: number, [least, most]: Range) => Math.min(Math.max(value, least), most);

/** Where the corner of the content may lie. Content smaller than the viewport stands in its middle. */
function viewportBounds({ viewport, content }: Frame, scale: number) {
  const along = (side: 'width' | 'height'): Range => {
    const room = viewport[side] - content[side] * scale;
    return room < 0 ? [room, 0] : [room / 2, room / 2];
  };
  return { x: along('width'), y: along('height') };
}

/** The nearest view at which nothing but content is seen. */
export function insideBounds(frame: Frame, { offset, scale }: View): View {
  const nearest = clamp(scale, scales);
  const bounds = viewportBounds(frame, nearest);
  return {
    scale: nearest,
    offset: { x: clamp(offset.x, bounds.x), y: clamp(offset.y, bounds.y) },
  };
}

/** Lets fingers move the content beyond its bounds, with growing resistance. */
export function clampWithRubberBand(frame: Frame, { offset, scale }: View): View {
  const bounds = viewportBounds(frame, scale);
  const give = (value: number, range: Range, limit: number) => {
    const end = clamp(value, range);
    return end + rubberBand(value - end, limit);
  };
  return {
    scale,
    offset: {
      x: give(offset.x, bounds.x, frame.viewport.width),
      y: give(offset.y, bounds.y, frame.viewport.height),
    },
  };
}

/** The same for how large it is drawn. */
export function clampScale(scale: number): number {
  const end = clamp(scale, scales);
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
