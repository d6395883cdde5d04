import { sessionProvider } from '../../../core/account/session';
import { syncStatus } from '../../../core/data/sync/providers';
import { useAsk } from '../../../core/design/overlay/ask';
import { useScope } from '../../../core/state/react';
import { useText } from '../../../core/text/language';

/** Asks first: what has not reached the account waits until its learner comes back. */
export function useSignOut(): () => Promise<void> {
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
