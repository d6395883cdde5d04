/*
 * Shows the page behind an invitation link and lets the learner accept it. The token from the
 * address goes into `useJoining`, and the state that comes back drives `JoinAction`, which is also
 * given `inviteErrorText` to put a failure into words. The card names no class, since the page
 * knows only the token.
 */
import { sessionProvider } from '../../../core/account/session';
import { BackLink } from '../../../core/design/components/back-link';
import { SurfaceCard } from '../../../core/design/components/card';
import { PageFrame, PageHeader } from '../../../core/design/components/page-frame';
import { to } from '../../../core/places';
import { useWatch } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import { JoinAction } from './join-action';
import { JoinConsentNote } from './join-consent-note';
import { inviteErrorText } from './join-texts';
import { useJoining } from './use-joining';

import styles from './join.module.css';

/** Opened by a link that lets one learner in. */
export function InviteAcceptPage({ params: { token } }: { params: { readonly token: string } }) {
  const t = useText();
  // Any session state other than 'active' counts as signed out and brings up the hint to sign in
  // and open the link again.
  const isSignedIn = useWatch(sessionProvider, (session) => session.is === 'active');
  // The token is part of the key as well as the argument, so two invitations never share one key.
  const joining = useJoining(`juku:invite:${token}`, (juku) => juku.acceptClassInvite(token));
  return (
    <PageFrame width="narrow">
      <BackLink fallback={to('/juku')} />
      <PageHeader title={t('Join', 'Gabung')} />
      <div className={styles.page}>
        <SurfaceCard>
          <div className={styles.door}>
            <h2>{t("You're invited to a Juku class", 'Kamu diundang ke kelas Juku')}</h2>
          </div>
        </SurfaceCard>
        <JoinConsentNote />
        {!isSignedIn && (
          <p className={styles.muted}>
            {t('Sign in, then open this link again.', 'Masuk dulu, lalu buka tautan ini lagi.')}
          </p>
        )}
        <JoinAction
          label={t('Join class', 'Gabung kelas')}
          joining={joining}
          explain={inviteErrorText}
        />
      </div>
    </PageFrame>
  );
}
