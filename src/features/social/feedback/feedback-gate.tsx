import type { ReactNode } from 'react';

import { ForLearners } from '../../../core/account/for-learners';
import { forumIcon } from '../../../core/design/icons/catalogue';
import { useText } from '../../../core/text/language';

/** A guest has no place where the team's answer could arrive. */
export function FeedbackGate({ children }: { children: ReactNode }) {
  const t = useText();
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
