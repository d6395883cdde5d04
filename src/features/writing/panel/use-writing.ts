import { useEffect, useRef, useState } from 'react';

import type { GridPoint } from '../../../core/design/painters/glyph';
import { whenDrawn } from '../../../core/platform/when-drawn';
import { newUuid } from '../../../core/records/uuid';
import { both, useText } from '../../../core/text/language';
import { DrawAttempt } from '../data/draw-records';
import {
  beginCharacter,
  gradeStroke,
  prepareVerdicts,
  type StrokeProgress,
} from '../grader/stroke-progress';
import type { DrawAttemptOutcome } from '../session/draw-session-state';
import type { WritingPanelProps } from './writing-canvas-frame';

/** A character that was written to its end. It keeps its id until the server has it. */
interface Written {
  readonly attempt: DrawAttempt;
  readonly clientMutationId: string;
}

export interface Writing {
  readonly progress: StrokeProgress;
  /** The last stroke had the right shape, but was drawn from its end. */
  readonly lastBackwards: boolean;
  readonly submitting: boolean;
  readonly outcome: DrawAttemptOutcome | null;
  readonly canDraw: boolean;
  /** Read aloud. It holds until the next stroke or verdict. */
  readonly said: string | null;
  readonly takeStroke: (points: readonly GridPoint[]) => void;
  /** Sends what is written once more. */
  readonly send: () => void;
}

/** The server has refused it: without a connection it would wait on the device. */
export const notSaved = both('Not saved, try again', 'Belum tersimpan, coba lagi');

/** One character from its first stroke to the verdict. */
export function useWriting({ strokes, level, submitAttempt, now }: WritingPanelProps): Writing {
  const t = useText();
  const [progress, setProgress] = useState(() => beginCharacter(strokes.character, strokes, level));
  const [startedAt] = useState(now);
  const [lastBackwards, setBackwards] = useState(false);
  const [submitting, setSubmitting] = useState(false);
  const [outcome, setOutcome] = useState<DrawAttemptOutcome | null>(null);
  const [said, say] = useState<string | null>(null);
  // Two wrong strokes in a row are told twice.
  const announce = (text: string | null) =>
    say((last) => (last !== null && last === text ? `${text}\u200B` : text));
  const written = useRef<Written | null>(null);
  const isShown = useIsShown();
  const [blank] = useState(progress);
  useEffect(() => {
    let isNeeded = true;
    void prepareVerdicts(blank, () => isNeeded);
    return () => {
      isNeeded = false;
    };
  }, [blank]);

  const send = async () => {
    if (!written.current) return;
    setSubmitting(true);
    const { attempt, clientMutationId } = written.current;
    const result = await submitAttempt(attempt, clientMutationId);
    if (!isShown()) return;
    setSubmitting(false);
    show(result);
    if (result.is !== 'DrawAttemptKept') return;
    const verdict = await result.verdict;
    if (verdict && isShown()) show(verdict);
  };

  const show = (result: DrawAttemptOutcome) => {
    setOutcome(result);
    const isMastered = result.is === 'DrawAttemptSaved' && result.masteryAchieved;
    if (isMastered) {
      announce(t(`${progress.character} mastered.`, `${progress.character} dikuasai.`));
    } else {
      announce(result.is === 'DrawAttemptUnsaved' ? t(notSaved) : null);
    }
  };

  const takeStroke = (points: readonly GridPoint[]) => {
    const [next, verdict] = gradeStroke(progress, points);
    if (verdict === 'ignored') return;
    setProgress(next);
    setBackwards(verdict === 'backwards');
    announce(verdict === 'backwards' ? t('Wrong direction', 'Arah terbalik') : null);
    if (!next.isComplete) return;
    const attempt = new DrawAttempt({
      character: next.character,
      mistakes: next.mistakes,
      totalStrokes: next.strokes.length,
      duration: now() - startedAt,
    });
    written.current = { attempt, clientMutationId: newUuid() };
    // First the learner sees the last stroke.
    whenDrawn(() => void send());
  };

  const canDraw = !progress.isComplete;
  return {
    progress,
    lastBackwards,
    submitting,
    outcome,
    canDraw,
    said,
    takeStroke,
    send: () => void send(),
  };
}

/** A verdict that arrives after the learner has gone on is for the session alone. */
function useIsShown(): () => boolean {
  const isShown = useRef(false);
  useEffect(() => {
    isShown.current = true;
    return () => {
      isShown.current = false;
    };
  }, []);
  return () => isShown.current;
}
