import { useEffect, useMemo } from 'react';

import { useOverlays } from '../../../core/design/overlay/overlays';
import { noVoice } from '../../../core/design/use-speech';
import { audioDuckerProvider, type SpeechOutcome } from '../../../core/senses/speech';
import { useWatch } from '../../../core/state/react';
import type { Both } from '../../../core/text/language';
import type { LessonAudioHandle } from '../blocks/lesson-block-context';
import { recordingNotice } from '../blocks/recording-notice';

/**
 * Speaks for the blocks. Who asks for a sound and cannot get one is told. It falls silent when the learner
 * leaves the step.
 */
export function useLessonVoice(step: number, online: boolean): LessonAudioHandle {
  const ducker = useWatch(audioDuckerProvider);
  const overlays = useOverlays();
  useEffect(() => () => ducker.stopSpeech(), [ducker, step]);
  return useMemo(() => {
    const heard = async (sound: Promise<SpeechOutcome>, isAsked: boolean, trouble: Both) => {
      const outcome = await sound;
      if (outcome === 'unavailable' && isAsked) overlays.notice(trouble, undefined, 'upper');
      return outcome;
    };
    return {
      speakLessonText: (text, isAsked = true) => heard(ducker.speak(text), isAsked, noVoice),
      playLessonClip: (source, isAsked = true) =>
        heard(ducker.playClip(source), isAsked, recordingNotice(online)),
      stopSpeaking: async () => ducker.stopSpeech(),
    };
  }, [ducker, overlays, online]);
}
