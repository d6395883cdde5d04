import { Card } from '../../core/design/components/card';
import { Note } from '../../core/design/components/note';
import { cloudOffIcon, hourglassDisabledIcon } from '../../core/design/icons/catalogue';
import { AnswersCompared, type ComparedAnswer } from '../../core/practice/answers-compared';
import { LateResultNotice } from '../../core/practice/late-result-notice';
import { PracticeSummaryPanel, sessionFigures } from '../../core/practice/practice-summary-panel';
import { isTimeUp } from '../../core/practice/session-figures';
import { useText } from '../../core/text/language';
import { alignReading } from '../../core/text/ruby';
import { isChoiceQuestion, type QuizOrderQuestion, type QuizQuestion } from './data/quiz-question';
import type { QuizAnswer } from './data/quiz-results';
import { findHashedOrder } from './grading';
import { QuizMistakePrompt } from './quiz-prompt';
import { missedQuizQuestions, type MissedQuestion, type QuizState } from './quiz-state';

import styles from './quiz.module.css';

/** How the quiz went, by the server's count or else by the device's own. */
export function QuizResultsView({
  state,
  isGuest,
  onSignIn,
}: {
  state: QuizState;
  isGuest: boolean;
  onSignIn: () => void;
}) {
  const t = useText();
  const { result, session, submitFailed, isLate } = state;
  const own = sessionFigures(session);
  return (
    <div className={styles.results}>
      {isTimeUp(session) && (
        <Note icon={hourglassDisabledIcon}>
          {t(
            'Half an hour went by without an answer, so the quiz ended here.',
            'Setengah jam berlalu tanpa jawaban, jadi kuis berakhir di sini.',
          )}
        </Note>
      )}
      {submitFailed ? (
        <Note tone="warn" icon={cloudOffIcon}>
          {t(
            "This result wasn't saved, so it earned no XP. Playing again won't bring that XP back.",
            'Hasil ini tidak tersimpan, jadi XP-nya tidak masuk. Mengulang kuis tidak mengembalikan XP itu.',
          )}
        </Note>
      ) : (
        isLate && <LateResultNotice xp={result?.xpEarned ?? null} />
      )}
      <div>
        <PracticeSummaryPanel
          {...own}
          {...(result && {
            fraction: result.score,
            correctCount: result.correctCount,
            totalCount: result.totalCount,
          })}
          unit="question"
          xp={result?.xpEarned ?? null}
          streakDays={result?.streak?.current ?? null}
          guest={isGuest}
          onSignIn={onSignIn}
        >
          <QuizReviewBlock
            missed={missedQuizQuestions(state)}
            hasHarder={!isGuest && state.level === 'n5'}
            isPerfect={(result?.correctCount ?? own.correctCount) === own.totalCount}
          />
        </PracticeSummaryPanel>
      </div>
    </div>
  );
}

function QuizReviewBlock({
  missed,
  hasHarder,
  isPerfect,
}: {
  missed: readonly MissedQuestion[];
  hasHarder: boolean;
  isPerfect: boolean;
}) {
  const t = useText();
  if (missed.length > 0) {
    return (
      <section className={styles.review}>
        <h2 className={styles.subtitle}>
          {t('Review your mistakes', 'Tinjau jawaban yang salah')}
        </h2>
        {missed.map((one) => (
          <MissedCard key={one.question.id} {...one} />
        ))}
      </section>
    );
  }
  if (!isPerfect) return null; // an answer that was never checked is no mistake to look at
  return (
    <section className={styles.review}>
      <h2 className={styles.subtitle}>
        {t('Every question, first try', 'Semua soal, sekali coba')}
      </h2>
      <p className={styles.text}>
        {t('Nothing to go back over.', 'Tidak ada yang perlu diulang.')}{' '}
        {hasHarder &&
          t(
            'Pick a harder level when you want the next step.',
            'Pilih level yang lebih sulit kalau mau naik tingkat.',
          )}
      </p>
    </section>
  );
}

function MissedCard({ question, answer, revealed }: MissedQuestion) {
  return (
    <Card>
      <div className={styles.missed}>
        <p className={styles.caption}>{question.instruction}</p>
        {isChoiceQuestion(question) && <QuizMistakePrompt question={question} />}
        <AnswersCompared
          given={givenAnswer(question, answer)}
          right={rightAnswer(question, revealed)}
        />
      </div>
    </Card>
  );
}

type Answer = ComparedAnswer | null;

function rightAnswer(question: QuizQuestion, revealed: number | null): Answer {
  if (question.is !== 'sentenceOrder') return choiceOf(question, revealed);
  const order = findHashedOrder(question);
  return order && sentenceOf(question, order);
}

function givenAnswer(question: QuizQuestion, answer: QuizAnswer): Answer {
  if (answer.is === 'ChoiceAnswer') return choiceOf(question, answer.index);
  if (question.is !== 'sentenceOrder') return null;
  const places = answer.parts.map((part) => question.fragments.indexOf(part));
  return sentenceOf(question, places);
}

function choiceOf(question: QuizQuestion, index: number | null): Answer {
  if (index === null || !isChoiceQuestion(question)) return null;
  const label = question.choices[index];
  return label ? alignReading(label, question.choicesKana[index] ?? '') : null;
}

const sentenceOf = (
  { fragments, fragmentsKana }: QuizOrderQuestion,
  places: readonly number[],
): Answer =>
  places.flatMap((place) => alignReading(fragments[place] ?? '', fragmentsKana[place] ?? ''));
