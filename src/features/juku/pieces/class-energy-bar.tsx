import { ProgressBar } from '../../../core/design/components/progress-bar';
import {
  batteryLowIcon,
  boltIcon,
  localFireDepartmentIcon,
} from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { counted } from '../../../core/text/format';
import { useText } from '../../../core/text/language';
import type { Classroom } from '../data/classroom';

import styles from './pieces.module.css';

/** How lively a class is, and for how many days on end somebody has studied. */
export function ClassEnergyBar({
  classroom: { energy, streakDays },
}: {
  classroom: Pick<Classroom, 'energy' | 'streakDays'>;
}) {
  const t = useText();
  const isLow = energy < 25;
  const streak = t(
    `Class streak: ${counted(streakDays, 'day')}`,
    `Streak kelas: ${streakDays} hari`,
  );
  return (
    <span className={styles.energy}>
      <span className={isLow ? styles.low : styles.lively}>
        <Icon of={isLow ? batteryLowIcon : boltIcon} size={20} />
      </span>
      <ProgressBar
        size="session"
        tone={isLow ? 'muted' : 'spark'}
        value={energy / 100}
        label={t('Class energy', 'Energi kelas')}
      />
      {streakDays > 0 && (
        <span className={styles.streak} title={streak}>
          <Icon of={localFireDepartmentIcon} size={18} />
          <span aria-hidden="true">{streakDays}</span>
          <span className="visually-hidden">{streak}</span>
        </span>
      )}
    </span>
  );
}
