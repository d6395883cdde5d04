import { classes } from '../../core/design/components/classes';
import { cancelIcon, checkCircleIcon } from '../../core/design/icons/catalogue';
import { Icon } from '../../core/design/icons/icon';
import { both, useText } from '../../core/text/language';

import styles from './quiz.module.css';

export const verdictText = (correct: boolean) =>
  correct ? both('Correct!', 'Benar!') : both('Incorrect', 'Kurang tepat');

/** For an answer that has no option to carry the mark. */
export function QuizVerdict({ correct }: { correct: boolean }) {
  const t = useText();
  return (
    <span className={classes(styles.verdict, correct ? styles.right : styles.wrong)}>
      <Icon of={correct ? checkCircleIcon : cancelIcon} size={20} />
      {t(verdictText(correct))}
    </span>
  );
}
