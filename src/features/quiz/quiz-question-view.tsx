import { AnswerChoiceGroup } from '../../core/design/components/answer-choice-group';
import { Button } from '../../core/design/components/button';
import { QuestionScope } from '../../core/design/components/furigana';
import { JpText } from '../../core/design/components/jp-text';
import { StudySheet } from '../../core/design/components/study-sheet';
import { SentenceBuilder } from '../../core/practice/sentence-builder';
import { currentItem, currentItemAnswered } from '../../core/practice/session-figures';
import { TrackingLostNotice } from '../../core/practice/tracking-lost-notice';
import { containsKanji } from '../../core/text/kana';
import { useText } from '../../core/text/language';
import type { QuizChoiceQuestion, QuizOrderQuestion, QuizQuestion } from './data/quiz-question';
import { ChoiceAnswer, OrderAnswer, type QuizAnswer } from './data/quiz-results';
import { findHashedOrder } from './grading';
import { QuizPrompt } from './quiz-prompt';
import {
  canCheckCurrentQuestion,
  canSkip,
  currentQuizAnswer,
  currentQuizReveal,
  type QuizState,
} from './quiz-state';
import { QuizVerdict } from './quiz-verdict';

import styles from './quiz.module.css';

interface QuestionProps<Q extends QuizQuestion = QuizQuestion> {
  readonly question: Q;
  readonly state: QuizState;
  readonly onAnswer: (answer: QuizAnswer) => void;
}

/** The question that is asked now, or what became of its answer. */
export function QuizQuestionView({
  state,
  onAnswer,
  onSkip,
}: Omit<QuestionProps, 'question'> & { onSkip: () => void }) {
  const question = currentItem(state.session);
  if (!question) return null;
  const props = { state, onAnswer };
  return (
    <div className={styles.question}>
      {state.trackingLost && <TrackingLostNotice />}
      <QuestionScope isAnswered={currentItemAnswered(state.session)}>
        {question.is === 'sentenceOrder' ? (
          <OrderQuestion key={question.id} question={question} {...props} />
        ) : question.is === 'unknown' ? (
          <UnsupportedQuestion canSkip={canSkip(state)} onSkip={onSkip} />
        ) : (
          <ChoiceQuestion question={question} {...props} />
        )}
      </QuestionScope>
    </div>
  );
}

/** These show how their choices are read. For the others that would be the answer. */
const withReadings: readonly QuizQuestion['is'][] = [
  'wordForm',
  'conversation',
  'vocabSimilarity',
  'vocabMatch',
];

function ChoiceQuestion({ question, state, onAnswer }: QuestionProps<QuizChoiceQuestion>) {
  const t = useText();
  const { session, isChecking } = state;
  const answer = currentQuizAnswer(state);
  const canAnswer = canCheckCurrentQuestion(state);
  const choices = question.choices.map((label, value) => {
    const kana = withReadings.includes(question.is) ? question.choicesKana[value] : null;
    const reading = kana && !containsKanji(kana) && kana !== label ? kana : null;
    return { value, label, isJapanese: true, reading };
  });
  return (
    <StudySheet
      paper="pad"
      left={session.items.length - session.index - 1}
      head={question.instruction}
      foot={
        <AnswerChoiceGroup
          label={t('Answer choices', 'Pilihan jawaban')}
          size="large"
          choices={choices}
          selected={answer?.is === 'ChoiceAnswer' ? answer.index : null}
          correct={currentQuizReveal(state)}
          revealed={currentItemAnswered(session)}
          pending={isChecking}
          isOnlyQuestion
          onSelect={(index) => canAnswer && onAnswer(new ChoiceAnswer({ index }))}
        />
      }
    >
      <QuizPrompt question={question} />
    </StudySheet>
  );
}

function OrderQuestion({ question, state, onAnswer }: QuestionProps<QuizOrderQuestion>) {
  const answer = currentQuizAnswer(state);
  const verdict = state.session.results.get(state.session.index)?.correct;
  const words = question.fragments.map((text, index) => ({
    text,
    reading: question.fragmentsKana[index] ?? null,
    segments: question.fragmentsTokens[index] ?? [],
  }));
  return (
    <SentenceBuilder
      words={words}
      enabled={canCheckCurrentQuestion(state)}
      answered={currentItemAnswered(state.session)}
      submitted={answer?.is === 'OrderAnswer' ? answer.parts : null}
      note={
        <>
          {verdict !== undefined && <QuizVerdict correct={verdict} />}
          {verdict === false && <RightOrder question={question} />}
        </>
      }
      onSubmit={(parts) => onAnswer(new OrderAnswer({ parts }))}
    >
      {question.instruction && <p className={styles.instruction}>{question.instruction}</p>}
    </SentenceBuilder>
  );
}

function RightOrder({ question }: { question: QuizOrderQuestion }) {
  const t = useText();
  const order = findHashedOrder(question);
  if (!order) {
    return t(
      "This quiz doesn't show the correct order.",
      'Kuis ini tidak menampilkan urutan yang benar.',
    );
  }
  return (
    <>
      {t('In the right order:', 'Urutan yang benar:')}
      <span className={styles.order}>
        <JpText
          text={order.map((place) => question.fragments[place]).join('')}
          segments={order.flatMap((place) => question.fragmentsTokens[place] ?? [])}
          slot="carrier"
          size={20}
        />
      </span>
    </>
  );
}

/** One question of a newer kind must not end the quiz. */
function UnsupportedQuestion({
  canSkip: isOpen,
  onSkip,
}: {
  canSkip: boolean;
  onSkip: () => void;
}) {
  const t = useText();
  return (
    <StudySheet paper="pad">
      <p className={styles.text}>
        {t(
          'This question needs a newer version of the app.',
          'Soal ini butuh versi aplikasi yang lebih baru.',
        )}
      </p>
      <Button look="line" disabled={!isOpen} onTap={onSkip}>
        {t('Skip', 'Lewati')}
      </Button>
    </StudySheet>
  );
}
