import { useEffect, useEffectEvent, useId, useState } from 'react';

import { classes } from '../../../core/design/components/classes';
import {
  settleMotion,
  standardMotion,
  useMotion,
  usePrefersReducedMotion,
} from '../../../core/design/motion/motion';
import { play } from '../../../core/design/motion/play';
import type { GridPoint, StrokeData } from '../../../core/design/painters/glyph';
import type { InkTrail } from '../../../core/design/painters/ink';
import { StrokeOrderPainter } from '../../../core/design/painters/stroke-order-painter';
import { useText } from '../../../core/text/language';
import { showsOutline, type StrokeProgress } from '../grader/stroke-progress';
import { instruction } from './instruction';
import { usePen } from './use-pen';

import styles from './panel.module.css';

export interface StrokeGuideProps {
  readonly strokes: StrokeData;
  readonly progress: StrokeProgress;
  readonly canDraw: boolean;
  /** Shows how the character is written. */
  readonly isReplaying: boolean;
  readonly onReplayDone: () => void;
  readonly onStroke: (points: readonly GridPoint[]) => void;
}

/** The square of paper on which one character is written. */
export function StrokeGuideView(props: StrokeGuideProps) {
  const { progress, strokes, isReplaying, onReplayDone, onStroke } = props;
  const t = useText();
  const hint = useId();
  const { trail, handlers } = usePen(onStroke);
  const replayed = useReplay(isReplaying, strokes.outlines.length, onReplayDone);
  const canDraw = props.canDraw && !isReplaying;
  const { character } = progress;
  return (
    <div className={styles.place}>
      <div
        role="application"
        className={classes(styles.paper, canDraw && styles.ready)}
        aria-label={t(`Writing area for ${character}`, `Bidang tulis untuk ${character}`)}
        aria-describedby={hint}
        {...(canDraw && handlers)}
      >
        <span id={hint} className="visually-hidden">
          {t(instruction)}
        </span>
        <Paper strokes={strokes} progress={progress} trail={trail} replayed={replayed} />
        {progress.mistakes > 0 && <span key={progress.mistakes} className={styles.flash} />}
      </div>
    </div>
  );
}

function Paper({
  strokes,
  progress,
  trail,
  replayed,
}: {
  strokes: StrokeData;
  progress: StrokeProgress;
  trail: InkTrail;
  replayed: number | null;
}) {
  const isStill = usePrefersReducedMotion();
  const { currentIndex, level } = progress;
  const appeared = useAppearance(currentIndex);
  const demoStroke = replayed === null || isStill ? null : Math.floor(replayed);
  return (
    <StrokeOrderPainter
      strokes={strokes}
      strokesDone={currentIndex}
      lastStrokeProgress={appeared}
      showGhost={showsOutline(level)}
      showGrid={showsOutline(level) || level === 'guided'}
      showNext={progress.needsHint}
      demoStroke={demoStroke}
      demoProgress={(replayed ?? 0) % 1}
      finished={replayed !== null && isStill}
      trail={trail}
    />
  );
}

/** An accepted stroke appears along the way of the pen. The paper stays: a new one would take too long. */
function useAppearance(strokesDone: number): number {
  const { duration } = useMotion(standardMotion);
  const [shown, show] = useState({ strokesDone: 0, share: 1 });
  useEffect(() => {
    if (strokesDone === 0 || duration === 0) return undefined;
    return play({ duration, draw: (share) => show({ strokesDone, share }) });
  }, [strokesDone, duration]);
  if (strokesDone === 0 || duration === 0) return 1;
  return shown.strokesDone === strokesDone ? shown.share : 0;
}

/** How many strokes have been shown; null while none are. Who wants no motion sees them all, numbered. */
function useReplay(isOn: boolean, count: number, onDone: () => void): number | null {
  const { duration } = useMotion(settleMotion);
  const [shown, show] = useState(0);
  const done = useEffectEvent(() => {
    show(0);
    onDone();
  });
  useEffect(() => {
    if (!isOn || duration === 0) return undefined;
    const stop = play({
      duration: duration * count,
      draw: (share) => show(share * count),
      done: () => done(),
    });
    return () => {
      stop();
      show(0);
    };
  }, [isOn, duration, count]);
  return isOn ? shown : null;
}
