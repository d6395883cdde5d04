import type { Spectacle } from '../../models/design';
import type { Duration } from '../../records/time';
import type { ParticleSpec } from '../painters/particles';
import type { SpectacleFigure } from './figure';

/** How a celebration looks. */
export interface SpectaclePresentation {
  /** The higher one takes the place of the lower. */
  readonly priority: number;
  readonly figure: SpectacleFigure;
  readonly duration: Duration;
  /** Dims what lies behind. */
  readonly scrim: boolean;
  readonly particles: ParticleSpec;
}

const usual = {
  spread: 1,
  speed: 1,
  gravity: 1,
  spin: 1,
  sizeMin: 4,
  sizeMax: 10,
  delaySpread: 0.35,
};

export const spectacleTable: Readonly<Record<Spectacle, SpectaclePresentation>> = {
  tierPromotion: {
    priority: 5,
    figure: 'ribbon',
    duration: 2600,
    scrim: true,
    particles: {
      ...usual,
      count: 34,
      shape: 'chip',
      flow: 'fountain',
      tints: ['spark', 'accent'],
      spread: 1.2,
      delaySpread: 0.45,
    },
  },
  levelUp: {
    priority: 4,
    figure: 'ring',
    duration: 2200,
    scrim: true,
    particles: {
      ...usual,
      count: 24,
      shape: 'star',
      flow: 'rise',
      tints: ['spark'],
      gravity: 0,
      sizeMin: 8,
      sizeMax: 16,
    },
  },
  versusResult: {
    priority: 3,
    figure: 'banner',
    duration: 2400,
    scrim: true,
    particles: {
      ...usual,
      count: 18,
      shape: 'streak',
      flow: 'burst',
      tints: ['neutral'],
      speed: 1.3,
      spin: 0,
    },
  },
  stationCleared: {
    priority: 2,
    figure: 'stamp',
    duration: 2000,
    scrim: true,
    particles: {
      ...usual,
      count: 16,
      shape: 'petal',
      flow: 'fountain',
      tints: ['danger', 'spark'],
      speed: 0.8,
    },
  },
  masteryReached: {
    priority: 1,
    figure: 'bloom',
    duration: 1600,
    scrim: false,
    particles: {
      ...usual,
      count: 12,
      shape: 'dot',
      flow: 'burst',
      tints: ['ok'],
      speed: 0.7,
      sizeMin: 3,
      sizeMax: 6,
    },
  },
};
