import { runCommand } from '../../core/design/overlay/command';
import type { Result } from '../../core/network/failure';
import type { Command } from '../../core/state/commands';
import type { Ref } from '../../core/state/ref';
import { both } from '../../core/text/language';
import { collectWord, showCollectRefusal, type Collected } from '../collection/collect-word';

/** The name of the command, for `useIsBusy`. */
export const collecting = (wordId: number): string => `collect:${wordId}`;

/** What has become of a word that was collected without a connection. */
export const waits = both(
  'Saved on this phone. It reaches your collection once there is a signal.',
  'Tersimpan di ponsel. Nanti masuk ke koleksimu begitu ada sinyal.',
);

interface Shown extends Pick<Command<unknown>, 'show' | 'putBack'> {
  /** The server has it. The button rests until this is done too. */
  readonly taken?: () => Promise<void>;
}

/** Collects a word that a page shows. When it is refused, the learner hears why. */
export async function collectShown(
  ref: Ref,
  wordId: number,
  { taken, ...change }: Shown,
): Promise<Result<Collected> | null> {
  const send = async () => {
    const answer = await collectWord(ref, wordId);
    if (answer.is === 'Ok' && answer.value === 'arrived') await taken?.();
    return answer;
  };
  const answer = await runCommand(ref, collecting(wordId), { ...change, send });
  if (answer?.is === 'Err') showCollectRefusal(ref, answer.failure);
  return answer;
}
