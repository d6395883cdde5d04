import type { ReactNode } from 'react';

import { Note } from '../../../core/design/components/note';
import { SettingSaveBadge } from '../../../core/design/components/setting-row';
import { settingsSyncControllerProvider } from '../../../core/settings/settings-sync';
import { useWatch } from '../../../core/state/react';
import { both, useText, type Both } from '../../../core/text/language';
import { rowKey, staysOnDevice, type SettingEntry } from '../setting-entry';
import { settingsDivergenceProvider, type SettingsDivergence } from './settings-divergence';

/** The last change did not reach the account. Until another one could, nothing is changed. */
export const useSettingsSaveUnreachable = (): boolean =>
  useWatch(settingsSyncControllerProvider, ({ saveState }) => saveState === 'unreachable');

/** Loud only where the change was made: all rows say it, and one of them is meant. */
export const OfflineSaveNote = ({ isMeant = false }: { isMeant?: boolean }) => (
  <Note tone={isMeant ? 'warn' : 'muted'}>{useText()(offlineNote)}</Note>
);

interface RowSaveState {
  readonly badge: ReactNode;
  readonly note: ReactNode;
  readonly isLocked: boolean;
}

/** How a row stands with the account, in a sign and, where there is more to say, in words. */
export function useRowSaveState(entry: SettingEntry): RowSaveState {
  const t = useText();
  const key = rowKey(entry);
  const isLocked = useSettingsSaveUnreachable() && !staysOnDevice(entry);
  const save = useWatch(settingsSyncControllerProvider, ({ saveState, keys }) =>
    keys.has(key) ? saveState : 'idle',
  );
  const divergence = useWatch(settingsDivergenceProvider, (all) => all.get(key) ?? 'none');
  const badge = (
    <SettingSaveBadge
      saving={save === 'saving'}
      saved={save === 'saved'}
      failed={save === 'refused' || save === 'unreachable'}
    />
  );
  if (isLocked) {
    return { badge, isLocked, note: <OfflineSaveNote isMeant={save === 'unreachable'} /> };
  }
  if (save === 'refused') {
    return { badge, isLocked, note: <Note tone="warn">{t(refusedNote)}</Note> };
  }
  const text = save === 'saving' ? null : divergenceNotes[divergence];
  return { badge, isLocked, note: text && <Note>{t(text)}</Note> };
}

const offlineNote = both(
  "No connection. Your last change didn't save and was put back.",
  'Koneksi terputus. Perubahan terakhir tidak tersimpan dan sudah dikembalikan.',
);
const refusedNote = both(
  "Your account didn't take this change, so it was put back.",
  'Akunmu tidak menerima perubahan ini, jadi kami kembalikan seperti semula.',
);
const divergenceNotes: Readonly<Record<SettingsDivergence, Both | null>> = {
  none: null,
  unreadableAccountValue: both(
    'Your account has a choice from a newer app version. Update the app to use it here.',
    'Akunmu menyimpan pilihan dari versi aplikasi yang lebih baru. Perbarui aplikasi untuk memakainya di sini.',
  ),
  accountDiffers: both(
    'Your account still has the old value. This phone uses what you picked here.',
    'Akunmu masih menyimpan nilai lama. Ponsel ini memakai pilihanmu di sini.',
  ),
};
