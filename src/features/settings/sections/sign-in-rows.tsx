import { SettingValueText } from '../../../core/design/components/setting-row';
import { logoutIcon } from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { to } from '../../../core/places';
import { useRouter } from '../../../core/router/context';
import { useText } from '../../../core/text/language';
import { MissingValue, useAccountInfo, useIsAccountLoading } from '../rows/account-info';
import { EntryRow } from '../rows/entry-row';
import type { RowProps } from '../setting-entry';
import { linkedProviderLabel } from './account-facts';
import { useSignOut } from './sign-out';

import styles from './sign-in-rows.module.css';

export function LinkedAccountsRow({ entry }: RowProps) {
  const t = useText();
  const linked = useAccountInfo(({ linkedAccounts }) => linkedAccounts);
  const isLoading = useIsAccountLoading();
  if (!linked) {
    // On its way it has the height of what is coming.
    const layout = isLoading ? 'stacked' : 'trailing';
    return <EntryRow entry={entry} layout={layout} control={<MissingValue />} />;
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

export function PasswordRow({ entry }: RowProps) {
  const router = useRouter();
  return (
    <EntryRow
      entry={entry}
      control={<SettingValueText text="" />}
      onTap={() => void router.push(to('/auth/forgot-password'))}
    />
  );
}

export function SignOutRow({ entry }: RowProps) {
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
