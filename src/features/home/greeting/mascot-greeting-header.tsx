import { Suspense, useEffect } from 'react';

import { sessionProvider } from '../../../core/account/session';
import { PartBoundary } from '../../../core/design/components/broken-part';
import { replayMascotState } from '../../../core/mascot/animator';
import { useMascotAnimator } from '../../../core/mascot/companion';
import { MascotView } from '../../../core/mascot/mascot-view';
import { lazyScreen } from '../../../core/router/lazy-screen';
import { useWatch } from '../../../core/state/react';
import { both, useText } from '../../../core/text/language';
import { InboxBell } from '../../inbox/inbox-bell';
import { homeControllerProvider } from '../data/home-controller';
import { homeFlagsProvider } from '../data/home-flags';
import { HomeLevelChips } from './level-chips';
import { useCelebrations } from './use-celebrations';
import { useGreeting } from './use-greeting';

import styles from './mascot-greeting-header.module.css';

const celebrations = () => import('./celebrations');
const HomeConfetti = lazyScreen(async () => (await celebrations()).HomeConfetti);
const StreakMilestoneNotice = lazyScreen(async () => (await celebrations()).StreakMilestoneNotice);

const welcome = both('Welcome', 'Selamat datang');
const welcomeBack = both('Welcome back', 'Selamat datang kembali');

/** The learner's companion says hello, tells where they stand, and has good news when there is some. */
export function MascotGreetingHeader() {
  const t = useText();
  const mascot = useMascotAnimator();
  const { words, state } = useGreeting();
  const { milestone, hasConfetti } = useCelebrations();
  const name = useWatch(sessionProvider, (session) =>
    session.is === 'active' ? session.account.displayName : null,
  );
  const progress = useWatch(homeControllerProvider, ({ summary }) => summary?.progress);
  const isNewUser = useWatch(homeFlagsProvider, (flags) => flags.isNewUser);
  const hasBeenHere = !!progress && !isNewUser;
  useEffect(
    () => replayMascotState(mascot, milestone === null ? state : 'econStreakMilestone'),
    [mascot, state, milestone],
  );
  return (
    <header className={styles.header}>
      <div className={styles.greeting}>
        <MascotView animator={mascot} size="sm" />
        <div className={styles.words}>
          <h1 lang="ja" tabIndex={-1}>
            {words}
          </h1>
          <p>
            {t(hasBeenHere ? welcomeBack : welcome)}
            {name && `, ${name}`}
          </p>
          <PartBoundary isOptional>
            <Suspense>
              {milestone !== null && (
                <StreakMilestoneNotice days={milestone} freezes={progress?.freezes ?? 0} />
              )}
            </Suspense>
          </PartBoundary>
        </div>
        <InboxBell />
      </div>
      {progress && <HomeLevelChips progress={progress} />}
      <PartBoundary isOptional>
        <Suspense>{hasConfetti && <HomeConfetti />}</Suspense>
      </PartBoundary>
    </header>
  );
}
