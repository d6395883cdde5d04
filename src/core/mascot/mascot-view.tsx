import { useMemo, useState } from 'react';

import { classes } from '../design/components/classes';
import { PaintedCanvas } from '../design/painters/canvas';
import type { Painter } from '../design/painters/painter';
import { MascotCharacter, mascotPixels, type MascotSize, type MascotState } from '../models/mascot';
import { preferences } from '../preferences/definitions';
import { usePreference } from '../preferences/preferences';
import { MascotAnimator } from './animator';
import { MascotPainter } from './mascot-painter';
import { stateInfo } from './state-info';

import styles from './mascot-view.module.css';

interface Place {
  /** A named size, or the edge in pixels. */
  readonly size?: MascotSize | number;
  /** Read aloud where the expression tells something by itself, such as a warning. */
  readonly semanticLabel?: string;
}

/**
 * A mascot. With an animator it is alive, and `replayMascotState` makes it react; with a state it is a
 * still picture. Learners who hide their mascots see nothing, and no gap.
 */
export function MascotView(
  props: Place &
    (
      | { readonly animator: MascotAnimator }
      | { readonly character?: MascotCharacter; readonly state: MascotState }
    ),
) {
  const isWanted = usePreference(preferences.mascotEnabled);
  if (!isWanted) return null;
  if ('animator' in props) return <Mascot {...props} />;
  const { character = 'karasu', state, ...place } = props;
  return <StillMascot key={`${character} ${state}`} {...{ character, state, ...place }} />;
}

/** Who accompanies this learner. */
export function useCompanion(): MascotCharacter {
  return MascotCharacter.fromWire(usePreference(preferences.mascot)) ?? 'karasu';
}

/** A mascot that a screen owns, to let it react. */
export function useMascotAnimator(character: MascotCharacter = 'karasu'): MascotAnimator {
  return useMemo(() => new MascotAnimator(character), [character]);
}

function StillMascot({
  character,
  state,
  ...place
}: Place & { readonly character: MascotCharacter; readonly state: MascotState }) {
  const [animator] = useState(() => new MascotAnimator(character, state));
  return <Mascot animator={animator} {...place} />;
}

function Mascot({
  animator,
  size = 'md',
  semanticLabel,
}: Place & { readonly animator: MascotAnimator }) {
  const edge = typeof size === 'number' ? size : mascotPixels[size];
  const painter = useMemo(() => painterOf(animator), [animator]);
  const tells = semanticLabel && stateInfo(animator.state).a11y === 'informative';
  return (
    <span
      className={classes(styles.mascot, animator.character === 'tsuru' && styles.pale)}
      style={{ width: edge, height: edge }}
      {...(tells ? { role: 'img', 'aria-label': semanticLabel } : { 'aria-hidden': true })}
    >
      <span className={styles.reach}>
        <PaintedCanvas painter={painter} changes={animator.watch} />
      </span>
    </span>
  );
}

/** Jumps and spread wings leave the square; `.reach` says how far. */
const painterOf =
  ({ renderState }: MascotAnimator): Painter =>
  (canvas, { width }) => {
    canvas.scale(width / 124, width / 124);
    canvas.translate(12, 30);
    new MascotPainter(canvas, renderState).paint();
  };
