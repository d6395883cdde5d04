/*
 * Describes a diagram as plain data and offers short builders for it. The drawings call rect,
 * circle, path, arrow and label; the views then tell the results apart by kind. Places and sizes
 * are in units of the drawing, not in pixels.
 */
import type { DiagramInk } from './diagram-ink';

/** A drawing 320 units wide. What comes later lies on top. */
export interface HelpDiagram {
  readonly height: number;
  /**
   * DiagramPainter lays all labels over the SVG, so this order decides only among shapes and among
   * labels.
   */
  readonly primitives: readonly DiagramPrimitive[];
}
/**
 * Shapes and text are separate types because different components draw them.
 */
export type DiagramPrimitive = DiagramShape | DiagramText;
export type DiagramShape = DiagramRect | DiagramCircle | DiagramPath;

export interface DiagramOutline {
  readonly stroke?: DiagramInk;
  /**
   * Taken as 1.5 where a stroke is given without it.
   */
  readonly strokeWidth?: number;
  readonly dashed?: boolean;
}
interface DiagramRect extends DiagramOutline {
  readonly kind: 'rect';
  readonly x: number;
  readonly y: number;
  readonly width: number;
  readonly height: number;
  readonly radius: number;
  readonly fill: DiagramInk;
  readonly fillOpacity?: number;
}
interface DiagramCircle extends DiagramOutline {
  readonly kind: 'circle';
  readonly cx: number;
  readonly cy: number;
  readonly r: number;
  /**
   * Left out, the inside stays see-through.
   */
  readonly fill?: DiagramInk;
}
interface DiagramPath {
  readonly kind: 'path';
  readonly points: readonly Point[];
  readonly ink: DiagramInk;
  readonly strokeWidth: number;
  readonly arrow?: boolean;
}
export type Point = readonly [x: number, y: number];

export interface DiagramText {
  readonly kind: 'text';
  readonly x: number;
  /** Where the letters of a single line stand. */
  readonly y: number;
  readonly size: number;
  readonly ink: DiagramInk;
  /** Names its text, or is the text itself where it begins with "~". */
  readonly text: string;
  /**
   * Follows the text as it is, without a lookup: "unit" with " 2" shows the translated word and
   * then 2.
   */
  readonly suffix?: string;
  /**
   * The part of the text that lies at x; middle when left out.
   */
  readonly anchor?: 'start' | 'middle' | 'end';
  readonly bold?: boolean;
  /**
   * Sets the language of the text to Japanese and raises its smallest size from 11 to 12 pixels.
   */
  readonly japanese?: boolean;
  /** How wide it may become before it goes on in another line. */
  readonly room?: number;
}

type Box = readonly [x: number, y: number, width: number, height: number];

/**
 * The looks are spread last, here and in circle and label, so they win over the values before
 * them.
 */
export const rect = (
  [x, y, width, height]: Box,
  radius: number,
  fill: DiagramInk,
  looks: DiagramOutline & { fillOpacity?: number } = {},
): DiagramPrimitive => ({ kind: 'rect', x, y, width, height, radius, fill, ...looks });

export const circle = (
  [cx, cy]: Point,
  r: number,
  looks: DiagramOutline & { fill?: DiagramInk },
): DiagramPrimitive => ({ kind: 'circle', cx, cy, r, ...looks });

/**
 * Draws a bare line; arrow below is the same with a head at its last point.
 */
export const path = (
  points: readonly Point[],
  ink: DiagramInk,
  strokeWidth = 1.5,
): DiagramPrimitive => ({ kind: 'path', points, ink, strokeWidth });

export const arrow = (points: readonly Point[], ink: DiagramInk): DiagramPrimitive => ({
  kind: 'path',
  points,
  ink,
  strokeWidth: 1.5,
  arrow: true,
});

export const label = (
  text: string,
  [x, y]: Point,
  size: number,
  ink: DiagramInk,
  looks: Partial<DiagramText> = {},
): DiagramPrimitive => ({ kind: 'text', text, x, y, size, ink, ...looks });
