import { sessionProvider } from '../../../core/account/session';
import { ErrorStateView } from '../../../core/design/components/error-state';
import { SessionPage } from '../../../core/design/components/session-page';
import { ApiFailure } from '../../../core/network/failure';
import { to } from '../../../core/places';
import { goToSignIn } from '../../../core/practice/navigation';
import { useRouter } from '../../../core/router/context';
import { useWatch } from '../../../core/state/react';
import { both, useText } from '../../../core/text/language';

/** For who has a new password, or no account any more: the server has ended their part in the match. */
export function SignedOutView() {
  const t = useText();
  const router = useRouter();
  const block = useWatch(sessionProvider, (session) =>
    session.is === 'blocked' ? session.block : null,
  );
  return (
    <SessionPage title={t('Match', 'Pertandingan')} onClose={() => router.go(to('/play/versus'))}>
      <ErrorStateView
        failure={block ? ApiFailure[block.kind]({ until: null, reason: block.reason }) : signedOut}
        titleOverride={t("You've been signed out", 'Kamu sudah keluar dari akunmu')}
        bodyOverride={block ? undefined : t(hurry)}
        onSignIn={() => goToSignIn(router)}
      />
    </SessionPage>
  );
}

const signedOut = ApiFailure.unauthorized();
/** Their seat is kept for half a minute. */
const hurry = both(
  'Sign in again now to go on with the match.',
  'Masuk lagi ke akunmu sekarang untuk melanjutkan pertandingan.',
);
