import { useEffect, useEffectEvent } from 'react';

import { accountIdOf } from '../../../core/account/account';
import { sessionProvider } from '../../../core/account/session';
import { ReadingView, useKeptFresh, useRefresh } from '../../../core/data/status/reading-view';
import { BackLink } from '../../../core/design/components/back-link';
import { LabelChip } from '../../../core/design/components/badges';
import { Card } from '../../../core/design/components/card';
import { PageFrame, PageHeader } from '../../../core/design/components/page-frame';
import { PullToRefresh } from '../../../core/design/components/pull-to-refresh';
import { Seal } from '../../../core/design/components/seal';
import { EmptyStateView, LoadingStateView } from '../../../core/design/components/states';
import { trophyIcon } from '../../../core/design/icons/catalogue';
import { to } from '../../../core/places';
import { clockProvider } from '../../../core/platform/clock';
import { usePageShown } from '../../../core/router/context';
import { useWatch } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import {
  myTournamentMatchProvider,
  tournamentDetailProvider,
  type TournamentDetail,
} from '../data/tournaments';
import { BracketRound } from './bracket-round';
import { BracketTree } from './bracket-tree';
import { OpenBracket } from './open-bracket';
import { TournamentMatchCard } from './tournament-match-card';

import styles from './tournaments.module.css';

/** One tournament: the learner's next match in it, and who has beaten whom. */
export function TournamentDetailScreen({ params: { id } }: { params: { readonly id: string } }) {
  const t = useText();
  const [detail, match] = [tournamentDetailProvider(id), myTournamentMatchProvider(id)];
  const refresh = useRefresh(detail, match);
  const { status, isRegistered, jlptLevel } =
    useWatch(detail, ({ known }) => known?.value.tournament) ?? {};
  useKeptFresh(detail, match);
  useNews(isRegistered === true && status !== 'completed', refresh);
  return (
    <PullToRefresh onRefresh={refresh}>
      <PageFrame>
        <BackLink fallback={to('/play/tournament')} />
        <PageHeader
          icon={trophyIcon}
          title={t('Tournaments', 'Turnamen')}
          caption="大会"
          trailing={jlptLevel && <LabelChip level={jlptLevel} size="medium" />}
        />
        <ReadingView
          of={detail}
          skeleton={<LoadingStateView label={t('Loading...', 'Memuat...')} />}
          missing={
            <EmptyStateView
              icon={trophyIcon}
              title={t('Tournament not found', 'Turnamen tidak ditemukan')}
              body={t(
                'It may have ended long ago, or the link is wrong.',
                'Mungkin sudah lama selesai, atau tautannya salah.',
              )}
            />
          }
        >
          {(found) => <TournamentView detail={found} />}
        </ReadingView>
      </PageFrame>
    </PullToRefresh>
  );
}

function TournamentView({ detail }: { detail: TournamentDetail }) {
  const t = useText();
  const accountId = useWatch(sessionProvider, accountIdOf);
  const { tournament, rounds } = detail;
  return (
    <div className={styles.detail}>
      <TournamentMatchCard detail={detail} />
      <section className={styles.bracket}>
        <h2>{t('Bracket', 'Bagan pertandingan')}</h2>
        <Card paper>
          <div className={styles.bracketSheet}>
            <Seal glyph="優勝" size="large" />
            {rounds.length > 0 ? (
              <BracketTree rounds={rounds} accountId={accountId} />
            ) : (
              <OpenBracket tournament={tournament} />
            )}
            <p>
              {t('Participants', 'Peserta')} {tournament.participantCount} /{' '}
              {tournament.maxParticipants}
            </p>
          </div>
        </Card>
        {rounds.map((round, index) => (
          <BracketRound key={index} round={round} accountId={accountId} />
        ))}
      </section>
    </div>
  );
}

/** How often (ms) a learner who waits for the next match is told how it stands. */
const newsEvery = 5000;

function useNews(isWaiting: boolean, refresh: () => Promise<unknown>): void {
  const clock = useWatch(clockProvider);
  const isShown = usePageShown();
  const ask = useEffectEvent(refresh);
  useEffect(() => {
    if (!isWaiting || !isShown) return;
    let stop = () => {};
    const wait = () => {
      stop = clock.after(newsEvery, () => {
        if (!document.hidden) void ask();
        wait();
      });
    };
    wait();
    return () => stop();
  }, [clock, isShown, isWaiting]);
}
