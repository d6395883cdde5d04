import { PracticeSummaryPanel } from '../../core/practice/practice-summary-panel';
import { VerdictLater } from '../../core/practice/verdict-later';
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
  const { startedAt, answered, waiting } = ledger;
  const isWaiting = waiting.length > 0;
  const isOpen = isWaiting && answered === 0;
  const elapsed = startedAt && session.endedAt && session.endedAt - startedAt;
  return (
    <div className={styles.body}>
      {isWaiting && <VerdictLater />}
      <PracticeSummaryPanel
        fraction={isOpen ? null : ledger.accuracy}
        correctCount={ledger.correct}
        totalCount={answered}
        unit="word"
        xp={isOpen ? null : ledger.xpEarned}
        streakDays={ledger.streak}
        elapsed={elapsed && Math.max(0, elapsed)}
        guest={isGuest}
        onSignIn={onSignIn}
        onRetry={() => discovery.restartDiscovery()}
        onHome={onHome}
      >
        <div className={styles.kept}>
          {isGuest && <DiscoveryGuestNote />}
          <CollectedWordsSection words={ledger.collected} openEntry={openEntry} />
        </div>
      </PracticeSummaryPanel>
    </div>
  );
}
