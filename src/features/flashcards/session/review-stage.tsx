import { IconButton } from '../../../core/design/components/button';
import { SessionPage } from '../../../core/design/components/session-page';
import { swipeIcon, undoIcon } from '../../../core/design/icons/catalogue';
import { useAsk, useLeaveQuestion } from '../../../core/design/overlay/ask';
import { replayMascotState, type MascotAnimator } from '../../../core/mascot/animator';
import { MascotView } from '../../../core/mascot/mascot-view';
import type { ReviewGrade } from '../../../core/models/flashcards';
import type { HapticCue } from '../../../core/models/senses';
import { useKeyboardOpen } from '../../../core/platform/keyboard';
import { BackHandlerScope } from '../../../core/router/back-handlers';
import { hapticsProvider } from '../../../core/senses/haptics';
import { useNotifier, useWatch } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import { TourAnchor } from '../../../core/tours/tour-anchor';
import { TourLauncher } from '../../../core/tours/tour-launcher';
import { GradeButtonRow } from '../card/grade-controls';
import { previewIntervals } from '../card/interval-label';
import { reviewLineProvider } from '../data/review-line';
import { CardPile } from './card-pile';
import { reactionTo } from './mascot-reactions';
import { OfflineStatusLine } from './offline-status-line';
import { useReviewKeys } from './review-keys';
import type { ReviewSession } from './review-session-controller';
import { currentCardOf, isLastLeaving, sessionTotal } from './review-session-state';
import { gradesAreSaved, swipeLabel, swipeQuestion } from './session-questions';
import { ReviewHintLine, SessionModeBanner, RefusedChangesLine } from './stage-lines';
import { useCanUndo } from './undo-window';

import styles from './session.module.css';

const cues: Readonly<Record<ReviewGrade, HapticCue>> = {
  again: 'medium',
  hard: 'light',
  good: 'selection',
  easy: 'selection',
};

/** The card and all that can be done with it. */
export function ReviewStage({
  session,
  mascot,
  onExit,
}: {
  session: ReviewSession;
  mascot: MascotAnimator;
  onExit: () => void;
}) {
  const t = useText();
  const ask = useAsk();
  const confirmLeaveSession = useLeaveQuestion(gradesAreSaved);
  const { now } = useWatch(reviewLineProvider);
  const playHapticCue = useWatch(hapticsProvider);
  const [state, controller] = useNotifier(session);
  const canUndo = useCanUndo(state);
  const item = currentCardOf(state);
  const { isRevealed, isEnding, swipeToGrade, reviewed } = state;
  // A typed answer is checked first, and needs the room.
  const isKeyboardOpen = useKeyboardOpen();
  const hasGrades = isRevealed || !isKeyboardOpen;

  const mayLeave = async () => {
    const isAsked = !isEnding && (reviewed > 0 || isRevealed);
    if (isAsked && !(await confirmLeaveSession())) return false;
    return controller.hasKeptGrades(state); // as was promised there
  };
  const leave = async () => {
    if (!(await mayLeave())) return;
    void controller.finishSession(); // nobody waits for the server
    onExit();
  };
  const switchSwiping = async () => {
    if (swipeToGrade) controller.setSwipeToGrade(false);
    else if (await ask(swipeQuestion(t))) controller.setSwipeToGrade(true);
  };
  const gradeCurrentCard = (given: ReviewGrade) => {
    if (!controller.canGrade()) return;
    playHapticCue(cues[given]);
    replayMascotState(mascot, reactionTo(given, state.streak));
    void controller.grade(given);
  };
  const reveal = () => controller.revealCard();
  const undo = () => void controller.undoLastGrade();
  useReviewKeys({ reveal, grade: gradeCurrentCard, undo });

  if (!item) return null;
  const total = sessionTotal(state);
  const hasLastLeft = isLastLeaving(state);
  const done = reviewed + (hasLastLeft ? 1 : 0);
  return (
    <SessionPage
      title={t(`${done} of ${total}`, `${done} dari ${total}`)}
      progress={done / total}
      closeLabel={t('End session', 'Akhiri sesi')}
      onClose={() => void leave()}
      leading={<MascotView animator={mascot} size="xs" />}
      trailing={
        <>
          <IconButton
            icon={swipeIcon}
            label={t(swipeLabel)}
            aria-pressed={swipeToGrade}
            onTap={() => void switchSwiping()}
          />
          <IconButton
            icon={undoIcon}
            label={t('Undo', 'Urungkan')}
            disabled={!canUndo}
            onTap={undo}
          />
        </>
      }
      footer={
        hasGrades && (
          <>
            <TourAnchor id="review.grades">
              <GradeButtonRow
                previews={previewIntervals(item.card, state.scheduler, now())}
                enabled={isRevealed && !isEnding}
                onGrade={gradeCurrentCard}
              />
            </TourAnchor>
            <ReviewHintLine
              kind={hasLastLeft ? null : item.content.kind}
              isRevealed={isRevealed}
              swipeToGrade={swipeToGrade}
            />
          </>
        )
      }
    >
      <BackHandlerScope onBack={() => void leave()} />
      <TourLauncher tour="flashcard" />
      <div className={styles.stage}>
        <SessionModeBanner mode={state.mode} />
        <RefusedChangesLine />
        <OfflineStatusLine queuedCount={state.queuedCount} isFromCache={state.isFromCache} />
        <TourAnchor id="review.card">
          <CardPile
            state={state}
            onReveal={reveal}
            onSwipe={swipeToGrade ? gradeCurrentCard : null}
          />
        </TourAnchor>
      </div>
    </SessionPage>
  );
}
