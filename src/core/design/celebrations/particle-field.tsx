import { useMemo } from 'react';

import { PaintedCanvas } from '../painters/canvas';
import { particleFieldPainter, particleRestPainter } from '../painters/particle-field';
import { spawnParticles, type ParticleSpec, type ParticleTint } from '../painters/particles';
import { cssColor } from '../theme/color';
import { useTheme } from '../theme/theme-scope';
import type { ColorName } from '../theme/tokens';

/** Small shapes that fly over the box around it while the progress goes from 0 to 1. */
export function ParticleField({
  spec,
  count,
  progress,
  still,
  seed = 7,
}: {
  spec: ParticleSpec;
  /** From `particleBudget`. */
  count: number;
  progress: number;
  /** Lies there from the start, for those who want nothing to move. */
  still: boolean;
  seed?: number;
}) {
  const theme = useTheme();
  const field = useMemo(
    () => ({
      spec,
      particles: spawnParticles(spec, count, seed),
      colors: spec.tints.map((tint) => cssColor(theme.colors[colorOf(tint)])),
    }),
    [spec, count, seed, theme],
  );
  const painter = useMemo(
    () => (still ? particleRestPainter(field) : particleFieldPainter(field, progress)),
    [field, still, progress],
  );
  return <PaintedCanvas painter={painter} />;
}

const colorOf = (tint: ParticleTint): ColorName => (tint === 'neutral' ? 'inkMuted' : tint);
