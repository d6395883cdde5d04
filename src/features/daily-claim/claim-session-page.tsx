import { Button } from '../../core/design/components/button';
import { ComesIntoSight } from '../../core/design/components/in-sight';
import { arrowForwardIcon, trophyIcon } from '../../core/design/icons/catalogue';
import { PracticeFrame } from '../../core/practice/practice-frame';
import { usePracticeRecovery } from '../../core/practice/recovery';
import { both, useText, type Both } from '../../core/text/language';
import { ClaimCardView, ClaimChoices } from './claim-card-view';
import type { DailyClaimController } from './daily-claim-controller';
import {
  cardsOf,
  currentCard,
  isResolved,
  nextSealedIndex,
  type DailyClaimState,
} from './daily-claim-state';
import { PackProgressStrip } from './pack-progress-strip';

import styles from './daily-claim.module.css';

/** The cards of the pack, one after the other. Who leaves finds them as they were. */
export function ClaimSessionPage({
  state,
  claim,
}: {
  state: DailyClaimState;
  claim: DailyClaimController;
}) {
  const t = useText();
  const leave = () => void claim.backToHub();
  const recover = usePracticeRecovery({
    dismiss: () => claim.dismissStatus(),
    retry: () => void claim.retrySave(),
    restart: leave,
    widenRange: leave,
    goBack: leave,
  });
  const { cardIndex, failure, status } = state;
  const announcement = announcementOf(state);
  const cardId = currentCard(state)?.cardId;
  return (
    <PracticeFrame
      phase="running"
      title={t('Daily claim', 'Klaim harian')}
      index={cardIndex}
      total={cardsOf(state).length}
      status={failure?.is === 'network' ? null : status}
      announcement={announcement && t(announcement)}
      onRecovery={recover}
      onExit={leave}
      // However low the screen is and however large its text: all choices stay in view.
      footer={
        <div data-answers className={styles.answers}>
          <ClaimChoices
            key={cardId}
            state={state}
            onAnswer={(senseId) => void claim.answer(senseId)}
          />
          <ComesIntoSight news={isResolved(state) ? `${cardIndex}` : null}>
            <NextCardBar state={state} onNext={() => claim.next()} />
          </ComesIntoSight>
        </div>
      }
    >
      <div className={styles.session}>
        <PackProgressStrip cards={cardsOf(state)} index={cardIndex} />
        <ClaimCardView key={cardId} state={state} onRetry={() => void claim.retrySave()} />
      </div>
    </PracticeFrame>
  );
}

/** Its place is kept free, so that no answer moves when it can be pressed. */
function NextCardBar({ state, onNext }: { state: DailyClaimState; onNext: () => void }) {
  const t = useText();
  const isDone = isResolved(state) && nextSealedIndex(state) === null;
  return (
    <Button
      wide
      disabled={!isResolved(state)}
      icon={isDone ? trophyIcon : arrowForwardIcon}
      onTap={onNext}
    >
      {isDone ? t('See results', 'Lihat hasil') : t('Next card', 'Kartu berikutnya')}
    </Button>
  );
}

function announcementOf(state: DailyClaimState): Both | null {
  const meaning = currentCard(state)?.meaning ?? '';
  switch (state.verdict) {
    case 'claimed':
      return both(`Correct. ${meaning}`, `Benar. ${meaning}`);
    case 'missed':
      return both('Not that one. One attempt left.', 'Bukan yang itu. Sisa satu kesempatan.');
    case 'revealed':
      return both(
        `Out of attempts. The answer was ${meaning}.`,
        `Kesempatan habis. Jawabannya: ${meaning}.`,
      );
    case null:
      return null;
  }
}
