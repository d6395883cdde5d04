import { sessionProvider } from '../../core/account/session';
import { syncStatus } from '../../core/data/sync/providers';
import { Button } from '../../core/design/components/button';
import { List, ListRow } from '../../core/design/components/card';
import { PageFrame, PageHeader } from '../../core/design/components/page-frame';
import {
  alternateEmailIcon,
  lockResetIcon,
  logoutIcon,
  mailIcon,
} from '../../core/design/icons/catalogue';
import { useAsk } from '../../core/design/overlay/ask';
import { to } from '../../core/places';
import { useRouter } from '../../core/router/context';
import { useScope, useWatch } from '../../core/state/react';
import { useText } from '../../core/text/language';
import { useUsernameEditor } from './username/username-editor';

export function AccountPage() {
  const t = useText();
  const router = useRouter();
  const account = useWatch(sessionProvider, (session) =>
    session.is === 'active' ? session.account : null,
  );
  const signOut = useSignOut();
  const editUsername = useUsernameEditor();
  if (!account) return null; // on the way to sign-in
  return (
    <PageFrame>
      <PageHeader title={t('Account', 'Akun')} />
      <List>
        <ListRow icon={mailIcon} title={account.displayName} caption={account.email} />
        <ListRow
          icon={alternateEmailIcon}
          title={t('Username', 'Nama pengguna')}
          caption={account.username ? `@${account.username}` : t('Not set', 'Belum diatur')}
          onTap={() => void editUsername()}
        />
        <ListRow
          icon={lockResetIcon}
          title={t('New password', 'Kata sandi baru')}
          caption={t('We send a link to your email', 'Kami kirim tautan ke emailmu')}
          onTap={() => void router.push(to('/auth/forgot-password'))}
        />
        <Button look="line" wide icon={logoutIcon} onTap={() => void signOut()}>
          {t('Sign out', 'Keluar')}
        </Button>
      </List>
    </PageFrame>
  );
}

/** Asks first: what has not reached the account waits until its learner comes back. */
function useSignOut(): () => Promise<void> {
  const t = useText();
  const scope = useScope();
  const ask = useAsk();
  return async () => {
    const pending = scope.read(syncStatus)?.pending ?? 0;
    const copy = {
      title: t('Sign out?', 'Keluar dari akun?'),
      body:
        pending === 0
          ? t('Everything you did is on your account.', 'Semua yang kamu kerjakan ada di akunmu.')
          : t(
              'Some of what you did has not reached your account yet. It is kept on this device and sent when you sign in here again.',
              'Sebagian yang kamu kerjakan belum sampai ke akunmu. Itu tetap tersimpan di perangkat ini dan dikirim saat kamu masuk lagi di sini.',
            ),
      yes: t('Sign out', 'Keluar'),
    };
    if (await ask(copy)) await scope.control(sessionProvider).signOut();
  };
}
