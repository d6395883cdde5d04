/*
 * Stands around both feedback pages and decides what is shown in their place: a blocked session
 * gets the support letter, and others go through ForLearners with an invitation to sign in.
 */
import type { ReactNode } from 'react';

import { ForLearners } from '../../../core/account/for-learners';
import { sessionProvider } from '../../../core/account/session';
import { forumIcon } from '../../../core/design/icons/catalogue';
import { useWatch } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import { SupportLetterPage } from './support-letter-page';

/** A guest has no place where the team's answer could arrive. */
export function FeedbackGate({ children }: { children: ReactNode }) {
  const t = useText();
  const isBlocked = useWatch(sessionProvider, (session) => session.is === 'blocked');
  // Comes before the children are rendered, so for a blocked session their hooks do not run and
  // start no reading.
  if (isBlocked) return <SupportLetterPage />;
  return (
    <ForLearners
      icon={forumIcon}
      watermark="声"
      title={t('Feedback', 'Masukan')}
      invitation={t(
        "Sign in first so the team's reply can reach you.",
        'Masuk dulu supaya balasan dari tim bisa sampai ke kamu.',
      )}
    >
      {children}
    </ForLearners>
  );
}
