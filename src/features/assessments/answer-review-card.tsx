import { Card, ListRow } from '../../core/design/components/card';
import { MixedText } from '../../core/design/components/mixed-text';
import { checkCircleIcon, editNoteIcon } from '../../core/design/icons/catalogue';
import { Icon } from '../../core/design/icons/icon';
import { AnswersCompared } from '../../core/practice/answers-compared';
import { useText } from '../../core/text/language';
import { answerText, correctAnswerText, isPartlyRight, questionTitle } from './credit';
import type { QuestionBreakdown } from './data/assessment-outcome';
import type { AssessmentAnswer } from './data/assessment-paper';
import type { AssessmentQuestion } from './data/assessment-question';

import styles from './assessment.module.css';

/** One question again: a line where it was right, else with what would have been. */
export function AnswerReviewCard({
  number,
  item,
  question,
  answer,
}: {
  number: number;
  item: QuestionBreakdown;
  question: AssessmentQuestion | null;
  answer: AssessmentAnswer | null;
}) {
  const t = useText();
  const { gradable, correct, reveal, explanation } = item;
  const title = (
    <MixedText text={questionTitle(question) ?? t(`Question ${number}`, `Soal ${number}`)} />
  );
  const given = answerText(answer, question);
  const right = reveal && correctAnswerText(reveal, question);
  if (gradable && correct) {
    return (
      <ListRow
        leading={
          <span className={styles.right}>
            <Icon of={checkCircleIcon} size={24} label={t('Right', 'Benar')} />
          </span>
        }
        title={title}
        caption={<MixedText text={given ?? right ?? ''} />}
      />
    );
  }
  return (
    <Card>
      <div className={styles.card}>
        <p className={styles.cardTitle}>{title}</p>
        {!gradable && (
          <p className={styles.caption}>
            <Icon of={editNoteIcon} size={16} />
            {t('Ungraded practice', 'Latihan tanpa nilai')}
          </p>
        )}
        {isPartlyRight(item) && <PartlyRight item={item} />}
        <AnswersCompared given={given} right={right} isGraded={gradable} />
        {explanation && <p className={styles.explanation}>{explanation}</p>}
      </div>
    </Card>
  );
}

function PartlyRight({ item: { partsCorrect, partsTotal } }: { item: QuestionBreakdown }) {
  const t = useText();
  const right = partsCorrect ?? 0;
  return (
    <p className={styles.partly}>
      {t('Partly right', 'Benar sebagian')}
      {partsTotal !== null &&
        partsTotal >= 2 &&
        t(`: ${right} of ${partsTotal} parts`, `: ${right} dari ${partsTotal} bagian`)}
    </p>
  );
}
