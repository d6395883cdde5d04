import { useEffect, useEffectEvent } from 'react';

import { classes } from '../design/components/classes';
import { formatCountdown } from '../design/components/countdown';
import { timerFillIcon, timerIcon } from '../design/icons/catalogue';
import { Icon } from '../design/icons/icon';
import { usePassingTime } from '../platform/passing-time';
import type { Time } from '../records/time';
import type { SessionDeadline } from './practice-session';
import { deadlinePassedAt } from './session-figures';

import styles from './practice-frame.module.css';

/** What is left of a session. After its end `onExpired` is called each second: it may come again. */
export function DeadlineCountdown({
  deadline,
  clock,
  onExpired,
}: {
  deadline: SessionDeadline;
  /** The server's time, which the deadline goes by. */
  clock: () => Time;
  onExpired?: (() => void) | undefined;
}) {
  const now = usePassingTime(clock);
  const expire = useEffectEvent(() => onExpired?.());
  useEffect(() => {
    if (deadlinePassedAt(deadline, now)) expire();
  }, [deadline, now]);
  const left = Math.max(0, deadline.deadline - now);
  const isUrgent = left <= 120_000;
  return (
    <span role="timer" className={classes(styles.countdown, isUrgent && styles.urgent)}>
      <Icon of={isUrgent ? timerFillIcon : timerIcon} size={14} />
      {formatCountdown(left)}
    </span>
  );
}
