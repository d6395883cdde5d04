import { Button } from '../../core/design/components/button';
import { refreshIcon } from '../../core/design/icons/catalogue';
import { counted } from '../../core/text/format';
import { both, useText, type Both } from '../../core/text/language';
import type { AssessmentController } from './assessment-controller';
import {
  isOnLastQuestion,
  unansweredQuestionCount,
  type AssessmentState,
} from './assessment-state';

import styles from './assessment.module.css';

/** Moves through the paper, and hands it in. */
export function AssessmentBottomBar({
  state,
  assessment,
}: {
  state: AssessmentState;
  assessment: AssessmentController;
}) {
  const t = useText();
  const isLast = isOnLastQuestion(state);
  const open = unansweredQuestionCount(state);
  return (
    <>
      {/* The line is there on every question, so that the buttons stay where they are. */}
      <output className={styles.open}>{isLast && open > 0 && t(unanswered(open))}</output>
      <div data-turn={state.index} className={styles.bar}>
        {state.index > 0 && (
          <Button look="line" onTap={() => assessment.previousQuestion()}>
            {t('Back', 'Kembali')}
          </Button>
        )}
        {isLast ? (
          <Button onTap={() => void assessment.finishAssessmentAttempt()}>
            {t('Submit answers', 'Kirim jawaban')}
          </Button>
        ) : (
          <Button onTap={() => assessment.nextQuestion()}>{t('Next', 'Lanjut')}</Button>
        )}
      </div>
    </>
  );
}

const unanswered = (count: number): Both =>
  both(`${counted(count, 'question')} unanswered`, `${count} soal belum dijawab`);

export function AssessmentResultBar({
  onClose,
  onRetry,
}: {
  onClose: () => void;
  /** Null when it is passed. */
  onRetry: (() => void) | null;
}) {
  const t = useText();
  return (
    <div className={styles.bar}>
      <Button look={onRetry ? 'line' : 'fill'} onTap={onClose}>
        {t('Continue', 'Lanjut')}
      </Button>
      {onRetry && (
        <Button icon={refreshIcon} onTap={onRetry}>
          {t('Retry', 'Ulangi')}
        </Button>
      )}
    </div>
  );
}
