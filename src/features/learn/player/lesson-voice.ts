import { useEffect, useMemo } from 'react';

import { useOverlays } from '../../../core/design/overlay/overlays';
import { noVoice } from '../../../core/design/use-speech';
import { audioDuckerProvider } from '../../../core/platform/speech';
import { useWatch } from '../../../core/state/react';
import type { LessonAudioHandle } from '../blocks/lesson-block-context';

/** Speaks for the blocks. Who asks for a sound and cannot get one is told. It falls silent with the lesson. */
export function useLessonVoice(): LessonAudioHandle {
  const ducker = useWatch(audioDuckerProvider);
  const overlays = useOverlays();
  useEffect(() => () => ducker.stopSpeech(), [ducker]);
  return useMemo(
    () => ({
      speakLessonText: async (text, isAsked = true) => {
        const outcome = await ducker.speak(text);
        if (outcome === 'unavailable' && isAsked) overlays.notice(noVoice, undefined, 'upper');
        return outcome;
      },
      stopSpeaking: async () => ducker.stopSpeech(),
    }),
    [ducker, overlays],
  );
}
