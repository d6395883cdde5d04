import { PracticeSummaryPanel } from '../../core/practice/practice-summary-panel';
import { CollectedWordsSection } from './collected-words-section';
import { DiscoveryGuestNote, type DiscoveryVisit } from './discovery-body';

import styles from './discovery.module.css';

/** What the whole visit has come to. */
export function DiscoveryFinishView({
  state: { ledger, session },
  discovery,
  isGuest,
  openEntry,
  onSignIn,
  onHome,
}: DiscoveryVisit & { readonly onHome: () => void }) {
  const { startedAt } = ledger;
  const elapsed = startedAt && session.endedAt && session.endedAt - startedAt;
  return (
    <div className={styles.body}>
      <PracticeSummaryPanel
        fraction={ledger.accuracy}
        correctCount={ledger.correct}
        totalCount={ledger.answered}
        unit="word"
        xp={ledger.xpEarned}
        streakDays={ledger.streak}
        elapsed={elapsed && Math.max(0, elapsed)}
        guest={isGuest}
        onSignIn={onSignIn}
        onRetry={() => discovery.restartDiscovery()}
        onHome={onHome}
      >
        {isGuest && <DiscoveryGuestNote />}
        <CollectedWordsSection words={ledger.collected} openEntry={openEntry} />
      </PracticeSummaryPanel>
    </div>
  );
}
