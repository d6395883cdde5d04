import type { ReactNode } from 'react';

import { isSignedOut } from '../../account/account';
import { sessionProvider } from '../../account/session';
import { useWatch } from '../../state/react';
import {
  PracticeSummaryActions,
  PracticeSummaryPanel,
  type PracticeSummaryProps,
} from '../practice-summary-panel';
import type { TextVerdict } from './text-records';

/** How an attempt went: the score, what was earned, what else there is to say, and the way to the next one. */
export function TextVerdictPanel({
  verdict: { score, persisted, xpEarned, streak },
  className,
  actions,
  onRetry,
  children,
  ...counts
}: Pick<PracticeSummaryProps, 'correctCount' | 'totalCount' | 'unit' | 'details'> & {
  verdict: TextVerdict;
  className?: string | undefined;
  /** What else can be done now. */
  actions?: ReactNode;
  onRetry: () => void;
  children: ReactNode;
}) {
  const isGuest = useWatch(sessionProvider, isSignedOut);
  return (
    <div className={className}>
      <PracticeSummaryPanel
        {...counts}
        fraction={score}
        xp={persisted ? xpEarned : null}
        streakDays={streak}
        guest={isGuest}
        isBelow
      >
        {children}
        <PracticeSummaryActions look="line" onRetry={onRetry}>
          {actions}
        </PracticeSummaryActions>
      </PracticeSummaryPanel>
    </div>
  );
}
