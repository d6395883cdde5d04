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
import { StrokeReveal } from '../../../core/design/painters/ink';
import { StrokeOrderPainter } from '../../../core/design/painters/stroke-order-painter';
import { useText } from '../../../core/text/language';
import { showsOutline, type StrokeProgress } from '../grader/stroke-progress';
import { instruction } from './instruction';
import { usePen } from './use-pen';

import styles from './panel.module.css';

interface StrokeGuideProps {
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
  const isStill = usePrefersReducedMotion();
  const { trail, handlers } = usePen(onStroke);
  const [reveal] = useState(() => new StrokeReveal());
  const canDraw = props.canDraw && !isReplaying;
  const { character, currentIndex, level, mistakes } = progress;
  useAppearance(reveal, currentIndex);
  const shown = useReplay(reveal, isReplaying, strokes.outlines.length, onReplayDone);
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
        <StrokeOrderPainter
          strokes={strokes}
          strokesDone={currentIndex}
          showGhost={showsOutline(level)}
          showGrid={showsOutline(level) || level === 'guided'}
          showNext={progress.needsHint}
          demoStroke={isReplaying && !isStill ? shown : null}
          finished={isReplaying && isStill}
          reveal={reveal}
          trail={trail}
        />
        {mistakes > 0 && <span key={mistakes} className={styles.flash} />}
      </div>
    </div>
  );
}

/** An accepted stroke appears along the way of the pen. */
function useAppearance(reveal: StrokeReveal, strokesDone: number): void {
  const { duration } = useMotion(standardMotion);
  useEffect(() => {
    if (strokesDone === 0 || duration === 0) return undefined;
    return play({ duration, draw: reveal.show });
  }, [reveal, strokesDone, duration]);
}

/** Which stroke is being shown. Who wants no motion sees them all, numbered. */
function useReplay(reveal: StrokeReveal, isOn: boolean, count: number, onDone: () => void): number {
  const { duration } = useMotion(settleMotion);
  const [stroke, show] = useState(0);
  const done = useEffectEvent(onDone);
  useEffect(() => {
    if (!isOn || duration === 0) return undefined;
    const stop = play({
      duration: duration * count,
      draw(share) {
        show(Math.floor(share * count));
        reveal.show((share * count) % 1);
      },
      done: () => done(),
    });
    return () => {
      stop();
      show(0);
      reveal.show(1);
    };
  }, [reveal, isOn, duration, count]);
  return stroke;
}
