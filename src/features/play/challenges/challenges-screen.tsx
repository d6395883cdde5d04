import { accountIdOf } from '../../../core/account/account';
import { ForLearners } from '../../../core/account/for-learners';
import { sessionProvider } from '../../../core/account/session';
import { ReadingView, useKeptFresh, useRefresh } from '../../../core/data/status/reading-view';
import { BackLink } from '../../../core/design/components/back-link';
import { List } from '../../../core/design/components/card';
import { PageFrame, PageHeader } from '../../../core/design/components/page-frame';
import { PullToRefresh } from '../../../core/design/components/pull-to-refresh';
import { EmptyStateView, LoadingStateView } from '../../../core/design/components/states';
import { inboxIcon } from '../../../core/design/icons/catalogue';
import { to } from '../../../core/places';
import { useWatch } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import { challengesProvider } from '../data/challenges';
import { ChallengeTile } from './challenge-tile';
import { SendChallengeButton } from './send-challenge-button';

import styles from './challenges.module.css';

export function ChallengesScreen() {
  const t = useText();
  return (
    <ForLearners
      icon={inboxIcon}
      watermark="挑"
      title={t('Challenges', 'Tantangan')}
      invitation={t('Sign in to play', 'Masuk untuk bermain')}
    >
      <LearnersChallenges />
    </ForLearners>
  );
}

/** Duels in which nobody has to wait for the other. */
function LearnersChallenges() {
  const t = useText();
  const refresh = useRefresh(challengesProvider);
  useKeptFresh(challengesProvider);
  return (
    <PullToRefresh onRefresh={refresh}>
      <PageFrame>
        <BackLink fallback={to('/play')} />
        <PageHeader icon={inboxIcon} title={t('Challenges', 'Tantangan')} caption="果たし状" />
        <div className={styles.page}>
          <ChallengeList />
        </div>
        <SendChallengeButton />
      </PageFrame>
    </PullToRefresh>
  );
}

function ChallengeList() {
  const t = useText();
  const accountId = useWatch(sessionProvider, accountIdOf);
  return (
    <ReadingView
      of={challengesProvider}
      skeleton={<LoadingStateView label={t('Loading...', 'Memuat...')} />}
    >
      {(challenges) =>
        challenges.length > 0 ? (
          <List>
            {challenges.map((challenge) => (
              <ChallengeTile key={challenge.id} challenge={challenge} accountId={accountId} />
            ))}
          </List>
        ) : (
          <NoChallenges />
        )
      }
    </ReadingView>
  );
}

function NoChallenges() {
  const t = useText();
  return (
    <EmptyStateView
      icon={inboxIcon}
      title={t('Challenges', 'Tantangan')}
      body={t(
        'Challenges you send or receive show up here. A challenge expires if nobody accepts it within 24 hours.',
        'Tantangan yang kamu kirim atau terima muncul di sini. Tantangan hangus kalau tidak diterima dalam 24 jam.',
      )}
    />
  );
}
