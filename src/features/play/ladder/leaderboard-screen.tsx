import { useState } from 'react';

import { ReadingView } from '../../../core/data/status/reading-view';
import { PageFrame, PageHeader } from '../../../core/design/components/page-frame';
import { Segments } from '../../../core/design/components/segments';
import { EmptyStateView, LoadingStateView } from '../../../core/design/components/states';
import { leaderboardIcon } from '../../../core/design/icons/catalogue';
import { useText } from '../../../core/text/language';
import {
  leaderboardProvider,
  type LeaderboardEntry,
  type LeaderboardScope,
} from '../data/leaderboard';
import { LeaderboardPodiumCard, LeaderboardRow } from './rank-row';
import { RankingSheet } from './ranking-sheet';

import styles from './leaderboard.module.css';

/** Who is placed, the best first. */
export function LeaderboardScreen() {
  const t = useText();
  const [scope, setScope] = useState<LeaderboardScope>('global');
  return (
    <PageFrame>
      <PageHeader
        icon={leaderboardIcon}
        title={t('Leaderboard', 'Papan peringkat')}
        caption="順位"
      />
      <div className={styles.page}>
        <Segments
          wide
          label={t('Leaderboard', 'Papan peringkat')}
          value={scope}
          onSelect={setScope}
          options={[
            { value: 'global', label: t('Global', 'Global') },
            { value: 'region', label: t('Region', 'Wilayah') },
            { value: 'country', label: t('Country', 'Negara') },
            { value: 'friends', label: t('Friends', 'Teman') },
          ]}
        />
        <ReadingView
          key={scope}
          of={leaderboardProvider(scope)}
          skeleton={<LoadingStateView label={t('Loading...', 'Memuat...')} />}
        >
          {(entries) => <LeaderboardList entries={entries} />}
        </ReadingView>
      </div>
    </PageFrame>
  );
}

function LeaderboardList({ entries }: { entries: readonly LeaderboardEntry[] }) {
  const t = useText();
  if (entries.length === 0) {
    return (
      <EmptyStateView
        size="small"
        figure={<RankingSheet />}
        title={t('No rankings yet', 'Belum ada peringkat')}
        body={t(
          'Ranks appear after 7 placement matches in Ranked.',
          'Peringkat muncul setelah 7 pertandingan penempatan di Ranked.',
        )}
      />
    );
  }
  return (
    <ol className={styles.board}>
      {entries.map((entry, index) => (
        <li key={index}>
          {index < 3 ? (
            <LeaderboardPodiumCard entry={entry} place={index + 1} />
          ) : (
            <LeaderboardRow entry={entry} />
          )}
        </li>
      ))}
    </ol>
  );
}
