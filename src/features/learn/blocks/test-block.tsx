import { Suspense } from 'react';
import { render } from 'vitest-browser-react';

import { readLessonBlock } from '../data/lesson-block';
import type { LessonBlockContext } from './lesson-block-context';
import { LessonBlockFrame } from './lesson-block-frame';

/** A lesson without a voice, for tests. */
export const testContext: LessonBlockContext = {
  audio: {
    speakLessonText: () => Promise.resolve('spoken'),
    playLessonClip: () => Promise.resolve('spoken'),
    stopSpeaking: () => Promise.resolve(),
  },
  playsItself: true,
  playCue: () => undefined,
  online: true,
  onGatePassed: () => undefined,
};

/** Draws a block as the lesson document has it. */
export const showBlock = (json: object, context: Partial<LessonBlockContext> = {}) =>
  render(
    <Suspense>
      <LessonBlockFrame
        block={readLessonBlock(json)}
        blockIndex={7}
        context={{ ...testContext, ...context }}
        stepNumber={1}
        stepCount={1}
        note={null}
      />
    </Suspense>,
  );
