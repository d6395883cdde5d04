import { useMemo } from 'react';

import { useFuriganaPreference } from '../../../core/design/components/furigana';
import { soundCuesProvider } from '../../../core/platform/sound-cues';
import { audioDuckerProvider } from '../../../core/platform/speech';
import { useWatch } from '../../../core/state/react';
import type { LessonBlockContext } from '../blocks/lesson-block-context';

/** What the lesson gives to its blocks. It stays the same object, so that no step is drawn for nothing. */
export function useLessonBlockContext(
  online: boolean,
  onGatePassed: (blockIndex: number) => void,
): LessonBlockContext {
  const furigana = useFuriganaPreference();
  const ducker = useWatch(audioDuckerProvider);
  const cues = useWatch(soundCuesProvider);
  return useMemo(
    () => ({
      level: 'n5',
      furigana,
      audio: {
        speakLessonText: async (text) => {
          await ducker.speak(text);
        },
        stopSpeaking: async () => ducker.stopSpeech(),
      },
      playCue: (cue) => cues.playCues([cue]),
      online,
      onGatePassed,
    }),
    [furigana, ducker, cues, online, onGatePassed],
  );
}
