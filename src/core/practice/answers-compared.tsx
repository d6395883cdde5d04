import { AnswerOptionTile } from '../design/components/answer-option-tile';
import { MixedText } from '../design/components/mixed-text';
import { useText } from '../text/language';

import styles from './answers-compared.module.css';

/** What the learner answered, and beside it what would have been right. */
export function AnswersCompared({
  given,
  right,
  isGraded = true,
}: {
  given: string | null;
  right: string | null;
  /** Else nobody says that the answer was wrong. */
  isGraded?: boolean;
}) {
  const t = useText();
  if (!given && !right) return null;
  return (
    <div className={styles.answers}>
      {given && (
        <AnswerOptionTile state={isGraded ? 'wrong' : 'idle'}>
          <span className={styles.given}>{t('You answered', 'Jawabanmu')}</span>
          <MixedText text={given} />
        </AnswerOptionTile>
      )}
      {right && (
        <AnswerOptionTile state="missed">
          <MixedText text={right} />
        </AnswerOptionTile>
      )}
    </div>
  );
}
