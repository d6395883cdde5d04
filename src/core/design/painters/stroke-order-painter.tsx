import { memo } from 'react';

import { useTextScale } from '../text-scale';
import { cssColor } from '../theme/color';
import { useTheme } from '../theme/theme-scope';
import { PaintedCanvas } from './canvas';
import { drawInk, type InkTrail, type StrokeReveal } from './ink';
import { lastStrokePainter, strokeOrderPainter, type StrokeOrder } from './stroke-order';

interface Paper extends Omit<StrokeOrder, 'palette' | 'textScale'> {
  /** What is being written. */
  readonly trail: InkTrail;
  /** How much is there of the stroke that appears last. */
  readonly reveal: StrokeReveal;
}

/**
 * The paper on which a character is written, as large as the square box around it. What moves has a
 * canvas of its own, so that the rest is not drawn again in every picture.
 */
export const StrokeOrderPainter = memo(function StrokeOrderPainter({
  trail,
  reveal,
  ...progress
}: Paper) {
  const { colors } = useTheme();
  // As for all text; larger numbers would hide the strokes.
  const textScale = Math.min(useTextScale(), 1.5);
  const palette = {
    ghost: cssColor(colors.lineFaint),
    ink: cssColor(colors.inkMuted),
    highlight: cssColor(colors.infoOnSoft),
    trail: cssColor(colors.accent),
    grid: cssColor(colors.lineFaint),
    badge: cssColor(colors.accentSoft),
  };
  const order = { ...progress, palette, textScale };
  return (
    <>
      <PaintedCanvas painter={strokeOrderPainter(order)} />
      <PaintedCanvas
        painter={(canvas, size) => lastStrokePainter(order, reveal.share)(canvas, size)}
        changes={reveal.changes}
      />
      <PaintedCanvas
        painter={(canvas) => drawInk(canvas, trail.points, palette.trail)}
        changes={trail.changes}
      />
    </>
  );
});
