/*
 * Turns the state of saving into the badge and the note of a row. useRowSaveState looks up one
 * entry in the sync state and in the divergence map, and useSaveStateView puts the two into signs
 * and words. The state of the save comes first; a divergence is only mentioned when the save has
 * nothing to say.
 */
import type { ReactNode } from 'react';

import { Note } from '../../../core/design/components/note';
import { SettingSaveBadge } from '../../../core/design/components/setting-row';
import type { PrefSaveState } from '../../../core/settings/save-batcher';
import { settingsSyncControllerProvider } from '../../../core/settings/settings-sync';
import { useWatch } from '../../../core/state/react';
import { both, useText, type Both } from '../../../core/text/language';
import { onAccountLater } from '../../../core/text/saved-here';
import { rowKey, type SettingEntry } from '../setting-entry';
import { settingsDivergenceProvider, type SettingsDivergence } from './settings-divergence';

interface RowSaveState {
  readonly badge: ReactNode;
  readonly note: ReactNode;
}

/** How a row stands with the account, in a sign and, where there is more to say, in words. */
export function useRowSaveState(entry: SettingEntry): RowSaveState {
  const key = rowKey(entry);
  // The controller has one saveState for all the keys it holds, so a row whose key is not among
  // them must count as idle, or it would show another row's progress.
  const save = useWatch(settingsSyncControllerProvider, ({ saveState, keys }) =>
    keys.has(key) ? saveState : 'idle',
  );
  // The map holds only preferences that diverge, so a missing key means 'none'.
  const divergence = useWatch(settingsDivergenceProvider, (all) => all.get(key) ?? 'none');
  return useSaveStateView(save, divergence);
}

export function useSaveStateView(
  save: PrefSaveState,
  divergence: SettingsDivergence = 'none',
): RowSaveState {
  const t = useText();
  // 'unreachable' counts as saved in the badge, and the note below adds that the account follows
  // later.
  const badge = (
    <SettingSaveBadge
      saving={save === 'saving'}
      saved={save === 'saved' || save === 'unreachable'}
      failed={save === 'refused'}
    />
  );
  if (save === 'unreachable') return { badge, note: <Note>{t(onAccountLater)}</Note> };
  if (save === 'refused') return { badge, note: <Note tone="warn">{t(refusedNote)}</Note> };
  // While a save runs, device and account may differ simply because it has not finished, so the
  // divergence note waits.
  const text = save === 'saving' ? null : divergenceNotes[divergence];
  return { badge, note: text && <Note>{t(text)}</Note> };
}

const refusedNote = both(
  "Your account didn't take this change, so it was put back.",
  'Akunmu tidak menerima perubahan ini, jadi kami kembalikan seperti semula.',
);
/**
 * The Record type demands a line for each divergence, so a new kind will not compile until it has
 * a text or null.
 */
const divergenceNotes: Readonly<Record<SettingsDivergence, Both | null>> = {
  none: null,
  unreadableAccountValue: both(
    'Your account has a choice from a newer app version. Update the app to use it here.',
    'Akunmu menyimpan pilihan dari versi aplikasi yang lebih baru. Perbarui aplikasi untuk memakainya di sini.',
  ),
  accountDiffers: both(
    'Your account still has the old value. This device uses what you picked here.',
    'Akunmu masih menyimpan nilai lama. Perangkat ini memakai pilihanmu di sini.',
  ),
};
