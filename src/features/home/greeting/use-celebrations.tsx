import { useCallback, useEffect, useState } from 'react';

import { spectacleProvider } from '../../../core/design/celebrations/spectacle-controller';
import { replayMascotState } from '../../../core/mascot/animator';
import { useMascotAnimator } from '../../../core/mascot/companion';
import { MascotView } from '../../../core/mascot/mascot-view';
import { clockProvider } from '../../../core/platform/clock';
import type { Duration } from '../../../core/records/time';
import { usePageInFront } from '../../../core/router/page-in-front';
import { useNotifier, useScope, useWatch } from '../../../core/state/react';
import { both } from '../../../core/text/language';
import { activeTourProvider } from '../../../core/tours/active-tour';
import { useTourComes } from '../../../core/tours/wanted-tours';
import { homeControllerProvider } from '../data/home-controller';

/** Shows once what the last load has found to celebrate, as soon as the learner can see it. */
export function useCelebrations(): {
  /** The days of a streak to praise now. */
  readonly milestone: number | null;
  readonly hasConfetti: boolean;
} {
  const scope = useScope();
  const isInFront = usePageInFront();
  const tourComes = useTourComes('welcome');
  const tour = useWatch(activeTourProvider);
  const isFree = isInFront && !tourComes && tour === null; // a tour would cover it
  const [{ pending, celebratedLevel, celebratedMilestone }, home] =
    useNotifier(homeControllerProvider);
  const [milestone, praise] = useForAWhile<number>(6000);
  const [confetti, throwConfetti] = useForAWhile<true>(3500);
  useEffect(() => {
    if (!isFree || pending.length === 0) return;
    home.clearCelebrations();
    if (pending.includes('levelUp')) {
      scope.control(spectacleProvider).showSpectacle(levelUp(celebratedLevel));
    }
    if (pending.includes('streakMilestone')) praise(celebratedMilestone);
    if (pending.some((one) => one !== 'levelUp')) throwConfetti(true);
  }, [isFree, pending, celebratedLevel, celebratedMilestone, home, scope, praise, throwConfetti]);
  return { milestone, hasConfetti: confetti !== null };
}

/** A value that goes away by itself; a new one has its whole time again. */
function useForAWhile<T>(stay: Duration): [T | null, (value: T) => void] {
  const clock = useWatch(clockProvider);
  const [shown, show] = useState<{ readonly value: T } | null>(null);
  useEffect(() => (shown ? clock.after(stay, () => show(null)) : undefined), [clock, stay, shown]);
  return [shown?.value ?? null, useCallback((value: T) => show({ value }), [])];
}

const levelUp = (level: number) => ({
  kind: 'levelUp' as const,
  title: both('Level up', 'Naik level'),
  subtitle: both(`You reached Level ${level}`, `Kamu mencapai Level ${level}`),
  figure: JumpingKarasu,
});

function JumpingKarasu() {
  const karasu = useMascotAnimator('karasu');
  useEffect(() => replayMascotState(karasu, 'econLevelUp'), [karasu]);
  return <MascotView animator={karasu} size="md" />;
}
