import { useMemo } from 'react';

import { useAudioAutoplay } from '../../../core/preferences/audio-autoplay';
import { soundCuesProvider } from '../../../core/senses/sound-cues';
import { useWatch } from '../../../core/state/react';
import type { LessonBlockContext } from '../blocks/lesson-block-context';
import { useLessonVoice } from './lesson-voice';

/** What the lesson gives to its blocks. It stays the same object, so that no step is drawn for nothing. */
export function useLessonBlockContext(
  step: number,
  online: boolean,
  onGatePassed: (blockIndex: number) => void,
): LessonBlockContext {
  const audio = useLessonVoice(step, online);
  const playsItself = useAudioAutoplay();
  const cues = useWatch(soundCuesProvider);
  return useMemo(
    () => ({
      audio,
      playsItself,
      playCue: (cue) => cues.playCues([cue]),
      online,
      onGatePassed,
    }),
    [audio, playsItself, cues, online, onGatePassed],
  );
}
