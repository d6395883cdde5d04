import type { ReactNode } from 'react';

import { localeControllerProvider } from '../../../core/account/locale';
import { SettingValueText } from '../../../core/design/components/setting-row';
import { logoutIcon } from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import type { UiLocale } from '../../../core/models/account';
import { to } from '../../../core/places';
import { useRouter } from '../../../core/router/context';
import { settingsSyncControllerProvider } from '../../../core/settings/settings-sync';
import { useScope, useWatch } from '../../../core/state/react';
import { both } from '../../../core/text/language';
import type { SettingEntry } from '../registry/setting-entry';
import { EntryRow } from '../rows/entry-row';
import { useOptionSheet } from '../rows/option-sheet';
import { useRowSaveState } from '../rows/save-state';
import { EmailRow, LinkedAccountsRow, ProfileRow, RegionRow, UsernameRow } from './account-rows';
import { useSignOut } from './sign-out';

import styles from './account-rows.module.css';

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

const languages = [
  { value: 'en', label: both('English', 'English') },
  { value: 'id', label: both('Bahasa Indonesia', 'Bahasa Indonesia') },
] as const satisfies readonly { readonly value: UiLocale; readonly label: object }[];

function LanguageRow({ entry }: Row) {
  const scope = useScope();
  const choose = useOptionSheet();
  const { isLocked, ...state } = useRowSaveState(entry);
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
      control={<SettingValueText text={locale === 'id' ? 'Bahasa Indonesia' : 'English'} />}
      {...state}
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
