/*
 * Chooses the button below the practice from the phase of the session: start, a busy one while
 * loading, or the bar of the question. Within that bar a typed question first offers giving up and
 * checking; once its verdict is in, the button to go on takes their place. Presses go to the
 * controller or to the shared typed text, and the next state decides what is drawn here.
 */
import { useEffect, useRef } from 'react';

import { Button } from '../../core/design/components/button';
import { deviceClock } from '../../core/platform/clock';
import { useText } from '../../core/text/language';
import type { TypedReading } from './typed-reading';
import type { WordPracticeController } from './word-practice-controller';
import {
  canAdvance,
  canAnswer,
  canStart,
  currentQuestion,
  pendingRepeatCount,
  queueIsEmpty,
  type WordPracticeState,
} from './word-practice-state';

import styles from './word-practice.module.css';

interface BarProps {
  readonly state: WordPracticeState;
  readonly practice: WordPracticeController;
  readonly typed: TypedReading;
}

/** The next press. Whatever it is, it stands in the same place. */
export function WordPracticeActionBar(props: BarProps) {
  const { state, practice } = props;
  const t = useText();
  switch (state.session.phase) {
    case 'setup':
      // A ride starts without a press, and while the server counts as unreachable no start is
      // offered.
      if (practice.key || state.unreachable) return null;
      return (
        <Button wide disabled={!canStart(state)} onTap={() => void practice.startSession()}>
          {t('Start practicing', 'Mulai berlatih')}
        </Button>
      );
    case 'loading':
      return (
        <Button wide busy>
          {t('Building your session...', 'Menyiapkan sesimu...')}
        </Button>
      );
    case 'running':
    case 'feedback':
    case 'submitting':
      return <QuestionBar {...props} />;
    case 'summary':
    case 'halted':
    case 'exited':
      return null;
  }
}

function QuestionBar({ state, practice, typed }: BarProps) {
  const t = useText();
  const { showingCorrect } = state;
  // A choice is answered in the question itself, so its bar has the button to go on from the
  // beginning, disabled until canAdvance allows it.
  const isTyped = currentQuestion(state)?.is === 'WordReadingQuestion';
  return (
    <div className={styles.bar}>
      {isTyped && showingCorrect === null ? (
        <div className={styles.pair}>
          <Button look="line" disabled={!canAnswer(state)} onTap={typed.giveUp}>
            {t('Give up', 'Menyerah')}
          </Button>
          <Button disabled={!canAnswer(state)} onTap={typed.check}>
            {t('Check', 'Periksa')}
          </Button>
        </div>
      ) : (
        <NextButton state={state} takesFocus={isTyped} onTap={() => void practice.advance()} />
      )}
      <RetryCountCaption count={pendingRepeatCount(state)} />
    </div>
  );
}

/** Its line is kept free, so that the buttons stay where they are. */
function RetryCountCaption({ count }: { count: number }) {
  const t = useText();
  return (
    <p className={styles.waiting}>{count > 0 && t(`${count} to retry`, `${count} akan diulang`)}</p>
  );
}

/** After a typed answer the keyboard goes on with it: Enter, and the next word is there. */
function NextButton({
  state,
  takesFocus,
  onTap,
}: {
  state: WordPracticeState;
  takesFocus: boolean;
  onTap: () => void;
}) {
  const t = useText();
  const box = useRef<HTMLDivElement>(null);
  // While the session is being saved the button is busy instead of disabled, whatever canAdvance
  // says.
  const isSaving = state.session.submitKey !== null;
  // The button replaces the typed pair when the verdict falls, so this runs anew for every typed
  // answer. The canceller that after returns serves as the cleanup: a button that is gone before
  // the timer fires takes no focus. The ref is on the box, and the button is looked up inside it.
  useEffect(() => {
    if (!takesFocus) return undefined;
    // The Enter that has checked the answer must not press it as well.
    return deviceClock.after(0, () =>
      box.current?.querySelector('button')?.focus({ preventScroll: true }),
    );
  }, [takesFocus]);
  return (
    <div ref={box}>
      <Button wide busy={isSaving} disabled={!isSaving && !canAdvance(state)} onTap={onTap}>
        {isSaving
          ? t('Saving your session', 'Menyimpan sesimu')
          : queueIsEmpty(state)
            ? t('See results', 'Lihat hasil')
            : t('Next', 'Lanjut')}
      </Button>
    </div>
  );
}
