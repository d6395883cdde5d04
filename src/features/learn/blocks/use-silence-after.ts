import { useEffect, useEffectEvent } from 'react';

import type { LessonBlockContext } from './lesson-block-context';

/** What a block has begun to say ends when the block goes. */
export function useSilenceAfter({ audio }: LessonBlockContext): void {
  const stop = useEffectEvent(() => void audio.stopSpeaking());
  useEffect(() => () => stop(), []);
}
