/*
 * Counts down to the next pack and calls `onReset` once the grace after that time has passed too.
 */
import { useEffect, useEffectEvent } from 'react';

import { scheduleIcon } from '../../core/design/icons/catalogue';
import { Icon } from '../../core/design/icons/icon';
import { usePassingTime } from '../../core/platform/passing-time';
import type { Duration, Time } from '../../core/records/time';
import { grace } from '../../core/records/utc-day';
import { both, useText, type Both } from '../../core/text/language';

import styles from './daily-claim.module.css';

/** The time until the next pack. Once it has come, the day is read again. */
export function ResetCountdown({
  next,
  now,
  onReset,
}: {
  next: Time;
  now: () => Time;
  onReset: () => Promise<void>;
}) {
  const t = useText();
  const time = usePassingTime(now, next + grace);
  const isOver = time >= next + grace;
  // Calls the latest `onReset` without making it a dependency, so a new callback on a render does
  // not read the day again.
  const reset = useEffectEvent(() => void onReset());
  useEffect(() => {
    if (isOver) reset();
  }, [isOver, next]);
  return (
    <p className={styles.countdown}>
      <Icon of={scheduleIcon} size={16} />
      {t(resetText(next - time))}
    </p>
  );
}

/**
 * Whole seconds are rounded up to minutes: 61,000 ms give "2m", and 3,541,000 ms give 60 minutes,
 * so "1h 0m". Below one second, and all through the grace, the pack is called ready.
 */
export function resetText(left: Duration): Both {
  if (left < 1000) return both('A new pack is ready', 'Pack baru sudah siap');
  const total = Math.ceil(Math.floor(left / 1000) / 60);
  const [hours, minutes] = [Math.floor(total / 60), total % 60];
  return hours > 0
    ? both(`Resets in ${hours}h ${minutes}m`, `Reset dalam ${hours}j ${minutes}m`)
    : both(`Resets in ${minutes}m`, `Reset dalam ${minutes}m`);
}
