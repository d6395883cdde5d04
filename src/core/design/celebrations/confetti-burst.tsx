import { useMemo } from 'react';

import { celebrateMotion, useMotion } from '../motion/motion';
import { useProgress } from '../motion/progress';
import { PaintedCanvas } from '../painters/canvas';
import { confettiFallPainter, confettiPieces, confettiRestPainter } from '../painters/confetti';
import { cssColor } from '../theme/color';
import { useTheme } from '../theme/theme-scope';
import { useCelebrationsWanted } from './celebration-scope';

interface Burst {
  readonly count: number;
  readonly seed?: number;
}

/** Throws coloured paper once over the box around it. What lies below can still be pressed. */
export function ConfettiBurst({ active, ...burst }: Burst & { readonly active: boolean }) {
  const isWanted = useCelebrationsWanted();
  return active && isWanted ? <Confetti {...burst} /> : null;
}

function Confetti({ count, seed = 7 }: Burst) {
  const { duration } = useMotion(celebrateMotion);
  const progress = useProgress(4 * duration);
  const { spark, accent, ok, info, base, warn } = useTheme().colors;
  const colors = useMemo(
    () => [spark, accent, ok, info, base, warn].map(cssColor),
    [spark, accent, ok, info, base, warn],
  );
  const pieces = useMemo(() => confettiPieces(count, seed), [count, seed]);
  const isStill = duration === 0;
  const painter = useMemo(
    () =>
      isStill ? confettiRestPainter(pieces, colors) : confettiFallPainter(pieces, colors, progress),
    [isStill, pieces, colors, progress],
  );
  return <PaintedCanvas painter={painter} />;
}
