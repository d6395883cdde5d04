import { useEffect } from 'react';

import { AnswerChoiceGroup } from '../../core/design/components/answer-choice-group';
import { Button } from '../../core/design/components/button';
import { PracticeSquares } from '../../core/design/components/practice-squares';
import { StudySheet } from '../../core/design/components/study-sheet';
import { popOrGoHome } from '../../core/practice/navigation';
import { framedSession, PracticeFrame } from '../../core/practice/practice-frame';
import { PracticeStatusView } from '../../core/practice/practice-status-notice';
import { PracticeSummaryPanel, sessionFigures } from '../../core/practice/practice-summary-panel';
import { usePracticeRecovery } from '../../core/practice/recovery';
import { currentItem, isOnLastPracticeItem } from '../../core/practice/session-figures';
import { useRouter } from '../../core/router/context';
import { useNotifier } from '../../core/state/react';
import { useText } from '../../core/text/language';
import { kanaQuizControllerProvider, type KanaQuizState } from './kana-quiz-controller';

/** The smallest whole practice: copy it to begin another. */
export function KanaQuizScreen() {
  const t = useText();
  const router = useRouter();
  const [state, controller] = useNotifier(kanaQuizControllerProvider);
  const start = () => void controller.start();
  const next = () => void controller.next();
  const recover = usePracticeRecovery({
    dismiss: () => controller.dismiss(),
    retry: () => void controller.retry(),
    restart: start,
  });
  useEffect(() => void controller.start(), [controller]);
  const { session, picked, correct, result } = state;
  const { status } = session;
  const verdict = picked === correct ? t('Correct!', 'Benar!') : t('Incorrect', 'Kurang tepat');
  return (
    <PracticeFrame
      {...framedSession(session, correct && verdict)}
      title={t('Kana quiz', 'Kuis kana')}
      onRecovery={recover}
      onExit={() => popOrGoHome(router)}
      footer={
        currentItem(session) &&
        session.phase !== 'summary' && (
          <Button wide disabled={correct === null} busy={session.submitKey !== null} onTap={next}>
            {isOnLastPracticeItem(session) ? t('See results', 'Lihat hasil') : t('Next', 'Lanjut')}
          </Button>
        )
      }
    >
      {status?.placement === 'screen' ? (
        <PracticeStatusView shape={status} onRecovery={recover} />
      ) : session.phase === 'summary' ? (
        <PracticeSummaryPanel
          {...sessionFigures(session)}
          xp={result}
          guest={false}
          onRetry={start}
        />
      ) : (
        <Question state={state} onAnswer={(answer) => void controller.answer(answer)} />
      )}
    </PracticeFrame>
  );
}

function Question({
  state,
  onAnswer,
}: {
  state: KanaQuizState;
  onAnswer: (answer: string) => void;
}) {
  const t = useText();
  const question = currentItem(state.session);
  if (!question) return null;
  return (
    <StudySheet
      paper="pad"
      left={state.session.items.length - state.session.index - 1}
      head={t('How does it sound?', 'Bagaimana bunyinya?')}
      foot={
        <AnswerChoiceGroup
          label={t('Answer choices', 'Pilihan jawaban')}
          choices={question.choices.map((value) => ({ value, label: value }))}
          selected={state.picked}
          correct={state.correct}
          revealed={state.correct !== null}
          pending={state.picked !== null && state.correct === null}
          onSelect={onAnswer}
        />
      }
    >
      <PracticeSquares text={question.kana} size={72} />
    </StudySheet>
  );
}
