/*
 * Carries out what was chosen in the menu of a card. An action that needs a yes first goes through
 * a question, put together here in the learner's language, and only then reaches the collection
 * controller. Answering no leaves the card as it was.
 */
import { useCallback } from 'react';

import { useAsk } from '../../core/design/overlay/ask';
import type { QuestionCopy } from '../../core/design/overlay/question';
import { dictionaryWordHeadword } from '../../core/models/word-summary';
import { useScope } from '../../core/state/react';
import { both, useText, type Both } from '../../core/text/language';
import type { CollectedCard } from './collected-card';
import { collectionControllerProvider } from './collection-controller';

/**
 * `remove` deletes nothing: it asks the pause question and ends in `pauseCard`.
 */
type CardAction = 'remove' | 'reset' | 'resume';

export type OnCardAction = (action: CardAction, card: CollectedCard) => Promise<void>;

/** What the menu of a card does. Always the same function, or every tile would be drawn again. */
export function useCardActions(): OnCardAction {
  const t = useText();
  const ask = useAsk();
  const scope = useScope();
  // The function is replaced only when `t`, `ask` or `scope` is another one, so anything added to
  // the dependencies should be just as steady.
  return useCallback(
    async (action, card) => {
      const word = dictionaryWordHeadword(card);
      // Resuming skips the question, and `questionFor` has no words for it. The short circuit also
      // narrows the type, so that only `remove` and `reset` get there.
      const isMeant = action === 'resume' || (await ask(questionFor(action, word, t)));
      if (!isMeant) return;
      const collection = scope.control(collectionControllerProvider);
      if (action === 'resume') await collection.resumeCard(card.wordId, word);
      else if (action === 'reset') await collection.resetCard(card);
      else await collection.pauseCard(card);
    },
    [t, ask, scope],
  );
}

function questionFor(
  action: 'remove' | 'reset',
  word: string,
  t: (text: Both) => string,
): QuestionCopy {
  // Both texts are functions of the word and hold both languages; `t` picks one when the question
  // is asked. Only a reset is marked dangerous, as it cannot be undone.
  const { title, body, yes } = (action === 'reset' ? aboutReset : aboutPause)(word);
  return { title: t(title), body: t(body), yes: t(yes), dangerous: action === 'reset' };
}

const aboutPause = (word: string) => ({
  title: both('Pause this card?', 'Jeda kartu ini?'),
  body: both(
    `${word} stays out of your reviews until you choose Resume reviews. Its schedule picks up where it stopped.`,
    `${word} tidak muncul di review sampai kamu memilih Lanjutkan review. Jadwalnya lanjut dari posisi terakhir.`,
  ),
  yes: both('Pause card', 'Jeda kartu'),
});

const aboutReset = (word: string) => ({
  title: both('Reset progress?', 'Reset progres?'),
  body: both(
    `${word} will go back to a brand-new card. This cannot be undone.`,
    `${word} akan kembali menjadi kartu baru. Tindakan ini tidak bisa dibatalkan.`,
  ),
  yes: both('Reset progress', 'Reset progres'),
});
