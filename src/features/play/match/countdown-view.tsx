import { useText } from '../../../core/text/language';

import styles from './match.module.css';

export function CountdownView({ seconds }: { seconds: number }) {
  const t = useText();
  return (
    <output className={styles.countdown}>
      <span>{t('Get ready!', 'Bersiaplah!')}</span>
      <strong key={seconds}>{seconds > 0 ? seconds : t('GO!', 'MULAI!')}</strong>
    </output>
  );
}
