/*
 * Lets a component speak Japanese text through the shared audio ducker, and tells it whether its
 * own speech is still going on. speak does the work; play adds a notice for the case that there is
 * no voice, and stop passes straight to the ducker.
 */
import { useEffect, useRef, useState } from 'react';

import { audioDuckerProvider, type SpeechOutcome } from '../senses/speech';
import { useWatch } from '../state/react';
import { both } from '../text/language';
import { useOverlays } from './overlay/overlays';

export const noVoice = both(
  'This device has no Japanese voice, so nothing can be played.',
  'Perangkat ini tidak punya suara bahasa Jepang, jadi tidak ada yang bisa diputar.',
);

/** The voice for one component. It falls silent when the component goes. */
export function useSpeech() {
  const ducker = useWatch(audioDuckerProvider);
  const overlays = useOverlays();
  const current = useRef<object | null>(null);
  const [isPlaying, setPlaying] = useState(false);
  // The ref is read when the cleanup runs, not when the effect does, so a component that has
  // nothing pending leaves the speech of others alone.
  useEffect(
    () => () => {
      if (current.current) ducker.stopSpeech();
    },
    [ducker],
  );
  const speak = async (text: string): Promise<SpeechOutcome> => {
    // A fresh object marks this request. If a second speak starts before the first resolves, the
    // first finds another object here and leaves isPlaying true for the second.
    const request = (current.current = {});
    setPlaying(true);
    const outcome = await ducker.speak(text);
    if (current.current === request) {
      current.current = null;
      setPlaying(false);
    }
    return outcome;
  };
  return {
    isPlaying,
    speak,
    /** For a play control: the learner is told when there is no voice. */
    async play(text: string): Promise<void> {
      if ((await speak(text)) === 'unavailable') overlays.notice(noVoice, undefined, 'upper');
    },
    // Does not touch isPlaying, which falls once the pending speak resolves.
    stop: () => ducker.stopSpeech(),
  };
}
