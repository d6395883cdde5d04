import { runCommand } from '../../core/design/overlay/command';
import { noticeProvider } from '../../core/design/overlay/notices';
import type { CollectRefusal } from '../../core/models/dictionary';
import type { Command } from '../../core/state/commands';
import type { Ref } from '../../core/state/ref';
import { both, type Both } from '../../core/text/language';
import { collectWord, refusalFor } from '../collection/collect-word';

/** The name of the command, for `useIsBusy`. */
export const collecting = (wordId: number): string => `collect:${wordId}`;

const refusals: Readonly<Record<CollectRefusal, Both>> = {
  archived: both(
    "This word is archived and can't be added to your collection.",
    'Kata ini sudah diarsipkan dan tidak bisa ditambahkan ke koleksi.',
  ),
  other: both(
    "This word wasn't added to your collection. Try again in a moment.",
    'Kata ini belum masuk ke koleksimu. Coba beberapa saat lagi.',
  ),
};

interface Shown extends Pick<Command<unknown>, 'show' | 'putBack'> {
  /** The server has it. The button rests until this is done too. */
  readonly taken?: () => Promise<void>;
}

/** Collects a word that a page shows. When it is refused, the learner hears why. */
export async function collectShown(
  ref: Ref,
  wordId: number,
  { taken, ...change }: Shown,
): Promise<void> {
  const send = async () => {
    const answer = await collectWord(ref, wordId);
    if (answer.is === 'Ok') await taken?.();
    return answer;
  };
  const answer = await runCommand(ref, collecting(wordId), { ...change, send });
  if (answer?.is !== 'Err') return;
  ref.control(noticeProvider).show({ text: refusals[refusalFor(answer.failure)] });
}
