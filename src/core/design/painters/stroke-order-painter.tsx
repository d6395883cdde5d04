import { memo, useMemo } from 'react';

import { useTextScale } from '../text-scale';
import { cssColor } from '../theme/color';
import { useTheme } from '../theme/theme-scope';
import { PaintedCanvas } from './canvas';
import { drawInk, type InkTrail } from './ink';
import type { Painter } from './painter';
import { strokeOrderPainter, type StrokeOrder } from './stroke-order';

type Progress = Omit<StrokeOrder, 'palette' | 'textScale'>;

/** The paper on which a character is written, as large as the square box around it. */
export function StrokeOrderPainter({
  trail,
  ...progress
}: Progress & {
  /** What is being written. */
  readonly trail: InkTrail;
}) {
  const { colors } = useTheme();
  const pen = useMemo<Painter>(
    () => (canvas) => drawInk(canvas, trail.points, cssColor(colors.accent)),
    [trail, colors],
  );
  return (
    <>
      <Character {...progress} />
      <PaintedCanvas painter={pen} changes={trail.changes} />
    </>
  );
}

/** On a canvas of its own: it need not be drawn again at every move of the pen. */
const Character = memo(function Character(progress: Progress) {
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
  return <PaintedCanvas painter={strokeOrderPainter({ ...progress, palette, textScale })} />;
});
