import { useState } from 'react';

import { ReadingView, useKeptFresh, useRefresh } from '../../../core/data/status/reading-view';
import { Card, List } from '../../../core/design/components/card';
import { PageFrame, PageHeader } from '../../../core/design/components/page-frame';
import { PullToRefresh } from '../../../core/design/components/pull-to-refresh';
import { Segments } from '../../../core/design/components/segments';
import { EmptyStateView, LoadingStateView } from '../../../core/design/components/states';
import { trophyIcon } from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { JlptLevel } from '../../../core/models/jlpt-level';
import { to } from '../../../core/places';
import { useRouter } from '../../../core/router/context';
import { useWatch } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import {
  tournamentsProvider,
  type TournamentStatus,
  type TournamentSummary,
} from '../data/tournaments';
import { OpenBracket } from './open-bracket';
import { tournamentStatusLabel } from './status-label';

import styles from './tournaments.module.css';

/** Where learners find a tournament to play in. */
export function TournamentsScreen() {
  const t = useText();
  const [status, setStatus] = useState<TournamentStatus>('registration');
  const [tournaments, running] = [tournamentsProvider(status), tournamentsProvider('active')];
  const refresh = useRefresh(tournaments, running);
  useKeptFresh(tournaments, running);
  const own =
    useWatch(running, ({ known }) => known?.value.filter((one) => one.isRegistered)) ?? [];
  return (
    <PullToRefresh onRefresh={refresh}>
      <PageFrame>
        <PageHeader
          icon={trophyIcon}
          title={t('Tournaments', 'Turnamen')}
          caption="大会"
          subtitle={t("Lose one match and you're out.", 'Sekali kalah, langsung tersingkir.')}
        />
        <div className={styles.page}>
          <Segments
            wide
            label={t('Tournaments', 'Turnamen')}
            value={status}
            onSelect={setStatus}
            options={[
              { value: 'registration', label: t('Upcoming', 'Akan datang') },
              { value: 'active', label: t('Live', 'Berlangsung') },
              { value: 'completed', label: t('Past', 'Riwayat') },
            ]}
          />
          <ReadingView
            key={status}
            of={tournaments}
            skeleton={<LoadingStateView label={t('Loading...', 'Memuat...')} />}
          >
            {(found) => (
              <TournamentList
                tournaments={status === 'registration' ? [...own, ...found] : found}
              />
            )}
          </ReadingView>
        </div>
      </PageFrame>
    </PullToRefresh>
  );
}

function TournamentList({ tournaments }: { tournaments: readonly TournamentSummary[] }) {
  const t = useText();
  if (tournaments.length === 0) {
    return (
      <EmptyStateView
        icon={trophyIcon}
        title={t('No tournaments right now', 'Belum ada turnamen')}
        body={t('Check back later', 'Periksa kembali nanti')}
      />
    );
  }
  return (
    <List>
      {tournaments.map((tournament) => (
        <TournamentCard key={tournament.id} tournament={tournament} />
      ))}
    </List>
  );
}

function TournamentCard({ tournament }: { tournament: TournamentSummary }) {
  const t = useText();
  const router = useRouter();
  const { id, jlptLevel, isRegistered, participantCount, maxParticipants } = tournament;
  return (
    <Card
      edge={isRegistered ? 'accent' : undefined}
      onTap={() => router.go(to('/play/tournament/:id', { id }))}
    >
      <span className={styles.card}>
        <span className={styles.facts}>
          <strong>
            <Icon of={trophyIcon} size={20} />
            {jlptLevel && JlptLevel.wire[jlptLevel]}
          </strong>
          {isRegistered && (
            <span className={styles.registered}>{t(tournamentStatusLabel(tournament))}</span>
          )}
          <span>
            {t('Participants', 'Peserta')} {'\u00a0'}
            {participantCount} / {maxParticipants}
          </span>
          <FreePlaces tournament={tournament} />
        </span>
        <OpenBracket tournament={tournament} />
      </span>
    </Card>
  );
}

function FreePlaces({ tournament }: { tournament: TournamentSummary }) {
  const t = useText();
  const { status, participantCount, maxParticipants } = tournament;
  const remainingPlaces = Math.max(0, maxParticipants - participantCount);
  if (maxParticipants > 0 && remainingPlaces === 0) return <span>{t('Full', 'Penuh')}</span>;
  if (status !== 'registration') return null;
  return <span>{t(`Room for ${remainingPlaces} more`, `Sisa ${remainingPlaces} tempat`)}</span>;
}
