import type { ReactNode } from 'react';

import type { Account } from '../../../core/account/account';
import { localeControllerProvider } from '../../../core/account/locale';
import { sessionProvider } from '../../../core/account/session';
import { FoundingMemberBadge } from '../../../core/design/components/badges';
import { Note } from '../../../core/design/components/note';
import { SettingValueText } from '../../../core/design/components/setting-row';
import { logoutIcon } from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import type { UiLocale } from '../../../core/models/account';
import { to } from '../../../core/places';
import { clockProvider } from '../../../core/platform/clock';
import { settingsBootstrapControllerProvider } from '../../../core/preferences/account-settings';
import { settingsSyncControllerProvider } from '../../../core/preferences/settings-sync';
import { useRouter } from '../../../core/router/context';
import { useScope, useWatch } from '../../../core/state/react';
import { both, useText } from '../../../core/text/language';
import type { SettingEntry } from '../registry/setting-entry';
import { EntryRow } from '../rows/entry-row';
import { useOptionSheet } from '../rows/option-sheet';
import { OfflineSaveNote, useSettingsSaveUnreachable } from '../rows/save-state';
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
import { useSignOut } from './sign-out';

import styles from './account-section.module.css';

type Row = { readonly entry: SettingEntry };

export function accountRowFor(entry: SettingEntry): ReactNode {
  switch (entry.id) {
    case 'set-profile':
      return <ProfileRow entry={entry} />;
    case 'set-username':
      return <UsernameRow entry={entry} />;
    case 'set-email':
      return <EmailRow entry={entry} />;
    case 'set-connected-accounts':
      return <LinkedAccountsRow entry={entry} />;
    case 'set-region':
      return <RegionRow entry={entry} />;
    case 'set-language':
      return <LanguageRow entry={entry} />;
    case 'set-password':
      return <PasswordRow entry={entry} />;
    case 'set-sign-out':
      return <SignOutRow entry={entry} />;
    default:
      return null;
  }
}

/** Null only while its learner is leaving. */
const useAccount = (): Account | null =>
  useWatch(sessionProvider, (session) => (session.is === 'active' ? session.account : null));

function Value({ text }: { text: string | null | undefined }) {
  const t = useText();
  return <SettingValueText text={text || t(notSet)} placeholder={!text} />;
}

function ProfileRow({ entry }: Row) {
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

function UsernameRow({ entry }: Row) {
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

function EmailRow({ entry }: Row) {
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

function LinkedAccountsRow({ entry }: Row) {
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

function RegionRow({ entry }: Row) {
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

const languages = [
  { value: 'en', label: both('English', 'English') },
  { value: 'id', label: both('Bahasa Indonesia', 'Bahasa Indonesia') },
] as const satisfies readonly { readonly value: UiLocale; readonly label: object }[];

function LanguageRow({ entry }: Row) {
  const scope = useScope();
  const choose = useOptionSheet();
  const isLocked = useSettingsSaveUnreachable();
  const locale = useWatch(localeControllerProvider, (resolved) => resolved.locale);
  const pickUiLocale = async () => {
    const chosen = await choose<UiLocale>({
      title: entry.title,
      options: languages,
      selected: locale,
    });
    if (chosen) scope.control(settingsSyncControllerProvider).changeUiLocale(chosen);
  };
  return (
    <EntryRow
      entry={entry}
      control={<Value text={languages.find(({ value }) => value === locale)?.label.en} />}
      note={isLocked && <OfflineSaveNote />}
      onTap={isLocked ? undefined : () => void pickUiLocale()}
    />
  );
}

function PasswordRow({ entry }: Row) {
  const router = useRouter();
  return (
    <EntryRow
      entry={entry}
      control={<SettingValueText text="" />}
      onTap={() => void router.push(to('/auth/forgot-password'))}
    />
  );
}

function SignOutRow({ entry }: Row) {
  const signOut = useSignOut();
  return (
    <EntryRow
      entry={entry}
      control={
        <span className={styles.leave}>
          <Icon of={logoutIcon} size={18} />
        </span>
      }
      onTap={() => void signOut()}
    />
  );
}
