/*
 * Shows a short settings page whose one row leads to the account settings. A tap pushes that place
 * onto the router, and void drops the promise of the push because nothing here waits for it.
 */
import { List, ListRow } from '../../core/design/components/card';
import { PageFrame, PageHeader } from '../../core/design/components/page-frame';
import { accountCircleIcon } from '../../core/design/icons/catalogue';
import { to } from '../../core/places';
import { useRouter } from '../../core/router/context';
import { useText } from '../../core/text/language';

export function SettingsPage() {
  const t = useText();
  const router = useRouter();
  return (
    <PageFrame>
      <PageHeader title={t('Settings', 'Pengaturan')} caption="設定" />
      <List>
        <ListRow
          icon={accountCircleIcon}
          title={t('Account', 'Akun')}
          caption={t('Password and signing out', 'Kata sandi dan keluar')}
          onTap={() => void router.push(to('/settings/account'))}
        />
      </List>
    </PageFrame>
  );
}
