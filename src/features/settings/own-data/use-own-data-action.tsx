import { errorCopyFor } from '../../../core/design/error-copy';
import { useOverlays } from '../../../core/design/overlay/overlays';
import type { Result } from '../../../core/network/failure';
import { to } from '../../../core/places';
import { useRouter } from '../../../core/router/context';
import { commands } from '../../../core/state/commands';
import type { Container } from '../../../core/state/container';
import { useScope } from '../../../core/state/react';
import { both, useText, type Both } from '../../../core/text/language';
import type { SettingEntry } from '../registry/setting-entry';
import { DestructiveConfirmSheet, type ConfirmCopy } from './destructive-confirm-sheet';
import { deleteAccount, resetProgress, startDataExport } from './own-data';

interface OwnDataAction {
  readonly run: (app: Container) => Promise<Result<null>>;
  readonly done: Both;
  /** What is asked before, where it cannot be taken back. */
  readonly confirm?: ConfirmCopy;
}

const actions: { readonly [id: string]: OwnDataAction } = {
  'set-data-export': {
    run: startDataExport,
    done: both('Your data is in your downloads.', 'Datamu ada di folder unduhan.'),
  },
  'set-reset-progress': {
    run: resetProgress,
    done: both('Your progress was reset.', 'Progresmu sudah direset.'),
    confirm: {
      body: both(
        'Erases all learning progress, including XP, streaks, cards, lessons, notes and Conquest. Your JLPT level and learning goal are cleared too.',
        'Semua progres belajar dihapus, termasuk XP, streak, kartu, pelajaran, catatan, dan Conquest. Level JLPT dan tujuan belajarmu juga dikosongkan.',
      ),
      note: both(
        'Your account, friends and ranked MMR stay. The first-run welcome and guided tours come back.',
        'Akun, teman, dan MMR ranked-mu tetap ada. Sambutan awal dan tur terpandu akan muncul lagi.',
      ),
      yes: both('Reset now', 'Reset sekarang'),
    },
  },
  'set-delete-account': {
    run: deleteAccount,
    done: both('Your account was deleted.', 'Akunmu sudah dihapus.'),
    confirm: {
      body: both(
        'Your account is erased for good, here and on all your devices. Match history stays, without your name.',
        'Akunmu dihapus selamanya, di sini dan di semua perangkatmu. Riwayat pertandingan tetap ada, tanpa namamu.',
      ),
      word: both('DELETE', 'HAPUS'),
      yes: both('Hold to delete', 'Tahan untuk menghapus'),
    },
  },
};

/** Does what the entry says, after one question where that is called for, and tells how it ended. */
export function useOwnDataAction({ id, title }: SettingEntry): () => Promise<void> {
  const t = useText();
  const scope = useScope();
  const router = useRouter();
  const overlays = useOverlays();
  const isConfirmed = async (copy: ConfirmCopy) =>
    (await overlays.sheet<boolean>(t(title), (close) => (
      <DestructiveConfirmSheet title={title} copy={copy} close={close} />
    ))) === true;
  return async () => {
    const action = actions[id];
    if (!action || (action.confirm && !(await isConfirmed(action.confirm)))) return;
    const answer = await scope.control(commands).run(id, { send: () => action.run(scope) });
    if (!answer) return;
    if (answer.is === 'Err') return overlays.notice(failureText(answer));
    overlays.notice(action.done);
    if (action.run === deleteAccount) router.go(to('/'));
  };
}

const failureText = ({ failure }: Extract<Result<null>, { is: 'Err' }>): Both => {
  const { title, body } = errorCopyFor(failure);
  return body ?? title;
};
