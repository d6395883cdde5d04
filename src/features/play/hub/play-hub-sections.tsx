import { Fragment } from 'react';

import { List, ListRow } from '../../../core/design/components/card';
import { BannerSection, NorenBanner } from '../../../core/design/components/noren-banner';
import {
  boltIcon,
  forwardToInboxIcon,
  groupIcon,
  historyIcon,
  leaderboardIcon,
  militaryTechIcon,
  trophyIcon,
} from '../../../core/design/icons/catalogue';
import { to } from '../../../core/places';
import { useRouter } from '../../../core/router/context';
import { formatCount } from '../../../core/text/format';
import { useText, useUiLocale } from '../../../core/text/language';
import type { LeaderboardEntry } from '../data/leaderboard';
import type { PlayFriend } from '../data/play-dashboard';
import type { TournamentSummary } from '../data/tournaments';
import type { MatchSummary } from '../live/wire';
import { tournamentStatusLabel } from '../tournaments/status-label';

import styles from './play-hub.module.css';

/** The ways on from the hub. */
export function PlayNavigationList() {
  const t = useText();
  const router = useRouter();
  return (
    <List>
      <ListRow
        look="fill"
        icon={boltIcon}
        title={t('Versus', 'Tanding')}
        onTap={() => router.go(to('/play/versus'))}
      />
      <ListRow
        icon={leaderboardIcon}
        title={t('Leaderboard', 'Papan peringkat')}
        onTap={() => router.go(to('/play/leaderboard'))}
      />
      <ListRow
        icon={trophyIcon}
        title={t('Tournament', 'Turnamen')}
        onTap={() => router.go(to('/play/tournament'))}
      />
      <ListRow
        icon={forwardToInboxIcon}
        title={t('Challenges', 'Tantangan')}
        onTap={() => router.go(to('/play/challenge'))}
      />
      <ListRow
        icon={historyIcon}
        title={t('History', 'Riwayat')}
        onTap={() => router.go(to('/play/versus/history'))}
      />
    </List>
  );
}

export function ActiveTournaments({ tournaments }: { tournaments: readonly TournamentSummary[] }) {
  const t = useText();
  const router = useRouter();
  return (
    <BannerSection banner={<NorenBanner title={t('Tournaments', 'Turnamen')} />}>
      {tournaments.length > 0 && (
        <List>
          {tournaments.map((tournament) => (
            <ListRow
              key={tournament.id}
              icon={trophyIcon}
              title={`${tournament.participantCount} / ${tournament.maxParticipants}`}
              caption={t(tournamentStatusLabel(tournament))}
              onTap={() => router.go(to('/play/tournament/:id', { id: tournament.id }))}
            />
          ))}
        </List>
      )}
    </BannerSection>
  );
}

export function RecentMatches({ matches }: { matches: readonly MatchSummary[] }) {
  const t = useText();
  const locale = useUiLocale();
  return (
    <BannerSection banner={<NorenBanner title={t('Recent matches', 'Pertandingan terbaru')} />}>
      {matches.length > 0 && (
        <List>
          {matches.map(({ players, winnerId }, index) => (
            <ListRow
              key={index}
              title={
                <span className={styles.players}>
                  {players.map(({ displayName, userId }, place) => (
                    <Fragment key={place}>
                      <bdi data-won={winnerId !== null && userId === winnerId}>
                        {displayName}
                      </bdi>{' '}
                    </Fragment>
                  ))}
                </span>
              }
              trailing={
                <span className={styles.figure}>
                  {players.map(({ score }) => formatCount(score, locale)).join(' - ')}
                </span>
              }
            />
          ))}
        </List>
      )}
    </BannerSection>
  );
}

/** Some have hundreds of friends, and here they look for somebody to play with. */
const mostFriends = 8;

export function FriendsAtPlay({ friends }: { friends: readonly PlayFriend[] }) {
  const t = useText();
  const router = useRouter();
  return (
    <BannerSection banner={<NorenBanner title={t('Friends', 'Teman')} />}>
      {friends.length > 0 && (
        <List>
          {friends.slice(0, mostFriends).map(({ displayName, rating, online }, index) => (
            <ListRow
              key={index}
              leading={
                <span className={styles.presence} data-online={online}>
                  {online && (
                    <span className="visually-hidden">{t('Online', 'Sedang online')}</span>
                  )}
                </span>
              }
              title={displayName}
              trailing={<span className={styles.figure}>{rating}</span>}
            />
          ))}
          {friends.length > mostFriends && (
            <ListRow
              icon={groupIcon}
              title={t('All friends', 'Semua teman')}
              onTap={() => void router.push(to('/friends'))}
            />
          )}
        </List>
      )}
    </BannerSection>
  );
}

export function TopOfTheLeaderboard({ entry }: { entry: LeaderboardEntry | null }) {
  const t = useText();
  const router = useRouter();
  return (
    <BannerSection
      banner={<NorenBanner title={t('Top of the leaderboard', 'Teratas di papan peringkat')} />}
    >
      {entry && (
        <ListRow
          icon={militaryTechIcon}
          title={entry.displayName}
          trailing={<span className={styles.figure}>{entry.rating}</span>}
          onTap={() => router.go(to('/play/leaderboard'))}
        />
      )}
    </BannerSection>
  );
}
