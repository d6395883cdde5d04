import { useEffect } from 'react';

import { useOverlays } from '../../../core/design/overlay/overlays';
import { hapticsProvider } from '../../../core/platform/haptics';
import { soundCuesProvider } from '../../../core/platform/sound-cues';
import { useNotifier, useWatch } from '../../../core/state/react';
import { noticeCopy } from './notice-copy';
import { reviewSessionControllerProvider } from './review-session-controller';

/** Tells the learner what the session has to say. */
export function useSessionNotices(): void {
  const overlays = useOverlays();
  const haptics = useWatch(hapticsProvider);
  const sounds = useWatch(soundCuesProvider);
  const [{ notice }, controller] = useNotifier(reviewSessionControllerProvider);
  useEffect(() => {
    if (!notice) return;
    const copy = noticeCopy(notice);
    // The grades are at the lower edge.
    if (copy) overlays.notice(copy, undefined, 'upper');
    if (notice.is === 'mastered') {
      haptics('heavy');
      sounds.playCues(['unlock']);
    }
    controller.clearSessionNotice();
  }, [notice, controller, overlays, haptics, sounds]);
}
