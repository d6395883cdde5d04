import { MascotIntensity, type MascotState } from '../models/mascot';
import { stateInfo } from './state-info';

export interface IntensityProfile {
  /** How far poses go. */
  readonly amplitude: number;
  /** How long layers wait for each other. */
  readonly staggerScale: number;
  /** The most particles that one effect throws. */
  readonly burstCap: number;
  readonly springy: boolean;
  readonly fidgetRate: number;
}

export const intensityProfiles: Readonly<Record<MascotIntensity, IntensityProfile>> = {
  subtle: { amplitude: 0.45, staggerScale: 0.6, burstCap: 0, springy: false, fidgetRate: 0 },
  normal: { amplitude: 1, staggerScale: 1, burstCap: 12, springy: true, fidgetRate: 1 },
  hype: { amplitude: 1.4, staggerScale: 1.35, burstCap: 36, springy: true, fidgetRate: 1.4 },
};

/** What the state asks for, within what it bears and what the learner wants. */
export function effectiveIntensity(
  state: MascotState,
  wanted: MascotIntensity,
  isReduced: boolean,
): MascotIntensity {
  const { defaultIntensity, maxIntensity } = stateInfo(state);
  return isReduced ? 'subtle' : calmest(defaultIntensity, maxIntensity, wanted);
}

const calmest = (...intensities: readonly MascotIntensity[]): MascotIntensity =>
  MascotIntensity.members.find((intensity) => intensities.includes(intensity)) ?? 'subtle';
