import { useEffect, useRef } from 'react';

import { Note } from '../../../core/design/components/note';
import { LoadingStateView } from '../../../core/design/components/states';
import { favoriteIcon } from '../../../core/design/icons/catalogue';
import { clockProvider } from '../../../core/platform/clock';
import { useWatch } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import type { MatchController } from '../live/match-controller';
import { answerPending, type MatchState } from '../live/match-state';
import type { VersusQuestion } from '../live/wire';
import { AnswerFeedback } from './answer-feedback';
import { VersusQuestionPrompt } from './question-prompt';
import { QuestionSheet } from './question-sheet';
import { useTimeIsShort } from './question-time';
import { VersusQuestionView } from './question-view';

import styles from './match.module.css';

/** The question that is open, and what became of the answer. */
export function PlayingView({ state, match }: { state: MatchState; match: MatchController }) {
  const t = useText();
  const { questions, index, answered, given, lives, lastOutcome, raceMode } = state;
  const answer = useAnswer(index, match);
  const isShort = useTimeIsShort({
    deadline: state.questionDeadline,
    total: state.timePerQuestion,
  });
  const question = questions[index];
  if (!question) {
    return (
      <LoadingStateView showLabel label={t('Waiting for others...', 'Menunggu pemain lain...')} />
    );
  }
  if (lives === 0 && !answered) return <WatchingView question={question} />;
  // In a race the field stays, so that the keyboard does.
  const key = question.type === 'kana_blitz' ? 'kana' : index;
  return (
    <div className={styles.playing}>
      <VersusQuestionView
        key={key}
        question={question}
        answered={answered}
        pending={answerPending(state)}
        given={given?.answer}
        correct={lastOutcome?.correct ?? null}
        isUrgent={isShort && !answered}
        feedback={
          lastOutcome && (!raceMode || index > 0) && <AnswerFeedback outcome={lastOutcome} />
        }
        onAnswer={answer}
      />
    </div>
  );
}

/** The others play on: there is something to read, and nothing to press. */
function WatchingView({ question }: { question: VersusQuestion }) {
  const t = useText();
  return (
    <div className={styles.playing}>
      <QuestionSheet question={{}}>
        <VersusQuestionPrompt question={question} />
      </QuestionSheet>
      <Note tone="muted" icon={favoriteIcon} title={t("You're out of lives", 'Nyawamu habis')}>
        {t(
          'Watch the others until the end. Your points still count.',
          'Tonton pemain lain sampai selesai. Poinmu tetap dihitung.',
        )}
      </Note>
    </div>
  );
}

/** Sends an answer with the time it took. */
function useAnswer(index: number, match: MatchController) {
  const clock = useWatch(clockProvider);
  const shownAt = useRef(0);
  useEffect(() => {
    shownAt.current = clock.now();
  }, [clock, index]);
  return (answer: unknown) => match.submitAnswer(answer, clock.now() - shownAt.current);
}
