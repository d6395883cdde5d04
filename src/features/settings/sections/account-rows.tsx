import type { Account } from '../../../core/account/account';
import { sessionProvider } from '../../../core/account/session';
import { FoundingMemberBadge } from '../../../core/design/components/founding-member-badge';
import { Note } from '../../../core/design/components/note';
import { SettingValueText } from '../../../core/design/components/setting-row';
import { clockProvider } from '../../../core/platform/clock';
import { settingsBootstrapControllerProvider } from '../../../core/settings/account-settings';
import { useWatch } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import type { SettingEntry } from '../registry/setting-entry';
import { EntryRow } from '../rows/entry-row';
import { useUsernameEditor } from '../username/username-editor';
import {
  emailNote,
  linkedProviderLabel,
  notLoaded,
  notSet,
  regionLabels,
  regionNote,
  usernameNote,
} from './account-facts';

import styles from './account-rows.module.css';

type Row = { readonly entry: SettingEntry };

/** Null only while its learner is leaving. */
const useAccount = (): Account | null =>
  useWatch(sessionProvider, (session) => (session.is === 'active' ? session.account : null));

function Value({ text }: { text: string | null | undefined }) {
  const t = useText();
  return <SettingValueText text={text || t(notSet)} placeholder={!text} />;
}

export function ProfileRow({ entry }: Row) {
  const account = useAccount();
  return (
    <EntryRow
      entry={entry}
      control={
        <span className={styles.profile}>
          <FoundingMemberBadge joinedAt={account?.createdAt ?? null} />
          <Value text={account?.displayName} />
        </span>
      }
    />
  );
}

export function UsernameRow({ entry }: Row) {
  const t = useText();
  const now = useWatch(clockProvider).now();
  const openUsernameEditor = useUsernameEditor();
  const account = useAccount();
  const note = account && usernameNote(account, now);
  return (
    <EntryRow
      entry={entry}
      control={<Value text={account?.username && `@${account.username}`} />}
      note={note && <Note>{t(note)}</Note>}
      onTap={() => void openUsernameEditor()}
    />
  );
}

export function EmailRow({ entry }: Row) {
  const t = useText();
  const account = useAccount();
  const note = account && emailNote(account);
  return (
    <EntryRow
      entry={entry}
      control={<Value text={account?.email} />}
      note={note && <Note tone={account.pendingEmail ? 'info' : 'warn'}>{t(note)}</Note>}
    />
  );
}

export function LinkedAccountsRow({ entry }: Row) {
  const t = useText();
  const linked = useWatch(
    settingsBootstrapControllerProvider,
    ({ known }) => known?.value.linkedAccounts ?? null,
  );
  if (!linked) {
    return (
      <EntryRow entry={entry} control={<SettingValueText text={t(notLoaded)} placeholder />} />
    );
  }
  return (
    <EntryRow
      entry={entry}
      layout="stacked"
      control={
        <span className={styles.linked}>
          {linked.length === 0 &&
            t(
              'Nothing linked yet. You sign in with your email and password.',
              'Belum ada yang tertaut. Kamu masuk pakai email dan kata sandi.',
            )}
          {linked.map(({ provider }) => (
            <span key={provider} className={styles.provider}>
              {linkedProviderLabel(provider)}
            </span>
          ))}
        </span>
      }
    />
  );
}

export function RegionRow({ entry }: Row) {
  const t = useText();
  const now = useWatch(clockProvider).now();
  const info = useWatch(
    settingsBootstrapControllerProvider,
    ({ known }) => known?.value.region ?? null,
  );
  const note = info && regionNote(info, now);
  const missing = info ? t('Region not set', 'Wilayah belum diatur') : t(notLoaded);
  const label = info?.region ? t(regionLabels[info.region]) : null;
  return (
    <EntryRow
      entry={entry}
      control={<SettingValueText text={label ?? missing} placeholder={label === null} />}
      note={note && <Note>{t(note)}</Note>}
    />
  );
}
