/*
 * Brings together what the server allows, what the learner has chosen and what the system asks for
 * in reduced motion. The limits come down through a React context, and the two hooks merge them
 * with the stored preferences. Each side can only take away: a limit never switches on what the
 * learner has switched off, nor the other way round.
 */
import { createContext, useContext, type ReactNode } from 'react';

import { usePrefersReducedMotion } from '../design/motion/motion';
import { MascotIntensity } from '../models/mascot';
import { preferences } from '../preferences/definitions';
import { usePreference } from '../preferences/preferences';
import type { MascotManner } from './actor';

/** What the server allows all mascots for now. */
export interface MascotLimits {
  readonly isShown: boolean;
  /**
   * When false, mascots behave as they do for someone who prefers reduced motion.
   */
  readonly moves: boolean;
  readonly jokes: boolean;
  /**
   * A ceiling, not a setting: a calmer choice of the learner stays as it is.
   */
  readonly liveliest: MascotIntensity;
}

/**
 * Holds wherever no scope stands above, so without word from the server nothing is held back.
 */
const Limits = createContext<MascotLimits>({
  isShown: true,
  moves: true,
  jokes: true,
  liveliest: 'hype',
});

/**
 * An inner scope replaces the limits of an outer one as a whole; they are not merged.
 */
export const MascotLimitsScope = ({
  limits,
  children,
}: {
  limits: MascotLimits;
  children: ReactNode;
}) => <Limits value={limits}>{children}</Limits>;

/**
 * The preference is read first on purpose. With `isShown` on the left, `&&` would skip the hook
 * whenever mascots are hidden, and React needs the same hooks in the same order at each render.
 */
export function useMascotsShown(): boolean {
  const { isShown } = useContext(Limits);
  return usePreference(preferences.mascotEnabled) && isShown;
}

/** As the learner has chosen, and no livelier than it may be. */
export function useMascotManner(): MascotManner {
  const { moves, jokes, liveliest } = useContext(Limits);
  const isStill = usePrefersReducedMotion();
  const chosen = usePreference(preferences.mascotIntensity);
  const likesJokes = usePreference(preferences.mascotMemes);
  // The comparison below goes by position, so the members must run from calm to lively. With a
  // choice at index 2 and a limit at index 1, the limit wins; a choice at index 0 is kept.
  const order = MascotIntensity.members;
  return {
    isReduced: isStill || !moves,
    jokes: likesJokes && jokes,
    intensity: order.indexOf(chosen) > order.indexOf(liveliest) ? liveliest : chosen,
  };
}
