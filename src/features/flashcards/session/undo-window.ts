import { useEffect, useState } from 'react';

import { clockProvider } from '../../../core/platform/clock';
import { onResume } from '../../../core/platform/lifecycle';
import { useWatch } from '../../../core/state/react';
import { canUndoNow, type ReviewSessionState } from './review-session-state';
import { undoWindow } from './undo';

/** Whether the last grade can still be taken back; turns false by itself when its time is over. */
export function useCanUndo(state: ReviewSessionState): boolean {
  const clock = useWatch(clockProvider);
  const [, look] = useState(0);
  const gradedAt = state.lastGraded?.gradedAt ?? null;
  useEffect(() => {
    if (gradedAt === null) return;
    const lookAgain = () => look((times) => times + 1);
    const stopWaiting = clock.after(undoWindow - (clock.now() - gradedAt), lookAgain);
    const stopListening = onResume(lookAgain); // timers sleep while the page is put aside
    return () => {
      stopWaiting();
      stopListening();
    };
  }, [gradedAt, clock]);
  return canUndoNow(state, clock.now());
}
