import { Button } from '../../core/design/components/button';
import { Note } from '../../core/design/components/note';
import { OfflineNote } from '../../core/design/components/offline-note';
import { errorCopyFor } from '../../core/design/error-copy';
import { settingsBootstrapControllerProvider } from '../../core/settings/account-settings';
import { useNotifier } from '../../core/state/react';
import { useText } from '../../core/text/language';

/** What the account has not told, or not lately. Most settings are there without it. */
export function AccountState() {
  const t = useText();
  const [{ known, failure, isStale }, account] = useNotifier(settingsBootstrapControllerProvider);
  if (isStale) return <OfflineNote />;
  if (known || !failure) return null;
  const { icon, title } = errorCopyFor(failure);
  return (
    <Note
      tone="warn"
      icon={icon}
      title={t(title)}
      action={
        <Button look="plain" onTap={() => void account.refresh()}>
          {t('Try again', 'Coba lagi')}
        </Button>
      }
    >
      {t('Some values from your account are missing.', 'Sebagian data akunmu belum tampil.')}
    </Note>
  );
}
