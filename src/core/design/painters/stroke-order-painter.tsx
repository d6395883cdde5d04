import { memo, useMemo } from 'react';

import { useTextScale } from '../text-scale';
import { cssColor, mixedColor } from '../theme/color';
import { useTheme } from '../theme/theme-scope';
import { PaintedCanvas } from './canvas';
import { drawInk, type InkTrail, type StrokeReveal } from './ink';
import type { Painter } from './painter';
import { lastStrokePainter, strokeOrderPainter, type StrokeOrder } from './stroke-order';

type Progress = Omit<StrokeOrder, 'palette' | 'textScale'>;

interface Moving {
  /** What is being written. */
  readonly trail: InkTrail;
  /** How much is there of the stroke that appears last. */
  readonly reveal: StrokeReveal;
}

/**
 * The paper on which a character is written, as large as the square box around it. Each part has a canvas
 * of its own: after a stroke, and in every picture while one appears, little has to be drawn anew.
 */
export const StrokeOrderPainter = ({ trail, reveal, ...progress }: Progress & Moving) => (
  <>
    <Strokes {...progress} strokesDone={0} showNext={false} demoStroke={null} finished={false} />
    <Strokes {...progress} showGrid={false} showGhost={false} />
    <LastStroke {...progress} reveal={reveal} />
    <Pen trail={trail} />
  </>
);

const Strokes = memo(function Strokes(progress: Progress) {
  const order = useStrokeOrder(progress);
  return <PaintedCanvas painter={strokeOrderPainter(order)} />;
});

const LastStroke = memo(function LastStroke({
  reveal,
  ...progress
}: Progress & Pick<Moving, 'reveal'>) {
  const order = useStrokeOrder(progress);
  const painter: Painter = (canvas, size) => lastStrokePainter(order, reveal.share)(canvas, size);
  return <PaintedCanvas painter={painter} changes={reveal.changes} />;
});

const Pen = memo(function Pen({ trail }: Pick<Moving, 'trail'>) {
  const color = cssColor(useTheme().colors.accent);
  return (
    <PaintedCanvas
      painter={(canvas) => drawInk(canvas, trail.points, color)}
      changes={trail.changes}
    />
  );
});

function useStrokeOrder(progress: Progress): StrokeOrder {
  const { colors } = useTheme();
  // As for all text; larger numbers would hide the strokes.
  const textScale = Math.min(useTextScale(), 1.5);
  const palette = useMemo(
    () => ({
      // Strong enough to be traced, and far enough from what is written.
      ghost: cssColor(mixedColor(colors.inkFaint, colors.raised, 0.78)),
      ink: cssColor(colors.ink),
      highlight: cssColor(colors.infoOnSoft),
      trail: cssColor(colors.accent),
      grid: cssColor(colors.lineFaint),
      badge: cssColor(colors.accentSoft),
    }),
    [colors],
  );
  return { ...progress, palette, textScale };
}
