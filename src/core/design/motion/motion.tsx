import { createContext, useContext, type ReactNode } from 'react';

import type { MotionPreference } from '../../models/design';
import type { Duration } from '../../records/time';
import { useMediaQuery } from '../media-query';
import { overshootCurve, standardCurve, travelCurve, type Curve } from './curves';

export interface MotionToken {
  readonly duration: Duration;
  readonly curve: Curve;
}

export const standardMotion: MotionToken = { duration: 220, curve: standardCurve };
export const settleMotion: MotionToken = { duration: 380, curve: standardCurve };
export const travelMotion: MotionToken = { duration: 380, curve: travelCurve };
export const celebrateMotion: MotionToken = { duration: 700, curve: overshootCurve };

const Preference = createContext<MotionPreference>('system');

export function MotionScope({
  preference,
  children,
}: {
  preference: MotionPreference;
  children: ReactNode;
}) {
  return <Preference value={preference}>{children}</Preference>;
}

/** The learner's choice, else the device's. */
export function usePrefersReducedMotion(): boolean {
  const preference = useContext(Preference);
  const deviceReduces = useMediaQuery('(prefers-reduced-motion: reduce)');
  return preference === 'system' ? deviceReduces : preference === 'reduced';
}

/** A duration of zero means no animation at all: show the end at once. */
export function useMotion(token: MotionToken): MotionToken {
  return usePrefersReducedMotion() ? { ...token, duration: 0 } : token;
}
