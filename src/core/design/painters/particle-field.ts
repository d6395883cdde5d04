import { inTurn, type Painter, type Size } from './painter';
import { drawParticle } from './particle-shapes';
import type { Particle, ParticleSpec } from './particles';

interface Field {
  readonly spec: ParticleSpec;
  readonly particles: readonly Particle[];
  /** Taken in turn. */
  readonly colors: readonly string[];
}

/** The particles on their way, from 0 to 1; none is left at the end. */
export const particleFieldPainter =
  ({ spec, particles, colors }: Field, progress: number): Painter =>
  (canvas, size) => {
    for (const [index, particle] of particles.entries()) {
      const { delay, spin } = particle;
      const way = delay >= 1 ? 1 : (progress - delay) / (1 - delay);
      if (way <= 0 || way >= 1) continue;
      const flown = 1 - (1 - way) ** 2;
      const column = (index + 0.5) / particles.length;
      canvas.globalAlpha = Math.min(1, way / 0.15, (1 - way) / 0.4);
      drawParticle(canvas, spec.shape, {
        ...(spec.flow === 'rain'
          ? rainingAt(column, particle, way, size)
          : flyingAt(particle, way, size)),
        turn: spin * flown * 2 * Math.PI,
        size: particle.size * growth(spec, flown),
        color: inTurn(colors, index),
      });
    }
  };

/** The particles at rest in a ring, for those who want nothing to move. */
export const particleRestPainter =
  ({ spec, particles, colors }: Field): Painter =>
  (canvas, field) => {
    for (const [index, { size }] of particles.entries()) {
      const angle = (index / particles.length) * 2 * Math.PI;
      drawParticle(canvas, spec.shape, {
        ...around(field, angle, index % 2 === 1 ? 0.38 : 0.52),
        turn: angle,
        size,
        color: inTurn(colors, index),
      });
    }
  };

/** Rings of a burst spread like waves on a pond. */
const growth = ({ flow, shape }: ParticleSpec, flown: number) =>
  flow === 'burst' && shape === 'ring' ? 1.4 * flown + 0.3 : 0.6 * flown + 0.4;

const radiusOf = ({ width, height }: Size) => Math.min(width, height) / 2;

/** The particles start a little above the middle, at the celebrated figure. */
const around = (field: Size, angle: number, distance: number) => ({
  x: field.width / 2 + Math.cos(angle) * distance * radiusOf(field),
  y: field.height * 0.4 + Math.sin(angle) * distance * radiusOf(field),
});

function flyingAt({ angle, speed, gravity }: Particle, way: number, field: Size) {
  const { x, y } = around(field, angle, speed * (1 - (1 - way) ** 2));
  const fallen = Math.max(0, (way - 0.45) / 0.55) ** 2;
  return { x, y: y + gravity * radiusOf(field) * fallen };
}

const rainingAt = (column: number, { size }: Particle, way: number, field: Size) => ({
  x: column * field.width + Math.sin(2 * Math.PI * way) * 6,
  y: way * (field.height + 2 * size) - size,
});
