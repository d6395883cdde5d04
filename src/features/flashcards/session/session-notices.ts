import { useEffect } from 'react';

import { useOverlays } from '../../../core/design/overlay/overlays';
import { replayMascotState, type MascotAnimator } from '../../../core/mascot/animator';
import { hapticsProvider } from '../../../core/senses/haptics';
import { soundCuesProvider } from '../../../core/senses/sound-cues';
import { useNotifier, useWatch } from '../../../core/state/react';
import { noticeReactions } from './mascot-reactions';
import { noticeCopy } from './notice-copy';
import type { ReviewSession } from './review-session-controller';

/** Tells the learner what the session has to say. */
export function useSessionNotices(session: ReviewSession, mascot: MascotAnimator): void {
  const overlays = useOverlays();
  const haptics = useWatch(hapticsProvider);
  const sounds = useWatch(soundCuesProvider);
  const [{ notice, isFinished }, controller] = useNotifier(session);
  useEffect(() => {
    if (!notice) return;
    // At the end the sheet says it. Until then the grades are at the lower edge.
    const copy = isFinished ? null : noticeCopy(notice);
    if (copy) overlays.notice(copy, undefined, 'upper');
    const reaction = noticeReactions[notice.is];
    if (reaction) replayMascotState(mascot, reaction);
    if (notice.is === 'mastered') {
      haptics('heavy');
      sounds.playCues(['unlock']);
    }
    controller.clearSessionNotice();
  }, [notice, isFinished, controller, overlays, haptics, sounds, mascot]);
}
