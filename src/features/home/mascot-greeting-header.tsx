import { useEffect, useState } from 'react';

import { sessionProvider } from '../../core/account/session';
import { replayMascotState } from '../../core/mascot/animator';
import { useMascotAnimator } from '../../core/mascot/companion';
import { MascotView } from '../../core/mascot/mascot-view';
import { clockProvider } from '../../core/platform/clock';
import { useWatch } from '../../core/state/react';
import { useText } from '../../core/text/language';
import { greetingAt } from './time-of-day';

import styles from './mascot-greeting-header.module.css';

const recheck = 300_000;

/** The learner's companion says hello, and again when another time of day has begun. */
export function MascotGreetingHeader() {
  const t = useText();
  const mascot = useMascotAnimator();
  const { words, state } = useGreeting();
  const name = useWatch(sessionProvider, (session) =>
    session.is === 'active' ? session.account.displayName : null,
  );
  useEffect(() => replayMascotState(mascot, state), [mascot, state]);
  return (
    <header className={styles.header}>
      <MascotView animator={mascot} size="sm" />
      <div>
        <h1 lang="ja" tabIndex={-1}>
          {words}
        </h1>
        <p>
          {name
            ? t(`Welcome back, ${name}`, `Selamat datang kembali, ${name}`)
            : t('Welcome back', 'Selamat datang kembali')}
        </p>
      </div>
    </header>
  );
}

function useGreeting() {
  const clock = useWatch(clockProvider);
  const [hour, setHour] = useState(() => new Date(clock.now()).getHours());
  useEffect(() => {
    const wait = () =>
      clock.after(recheck, () => {
        setHour(new Date(clock.now()).getHours());
        stop = wait();
      });
    let stop = wait();
    return () => stop();
  }, [clock]);
  return greetingAt(hour);
}
