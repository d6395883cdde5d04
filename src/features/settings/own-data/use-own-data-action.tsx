import { refusalText } from '../../../core/design/overlay/command';
import { useOverlays } from '../../../core/design/overlay/overlays';
import type { Result } from '../../../core/network/failure';
import { to } from '../../../core/places';
import { useRouter } from '../../../core/router/context';
import { commands } from '../../../core/state/commands';
import type { Container } from '../../../core/state/container';
import { useScope } from '../../../core/state/react';
import { useText, type Both } from '../../../core/text/language';
import type { SettingEntry } from '../setting-entry';
import { DestructiveConfirmSheet, type ConfirmCopy } from './destructive-confirm-sheet';
import { deleteAccount } from './own-data';

export interface OwnDataAction {
  /** What the button says, where that is not the name of the setting. */
  readonly label?: Both;
  readonly run: (app: Container) => Promise<Result<null>>;
  readonly done: Both;
  /** For who may have got it, though no answer came. */
  readonly perhapsDone?: Both;
  /** What is asked before, where it cannot be taken back. */
  readonly confirm?: ConfirmCopy;
}

/** Does what the entry says, after one question where that is called for, and tells how it ended. */
export function useOwnDataAction(
  { id, title }: SettingEntry,
  { run, done, perhapsDone, confirm }: OwnDataAction,
): () => Promise<void> {
  const t = useText();
  const scope = useScope();
  const router = useRouter();
  const overlays = useOverlays();
  const isConfirmed = async (copy: ConfirmCopy) =>
    (await overlays.sheet<boolean>(t(title), (close) => (
      <DestructiveConfirmSheet title={title} copy={copy} close={close} />
    ))) === true;
  return async () => {
    if (confirm && !(await isConfirmed(confirm))) return;
    const answer = await scope.control(commands).run(id, { send: () => run(scope) });
    if (!answer) return;
    if (answer.is === 'Err') {
      const { failure } = answer;
      const isUnanswered = failure.is === 'network' && failure.kind === 'timeout';
      return overlays.notice((isUnanswered && perhapsDone) || refusalText(failure));
    }
    overlays.notice(done);
    if (run === deleteAccount) router.go(to('/'));
  };
}
