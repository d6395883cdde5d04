import { accountIdOf } from '../../../core/account/account';
import { sessionProvider } from '../../../core/account/session';
import { PagedListView } from '../../../core/data/status/paged-list-view';
import { BackLink } from '../../../core/design/components/back-link';
import { Button } from '../../../core/design/components/button';
import { List } from '../../../core/design/components/card';
import { FilterPill } from '../../../core/design/components/level-filter';
import { PageFrame, PageHeader } from '../../../core/design/components/page-frame';
import { EmptyStateView, LoadingStateView } from '../../../core/design/components/states';
import { historyIcon } from '../../../core/design/icons/catalogue';
import { to } from '../../../core/places';
import { useRouter } from '../../../core/router/context';
import { useNotifier, useWatch } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import { liveModes, versusModeLabel } from '../versus/modes';
import { matchHistoryProvider } from './match-history-controller';
import { MatchHistoryTile } from './match-history-tile';

import styles from './match-history.module.css';

/** What has come of the learner's matches. */
export function MatchHistoryScreen() {
  const t = useText();
  const accountId = useWatch(sessionProvider, accountIdOf);
  return (
    <PageFrame>
      <BackLink fallback={to('/play')} />
      <PageHeader icon={historyIcon} title={t('History', 'Riwayat')} caption="戦績" />
      {accountId === null ? <GuestsHistory /> : <LearnersHistory accountId={accountId} />}
    </PageFrame>
  );
}

function GuestsHistory() {
  const t = useText();
  const router = useRouter();
  return (
    <EmptyStateView
      icon={historyIcon}
      title={t('Sign in to view your match history', 'Masuk untuk melihat riwayat pertandinganmu')}
      body={t(
        'Matches you play while signed in are kept here.',
        'Pertandingan yang kamu mainkan setelah masuk akan tersimpan di sini.',
      )}
      action={<Button onTap={() => router.go(to('/auth/login'))}>{t('Sign in', 'Masuk')}</Button>}
    />
  );
}

function LearnersHistory({ accountId }: { accountId: string }) {
  const t = useText();
  return (
    <div className={styles.history}>
      <ModeFilterBar />
      <div>
        <PagedListView
          of={matchHistoryProvider}
          skeleton={<LoadingStateView label={t('Loading...', 'Memuat...')} />}
          empty={<NoMatches />}
          more={{ automatic: true }}
        >
          {(matches) => (
            <List>
              {matches.map((match, index) => (
                <MatchHistoryTile
                  key={match.matchId ?? index}
                  match={match}
                  accountId={accountId}
                />
              ))}
            </List>
          )}
        </PagedListView>
      </div>
    </div>
  );
}

function ModeFilterBar() {
  const t = useText();
  const [{ query }, history] = useNotifier(matchHistoryProvider);
  return (
    <fieldset className={styles.modes} aria-label={t('Mode', 'Mode')}>
      <FilterPill
        label={t('Every mode', 'Semua mode')}
        selected={query === null}
        onTap={() => history.showMode(null)}
      />
      {liveModes.map((mode) => (
        <FilterPill
          key={mode}
          label={t(versusModeLabel(mode))}
          selected={query === mode}
          onTap={() => history.showMode(mode)}
        />
      ))}
    </fieldset>
  );
}

function NoMatches() {
  const t = useText();
  const isOfOneMode = useWatch(matchHistoryProvider, ({ query }) => query !== null);
  return (
    <EmptyStateView
      icon={historyIcon}
      title={
        isOfOneMode
          ? t('No matches in this mode yet', 'Belum ada pertandingan di mode ini')
          : t('No matches yet', 'Belum ada pertandingan')
      }
      body={t(
        'Finished matches show up here, newest first.',
        'Pertandingan yang selesai muncul di sini, yang terbaru di atas.',
      )}
    />
  );
}
