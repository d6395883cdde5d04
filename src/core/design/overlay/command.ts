import { isWaiting } from '../../network/arrival';
import type { ApiFailure, Result } from '../../network/failure';
import { commands, type Command } from '../../state/commands';
import { useWatch } from '../../state/react';
import type { Scope } from '../../state/ref';
import { both, type Both } from '../../text/language';
import { savedForLater } from '../../text/saved-here';
import { errorCopyFor } from '../error-copy';
import { noticeProvider } from './notices';

export const tryAgainText = both(
  "That didn't go through. Try again in a moment.",
  'Belum berhasil. Coba beberapa saat lagi.',
);

/** Why something was not done, in a line. What a page says that could not be loaded would be wrong here. */
export function refusalText(failure: ApiFailure): Both {
  if (failure.is === 'server' || failure.is === 'notFound') return tryAgainText;
  const { title, body } = errorCopyFor(failure);
  return body ?? title;
}

/** For what is done here, and not on the server yet. */
export const sentLaterText = savedForLater('It goes out', 'Terkirim');

interface Told<Answer> extends Command<Answer> {
  /** What the learner is told afterwards. */
  readonly done?: Both;
  /** In its place, where it is safe on this device and has not arrived. */
  readonly later?: Both;
  readonly failed?: FailureText;
}
type FailureText = Both | ((failure: ApiFailure) => Both | undefined);

/**
 * Does what a row or a button asks, once, and says how it ended:
 *
 *     const answer = await runCommand(this.ref, `friend:${id}`, {
 *       show: () => this.hide(id),
 *       send: () => friends.remove(id),
 *       putBack: () => this.showAgain(id),
 *       failed: tryAgainText,
 *     });
 *
 * `useIsBusy` tells the row, and every other place that shows the same thing.
 */
export async function runCommand<Answer extends Result<unknown>>(
  ref: Pick<Scope, 'control'>,
  name: string,
  { done, later = done, failed, ...command }: Told<Answer>,
): Promise<Answer | null> {
  const answer = await ref.control(commands).run(name, command);
  if (!answer) return null;
  const text =
    answer.is === 'Err' ? textFor(answer.failure, failed) : isWaiting(answer) ? later : done;
  if (text) ref.control(noticeProvider).show({ text });
  return answer;
}

const textFor = (failure: ApiFailure, text?: FailureText) =>
  typeof text === 'function' ? text(failure) : text;

/** Whether this is being asked, from here or from anywhere else. */
export const useIsBusy = (name: string): boolean => useWatch(commands, (busy) => busy.has(name));
