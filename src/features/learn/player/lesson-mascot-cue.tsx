import { useEffect } from 'react';

import { replayMascotState } from '../../../core/mascot/animator';
import { useMascotAnimator } from '../../../core/mascot/companion';
import { MascotView } from '../../../core/mascot/mascot-view';
import type { MascotState } from '../../../core/models/mascot';
import type { LessonStep } from '../data/lesson-steps';
import type { LessonPhase } from '../data/text-blocks';

/** Reacts when it first comes into view. */
export function LessonMascotCue({ state }: { state: MascotState }) {
  const animator = useMascotAnimator();
  useEffect(() => replayMascotState(animator, state), [animator, state]);
  return <MascotView animator={animator} size="sm" />;
}

/** The mascot greets at the first step and comes back for the last; in between it does not disturb. */
export function lessonStepMascotCue(
  { index, phase }: LessonStep,
  stepCount: number,
): MascotState | null {
  if (index === 0) return 'greetWelcomeBack';
  if (index !== stepCount - 1) return null;
  return phase ? phaseMascotCue[phase] : 'winPass';
}

const phaseMascotCue: Readonly<Record<LessonPhase, MascotState>> = {
  bunkei: 'teachExplain',
  donyuu: 'teachExplain',
  eizou: 'teachExplain',
  reibun: 'greetMorning',
  kaiwa: 'greetMorning',
  mondai: 'greetWelcomeBack',
  ouyou: 'greetWelcomeBack',
  hitsujun: 'effortThinking',
  renshuuA: 'winPass',
  renshuuB: 'winPass',
  renshuuC: 'winPass',
  ninshiki: 'winPass',
  hatsuon: 'winPass',
};
