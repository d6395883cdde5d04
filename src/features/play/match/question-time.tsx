import { useEffect, useRef, useState } from 'react';

import { clockProvider } from '../../../core/platform/clock';
import type { Duration, Time } from '../../../core/records/time';
import { useWatch } from '../../../core/state/react';
import { useText } from '../../../core/text/language';

import styles from './question-time.module.css';

interface QuestionTime {
  readonly deadline: Time | null;
  readonly total: Duration;
}

/** The share of the time that is left, from 0 to 1. Clocks differ: it never leaves that range. */
function timeShare({ deadline, total }: QuestionTime, now: Time): number {
  if (deadline === null || total < 1) return 1;
  return Math.min(1, Math.max(0, Math.trunc(deadline - now) / total));
}

/** From here on (share of the time) it is shown that time runs out. */
const short = 0.25;

/**
 * How much time is left. The browser moves the bar by itself: a busy page can neither stop it nor be
 * kept busy by it.
 */
export function QuestionTimeBar({ deadline, total }: QuestionTime) {
  const t = useText();
  const clock = useWatch(clockProvider);
  const bar = useRef<HTMLSpanElement>(null);
  const isShort = useTimeIsShort({ deadline, total });
  useEffect(() => {
    const share = timeShare({ deadline, total }, clock.now());
    const run = bar.current?.animate(
      [{ translate: `${(share - 1) * 100}%` }, { translate: '-100%' }],
      {
        duration: Math.max(0, share * total), // who comes back may be told how late they are
        fill: 'both',
      },
    );
    if (deadline === null) run?.pause();
    return () => run?.cancel();
  }, [clock, deadline, total]);
  return (
    <span className={styles.track} data-short={isShort}>
      <progress className="visually-hidden" aria-label={t('Time left', 'Sisa waktu')} />
      <span ref={bar} />
    </span>
  );
}

/** True in the last quarter. It changes once a question, not ten times a second. */
export function useTimeIsShort({ deadline, total }: QuestionTime): boolean {
  const clock = useWatch(clockProvider);
  const [shortFor, setShortFor] = useState<Time | null>(null);
  useEffect(() => {
    if (deadline === null) return;
    const left = deadline - clock.now();
    return clock.after(left - total * short, () => setShortFor(deadline));
  }, [clock, deadline, total]);
  return deadline !== null && shortFor === deadline;
}
