import { useRef, useState } from 'react';

import type { LessonAudioHandle } from './lesson-block-context';

interface Playing {
  /** Its position in the scene. */
  readonly line: number | null;
  readonly isScene: boolean;
}

const silent: Playing = { line: null, isScene: false };

/** Plays a line, or all of them in order. What was playing before ends. */
export function useScenePlayer(lines: readonly string[], audio: LessonAudioHandle) {
  const [playing, show] = useState(silent);
  /** Raised by each press, so that an older run sees that its time is over. */
  const run = useRef(0);

  const play = async (positions: Iterable<number>, isScene: boolean) => {
    const mine = ++run.current;
    for (const line of positions) {
      show({ line, isScene });
      const outcome = await audio.speakLessonText(lines[line] ?? '');
      if (run.current !== mine) return;
      // Something else is playing now, or nothing can be played.
      if (outcome !== 'spoken') break;
    }
    show(silent);
  };
  return {
    playing,
    playDialogueLine: (line: number) => void play([line], false),
    playDialogueAll: () => void play(lines.keys(), true),
    stopDialogueScene: () => {
      run.current++;
      show(silent);
      void audio.stopSpeaking();
    },
  };
}
