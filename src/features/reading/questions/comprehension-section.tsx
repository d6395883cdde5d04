import { Button } from '../../../core/design/components/button';
import { ComesIntoSight } from '../../../core/design/components/in-sight';
import { KumikoBand } from '../../../core/design/components/kumiko-band';
import { subjectIcon } from '../../../core/design/icons/catalogue';
import { AnswerFeedbackView } from '../../../core/practice/answer-feedback';
import { ChoiceQuestionView, Wave5ChoiceAnswer } from '../../../core/practice/choice-question';
import { LiveRegion } from '../../../core/practice/live-region';
import { scoreLabel } from '../../../core/practice/summary-copy';
import { passageOf } from '../../../core/practice/text/text-state';
import { VerdictLater } from '../../../core/practice/verdict-later';
import { both, useText } from '../../../core/text/language';
import type { ComprehensionQuestion } from '../data/passage';
import type { ComprehensionResult } from '../data/reading-results';
import type { PassageController } from '../passage/passage-controller';
import type { PassageState } from '../passage/passage-state';
import { canGradeComprehension, unansweredCount } from './questions-state';

import styles from './questions.module.css';

interface SectionProps {
  readonly state: PassageState;
  readonly passage: PassageController;
  /** Marks the paragraph that has an answer, or takes the mark away. */
  readonly onShowEvidence: (paragraph: number) => void;
}

/** The questions about a text, all at once: it can be looked at again for each. */
export function ComprehensionSection(props: SectionProps) {
  const { state, passage } = props;
  const t = useText();
  const { questions, comprehension } = state;
  if (questions.length === 0) return null;
  return (
    <section className={styles.questions}>
      <LiveRegion text={comprehension && t(correctAnswers(comprehension))} />
      <KumikoBand weight="hair" height={20} />
      <header>
        <h2 className={styles.title}>{t('Did it make sense?', 'Sudah paham isinya?')}</h2>
        <p className={styles.note}>
          {t(
            'The passage stays above. Look back at it as often as you like.',
            'Wacananya tetap ada di atas. Lihat lagi sesering yang kamu mau.',
          )}
        </p>
      </header>
      {questions.map((question) => (
        <ComprehensionQuestionTile key={question.id} question={question} {...props} />
      ))}
      {comprehension ? (
        <ComprehensionScoreSummary
          result={comprehension}
          onRetry={() => passage.retryComprehension()}
        />
      ) : state.isWaiting ? (
        <VerdictLater />
      ) : (
        <ComprehensionCheckBar state={state} passage={passage} />
      )}
    </section>
  );
}

function ComprehensionQuestionTile({
  question,
  state,
  passage,
  onShowEvidence,
}: SectionProps & { question: ComprehensionQuestion }) {
  const t = useText();
  const { answers, comprehension, isGrading } = state;
  const graded = comprehension?.breakdown.get(question.id) ?? null;
  const index = answers.get(question.id);
  const evidence = graded?.reveal.evidenceParagraph ?? null;
  const paragraphCount = passageOf(state)?.paragraphs.length ?? 0;
  return (
    <div className={styles.question}>
      <ChoiceQuestionView
        question={question}
        chosen={index === undefined ? null : new Wave5ChoiceAnswer({ index })}
        canChoose={!comprehension && !isGrading}
        busy={isGrading}
        answered={graded !== null}
        reveal={graded?.reveal ?? null}
        onChoose={(answer) => passage.selectComprehensionAnswer(question.id, answer.index)}
      />
      {graded && <AnswerFeedbackView correct={graded.correct} reveal={graded.reveal} />}
      {evidence !== null && paragraphCount > 0 && (
        <div className={styles.evidence}>
          <Button look="plain" icon={subjectIcon} onTap={() => onShowEvidence(evidence)}>
            {t(
              `Show paragraph ${evidence + 1} of ${paragraphCount}`,
              `Lihat paragraf ${evidence + 1} dari ${paragraphCount}`,
            )}
          </Button>
        </div>
      )}
    </div>
  );
}

function ComprehensionCheckBar({ state, passage }: Omit<SectionProps, 'onShowEvidence'>) {
  const t = useText();
  const left = unansweredCount(state);
  return (
    <div className={styles.check}>
      <p className={styles.left}>{left > 0 && t(`${left} left to answer`, `Sisa ${left} soal`)}</p>
      <Button
        wide
        busy={state.isGrading}
        disabled={!state.isGrading && !canGradeComprehension(state)}
        onTap={() => void passage.gradeComprehension()}
      >
        {t('Check answers', 'Periksa jawaban')}
      </Button>
    </div>
  );
}

function ComprehensionScoreSummary({
  result,
  onRetry,
}: {
  result: ComprehensionResult;
  onRetry: () => void;
}) {
  const t = useText();
  const { score, correctCount: correct, totalCount: total } = result;
  return (
    <ComesIntoSight>
      <div className={styles.check}>
        <p className={styles.score}>{t(correctAnswers(result))}</p>
        <p className={styles.left}>{t(scoreLabel(total > 0 ? score : 0, { correct, total }))}</p>
        <Button wide look="line" onTap={onRetry}>
          {t('Try these again', 'Coba lagi')}
        </Button>
      </div>
    </ComesIntoSight>
  );
}

const correctAnswers = ({ correctCount, totalCount }: ComprehensionResult) =>
  both(`${correctCount} of ${totalCount} correct`, `${correctCount} dari ${totalCount} benar`);
