import { StaleNote } from '../../core/design/components/stale-note';
import { settingsBootstrapControllerProvider } from '../../core/settings/account-settings';
import { useNotifier } from '../../core/state/react';
import { both } from '../../core/text/language';

const missing = both(
  'Some values from your account are missing.',
  'Sebagian data akunmu belum tampil.',
);

/** What the account has not told, or not lately. Most settings are there without it. */
export function AccountState() {
  const [{ failure, stale }, account] = useNotifier(settingsBootstrapControllerProvider);
  const refresh = () => void account.refresh();
  if (stale) return <StaleNote cause={stale} onRetry={refresh} />;
  return failure && <StaleNote cause={failure} text={missing} onRetry={refresh} />;
}
