import { useEffect, useRef } from 'react';

import { AnswerChoiceGroup } from '../../core/design/components/answer-choice-group';
import { Button } from '../../core/design/components/button';
import { PracticeSquares } from '../../core/design/components/practice-squares';
import { StudySheet } from '../../core/design/components/study-sheet';
import { announceLive } from '../../core/practice/announce-live';
import { popOrGoHome } from '../../core/practice/navigation';
import { framedSession, PracticeFrame } from '../../core/practice/practice-frame';
import { PracticeStatusView } from '../../core/practice/practice-status-notice';
import { PracticeSummaryPanel } from '../../core/practice/practice-summary-panel';
import { usePracticeRecovery } from '../../core/practice/recovery';
import {
  correctResultCount,
  currentItem,
  isOnLastPracticeItem,
  practiceElapsed,
} from '../../core/practice/session-figures';
import { useRouter } from '../../core/router/context';
import { useListen, useNotifier } from '../../core/state/react';
import { useText } from '../../core/text/language';
import { kanaQuizControllerProvider, type KanaQuizState } from './kana-quiz-controller';

/** The smallest whole practice: copy it to begin another. */
export function KanaQuizScreen() {
  const t = useText();
  const router = useRouter();
  const announcer = useRef<HTMLParagraphElement>(null);
  const [state, controller] = useNotifier(kanaQuizControllerProvider);
  const start = () => void controller.start();
  const recover = usePracticeRecovery({ retry: start, restart: start });
  useEffect(() => void controller.start(), [controller]);
  useListen(
    kanaQuizControllerProvider,
    (correct: string | null) => {
      if (correct === null) return;
      const isRight = correct === controller.state.picked;
      announceLive(announcer, isRight ? t('Correct!', 'Benar!') : t('Incorrect', 'Kurang tepat'));
    },
    ({ correct }) => correct,
  );
  const { session } = state;
  const { status } = session;
  return (
    <PracticeFrame
      {...framedSession(session)}
      title={t('Kana quiz', 'Kuis kana')}
      announcer={announcer}
      onRecovery={recover}
      onExit={() => popOrGoHome(router)}
      footer={<NextButton state={state} onNext={() => void controller.next()} />}
    >
      {status?.placement === 'screen' ? (
        <PracticeStatusView shape={status} onRecovery={recover} />
      ) : session.phase === 'summary' ? (
        <Summary state={state} onRetry={start} />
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

function NextButton({ state, onNext }: { state: KanaQuizState; onNext: () => void }) {
  const t = useText();
  const { session, correct } = state;
  if (session.items.length === 0 || session.phase === 'summary') return null;
  return (
    <Button wide disabled={correct === null} busy={session.submitKey !== null} onTap={onNext}>
      {isOnLastPracticeItem(session) ? t('See results', 'Lihat hasil') : t('Next', 'Lanjut')}
    </Button>
  );
}

const Summary = ({
  state: { session, xp },
  onRetry,
}: {
  state: KanaQuizState;
  onRetry: () => void;
}) => (
  <PracticeSummaryPanel
    fraction={correctResultCount(session) / session.items.length}
    correctCount={correctResultCount(session)}
    totalCount={session.items.length}
    unit="question"
    xp={xp}
    elapsed={practiceElapsed(session, 0)}
    guest={false}
    onRetry={onRetry}
  />
);
