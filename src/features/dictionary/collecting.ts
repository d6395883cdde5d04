import { runCommand } from '../../core/design/overlay/command';
import type { JlptLevel } from '../../core/models/jlpt-level';
import type { Ref } from '../../core/state/ref';
import type { Both } from '../../core/text/language';
import { collectWord, showCollectRefusal } from '../collection/collect-word';

/** The name of the command, for `useIsBusy`. */
export const collecting = (wordId: number): string => `collect:${wordId}`;

interface Shown {
  readonly level: JlptLevel | undefined;
  /** Shows it as collected, as soon as this device has kept that. */
  readonly show?: () => void;
  /** The server has refused it. */
  readonly putBack?: () => void;
  /** The server has it. The button rests until this is done too. */
  readonly taken?: () => Promise<void>;
  /** What the learner is told when it has to wait for a connection. */
  readonly later?: Both;
}

/** Collects a word that a page shows. When it is refused, the learner hears why. */
export async function collectShown(
  ref: Ref,
  wordId: number,
  { level, show, taken, ...told }: Shown,
): Promise<void> {
  const send = async () => {
    const answer = await collectWord(ref, wordId, { level, onKept: show });
    if (answer.is === 'Ok' && answer.value === 'arrived') await taken?.();
    return answer;
  };
  const answer = await runCommand(ref, collecting(wordId), { send, ...told });
  if (answer?.is === 'Err') showCollectRefusal(ref, answer.failure);
}
