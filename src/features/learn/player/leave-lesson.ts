import { useRef } from 'react';

import { useAsk } from '../../../core/design/overlay/ask';
import { to } from '../../../core/places';
import { useRouter } from '../../../core/router/context';
import type { Router } from '../../../core/router/router';
import { useText } from '../../../core/text/language';
import {
  lessonNeedsLeaveConfirm,
  lessonStepCount,
  type LessonPlayerState,
} from './lesson-player-state';

export const popOrGoToLearn = (router: Router): void => router.popOrGo(to('/learn'));

/** The way out of a lesson. It asks only where answers would be lost, and only once. */
export function useLeaveLesson(state: LessonPlayerState | null): () => void {
  const t = useText();
  const router = useRouter();
  const ask = useAsk();
  const asking = useRef(false);
  const leave = async ({ current }: LessonPlayerState, count: number) => {
    if (asking.current) return;
    asking.current = true;
    const isSure = await ask({
      title: t('Leave the lesson?', 'Keluar dari pelajaran?'),
      lead: t(`Step ${current + 1}/${count}`, `Langkah ${current + 1}/${count}`),
      body: t(
        'Steps you finished are saved. What you answered on this step is not.',
        'Langkah yang sudah selesai tersimpan. Jawaban di langkah ini belum.',
      ),
      no: t('Stay here', 'Tetap di sini'),
      yes: t('Leave', 'Keluar'),
      betterNot: true,
    });
    asking.current = false;
    if (isSure) popOrGoToLearn(router);
  };
  return () => {
    if (state && lessonNeedsLeaveConfirm(state)) void leave(state, lessonStepCount(state));
    else popOrGoToLearn(router);
  };
}
