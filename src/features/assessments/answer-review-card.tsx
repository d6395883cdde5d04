import { AnswerScoreBar } from '../../core/design/components/answer-score-bar';
import { Card } from '../../core/design/components/card';
import { MixedText } from '../../core/design/components/mixed-text';
import { checkCircleIcon, editNoteIcon } from '../../core/design/icons/catalogue';
import { Icon } from '../../core/design/icons/icon';
import { useText } from '../../core/text/language';
import { correctAnswerText, creditOf, isPartlyRight, questionTitle } from './credit';
import type { QuestionBreakdown } from './data/assessment-outcome';
import type { AssessmentQuestion } from './data/assessment-question';

import styles from './assessment.module.css';

/** One question again, with what would have been right. */
export function AnswerReviewCard({
  number,
  item,
  question,
}: {
  number: number;
  item: QuestionBreakdown;
  question: AssessmentQuestion | null;
}) {
  const t = useText();
  const { partsCorrect, partsTotal, reveal, explanation } = item;
  const right = reveal && correctAnswerText(reveal, question);
  const parts =
    partsTotal !== null && partsTotal >= 2
      ? t(
          `${partsCorrect ?? 0} of ${partsTotal} parts right`,
          `${partsCorrect ?? 0} dari ${partsTotal} bagian benar`,
        )
      : null;
  return (
    <Card>
      <div className={styles.card}>
        <p className={styles.cardTitle}>
          <MixedText text={questionTitle(question) ?? t(`Question ${number}`, `Soal ${number}`)} />
        </p>
        {item.gradable ? (
          <AnswerScoreBar
            fraction={creditOf(item)}
            full={item.correct === true}
            family={item.type === 'multiple_choice' ? 'chosen' : 'typed'}
            {...(parts && { label: parts })}
          />
        ) : (
          <p className={styles.caption}>
            <Icon of={editNoteIcon} size={16} />
            {t('Ungraded practice', 'Latihan tanpa nilai')}
          </p>
        )}
        {isPartlyRight(item) && (
          <p className={styles.partly}>{t('Partly right', 'Benar sebagian')}</p>
        )}
        {right && (
          <p className={styles.caption}>
            <Icon of={checkCircleIcon} size={16} />
            <span>
              <MixedText text={t(`The correct answer is ${right}`, `Jawaban benarnya ${right}`)} />
            </span>
          </p>
        )}
        {explanation && <p className={styles.explanation}>{explanation}</p>}
      </div>
    </Card>
  );
}
