import { classes } from '../design/components/classes';
import { both, useText, type Both } from '../text/language';

import styles from './choice-question.module.css';

/** What became of an answer, and why. */
export function AnswerFeedbackView({
  correct,
  reveal: { category, explanation },
}: {
  correct: boolean;
  reveal: { readonly category: Both | null; readonly explanation: Both | null };
}) {
  const t = useText();
  return (
    <div>
      <p className={classes(styles.verdict, correct ? styles.correct : styles.wrong)}>
        {correct ? t('Correct', 'Benar') : t('Incorrect', 'Salah')}
      </p>
      {category && (
        <FeedbackNote
          text={both(`The rest all share ${category.en}`, `Sisanya sama-sama ${category.id}`)}
        />
      )}
      {explanation && <FeedbackNote title={both('Explanation', 'Penjelasan')} text={explanation} />}
    </div>
  );
}

function FeedbackNote({ title, text }: { title?: Both; text: Both }) {
  const t = useText();
  if (!t(text)) return null;
  return (
    <div className={styles.note}>
      {title && <p className={styles.noteTitle}>{t(title)}</p>}
      <p>{t(text)}</p>
    </div>
  );
}
