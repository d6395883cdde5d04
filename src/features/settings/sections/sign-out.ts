import { sessionProvider } from '../../../core/account/session';
import { hasDraft } from '../../../core/data/draft';
import { syncStatus } from '../../../core/data/sync/providers';
import { waitingIn } from '../../../core/data/sync/sync-status';
import { useAsk } from '../../../core/design/overlay/ask';
import { clockProvider } from '../../../core/platform/clock';
import { ownPrefs } from '../../../core/platform/prefs';
import { hasUnfinishedText } from '../../../core/practice/typed-texts';
import type { Container } from '../../../core/state/container';
import { useScope } from '../../../core/state/react';
import { both, useText, type Both } from '../../../core/text/language';

/** Asks first: what has not reached the account waits until its learner comes back. */
export function useSignOut(): () => Promise<void> {
  const t = useText();
  const scope = useScope();
  const ask = useAsk();
  return async () => {
    const copy = {
      title: t('Sign out?', 'Keluar dari akun?'),
      body: t(whereItIs(scope)),
      yes: t('Sign out', 'Keluar'),
    };
    if (await ask(copy)) await scope.control(sessionProvider).signOut();
  };
}

/** Tells the learner where everything is that they did. */
export function whereItIs(app: Container): Both {
  if (waitingIn(app.read(syncStatus)) > 0) return waits;
  const [own, now] = [app.read(ownPrefs), app.read(clockProvider).now()];
  return hasDraft(own, now) || hasUnfinishedText(own, now) ? isBegun : isOnAccount;
}

const isOnAccount = both(
  'Everything you did is on your account.',
  'Semua yang kamu kerjakan ada di akunmu.',
);
const isBegun = both(
  'What you finished is on your account. What you have only begun stays on this device until you sign in here again.',
  'Yang sudah selesai ada di akunmu. Yang baru kamu mulai tetap di perangkat ini sampai kamu masuk lagi di sini.',
);
const waits = both(
  'Some of what you did has not reached your account yet. It is kept on this device and sent when you sign in here again.',
  'Sebagian yang kamu kerjakan belum sampai ke akunmu, tapi tetap tersimpan di perangkat ini dan dikirim saat kamu masuk lagi di sini.',
);
