import type { Time } from '../../records/time';
import { useText } from '../../text/language';
import { hourglassBottomIcon, hourglassTopIcon } from '../icons/catalogue';
import { Icon } from '../icons/icon';
import { classes } from './classes';
import { formatCountdown, isCountdownUrgent, timeLeftOf, type TimeBox } from './countdown';

import styles from './countdown-pill.module.css';

/** What is left of a timed test. It holds no clock: the page draws it again as time passes. */
export function CountdownPill({ window, now }: { window: TimeBox; now: Time }) {
  const t = useText();
  const isUrgent = isCountdownUrgent(window, now);
  const left = formatCountdown(timeLeftOf(window, now));
  return (
    <span role="timer" className={classes(styles.pill, isUrgent && styles.urgent)}>
      <Icon of={isUrgent ? hourglassBottomIcon : hourglassTopIcon} size={15} />
      {t(`${left} left`, `Sisa ${left}`)}
    </span>
  );
}
