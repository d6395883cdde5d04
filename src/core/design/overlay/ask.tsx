import { useCallback } from 'react';

import { both, useText, type Both } from '../../text/language';
import { useOverlays } from './overlays';
import { Question, type QuestionCopy } from './question';

/** `await ask(copy)` puts a question to the learner. True only when they say yes. */
export function useAsk(): (copy: QuestionCopy) => Promise<boolean> {
  const overlays = useOverlays();
  return useCallback(
    async (copy) => {
      const answer = await overlays.dialog<boolean>(copy.title, (close) => (
        <Question copy={copy} close={close} />
      ));
      return answer === true;
    },
    [overlays],
  );
}

const unsavedIsLost = both(
  "Answers this session hasn't saved yet will be lost.",
  'Jawaban yang belum tersimpan di sesi ini akan hilang.',
);

/** Asked before the learner leaves in the middle of something. It says what becomes of their answers. */
export function useLeaveQuestion(body: Both = unsavedIsLost): () => Promise<boolean> {
  const t = useText();
  const ask = useAsk();
  return () =>
    ask({
      title: t('Leave this session?', 'Keluar dari sesi ini?'),
      body: t(body),
      no: t('Keep going', 'Lanjut dulu'),
      yes: t('Leave', 'Keluar'),
      betterNot: true,
    });
}
