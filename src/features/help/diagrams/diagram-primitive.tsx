/*
 * Draws one primitive of a help diagram as SVG, labels included. Primitive chooses the element by
 * kind, Label resolves and places the words, and colorOf turns each ink into a CSS colour. Label
 * also leaves data attributes on its text from which fitLabels works out the final letter size.
 */
import { cssColor } from '../../../core/design/theme/color';
import { jlptLevelColor } from '../../../core/design/theme/palettes';
import { JlptLevel } from '../../../core/models/jlpt-level';
import type { DiagramInk, DiagramOutline, DiagramPrimitive, DiagramText, Point } from './diagram';

export function Primitive({ of, text }: { of: DiagramPrimitive; text: (key: string) => string }) {
  switch (of.kind) {
    case 'rect': {
      const { x, y, width, height, radius, fill, fillOpacity } = of;
      const looks = { fill: colorOf(fill), fillOpacity, ...outlineOf(of) };
      return <rect {...{ x, y, width, height, rx: radius }} {...looks} />;
    }
    case 'circle': {
      const { cx, cy, r, fill } = of;
      // SVG fills a shape black by default, so a circle without a fill has to say none.
      return <circle {...{ cx, cy, r }} fill={fill ? colorOf(fill) : 'none'} {...outlineOf(of)} />;
    }
    case 'path': {
      const { points, ink, strokeWidth, arrow } = of;
      const stroke = { stroke: colorOf(ink), strokeWidth, strokeLinejoin: 'round' } as const;
      return (
        <>
          <polyline points={points.join(' ')} fill="none" strokeLinecap="round" {...stroke} />
          {arrow && <polygon points={arrowHead(points)} fill={colorOf(ink)} />}
        </>
      );
    }
    case 'text':
      return <Label of={of} text={text} />;
  }
}

function Label({ of, text }: { of: DiagramText; text: (key: string) => string }) {
  const { x, y, size, ink, anchor = 'middle', bold, japanese, room, sentence, suffix = '' } = of;
  // A leading "~" marks the text itself: "~N5" shows N5, while "guest" is looked up as a key.
  const whole = of.text.startsWith('~') ? of.text.slice(1) : text(of.text);
  // data-size keeps the drawn size apart from the style that fitLabels overwrites, so it can run
  // again from the same start. Without a room the attribute is absent, and fitLabels measures the
  // space to the edges instead. A sentence number, counted from 0, picks one part of the text
  // split after full stops.
  return (
    <text
      {...{ x, y }}
      textAnchor={anchor}
      fill={colorOf(ink)}
      fontWeight={bold ? 600 : 400}
      fontSize={size}
      data-size={size}
      data-room={room}
      lang={japanese ? 'ja' : undefined}
    >
      {sentence === undefined ? whole : whole.split(/(?<=\.) /)[sentence]}
      {suffix}
    </text>
  );
}

const isLevel = (ink: DiagramInk): ink is JlptLevel =>
  JlptLevel.members.some((level) => level === ink);

/**
 * Inks that are members of JlptLevel take a palette colour; the others name a CSS variable, as
 * "accent" gives var(--accent).
 */
const colorOf = (ink: DiagramInk): string =>
  isLevel(ink) ? cssColor(jlptLevelColor(ink)) : `var(--${ink})`;

/**
 * Gives undefined without a stroke, and spreading that adds no attributes.
 */
const outlineOf = ({ stroke, strokeWidth = 1.5, dashed }: DiagramOutline) =>
  stroke && {
    stroke: colorOf(stroke),
    strokeWidth,
    strokeLinecap: 'round' as const,
    strokeDasharray: dashed ? '6 4' : undefined,
  };

/** A triangle at the last point, in the direction of the last line. */
function arrowHead(points: readonly Point[]): string {
  const [[fromX, fromY] = [0, 0], [x, y] = [0, 0]] = points.slice(-2);
  const angle = Math.atan2(y - fromY, x - fromX);
  const side = (turn: number) => [x - 7 * Math.cos(angle + turn), y - 7 * Math.sin(angle + turn)];
  return [[x, y], side(-0.45), side(0.45)].join(' ');
}
