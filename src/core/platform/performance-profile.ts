import { provider } from '../state/provider';
import { deviceClass } from './device-class';

/** How much decoration the device can bear. */
export interface PerformanceProfile {
  /** The share of the particles that a celebration throws. */
  readonly particles: number;
  /** Whether pages and cards have the grain of paper. */
  readonly backgrounds: boolean;
  /** How many mascots at once move in full, and how many at least blink. */
  readonly mascotFullSlots: number;
  readonly mascotBlinkSlots: number;
}

const slow: PerformanceProfile = {
  particles: 0.5,
  backgrounds: false,
  mascotFullSlots: 1,
  mascotBlinkSlots: 3,
};

const usual: PerformanceProfile = {
  particles: 1,
  backgrounds: true,
  mascotFullSlots: 3,
  mascotBlinkSlots: 6,
};

export const performanceProfile = provider('performanceProfile', (ref) =>
  ref.watch(deviceClass) === 'low' ? slow : usual,
);
