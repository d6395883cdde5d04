import { accountIdOf } from '../../../core/account/account';
import { sessionProvider } from '../../../core/account/session';
import { Button } from '../../../core/design/components/button';
import { Card } from '../../../core/design/components/card';
import { useIsBusy } from '../../../core/design/overlay/command';
import { to } from '../../../core/places';
import { ownPrefs } from '../../../core/platform/prefs';
import { useRouter } from '../../../core/router/context';
import { useNotifier, useWatch } from '../../../core/state/react';
import { both, useText, type Both } from '../../../core/text/language';
import {
  myTournamentMatchProvider,
  registering,
  tournamentDetailProvider,
  type TournamentDetail,
  type TournamentMatchup,
  type TournamentSummary,
} from '../data/tournaments';
import { KeptRoom } from '../live/kept-room';
import { matchIsReady, playMatch } from '../versus/match-call';

import styles from './tournaments.module.css';

/** What the learner can do in the tournament now, or how it stands for them. */
export function TournamentMatchCard({ detail }: { detail: TournamentDetail }) {
  const t = useText();
  const router = useRouter();
  const { tournament } = detail;
  const { id, status } = tournament;
  const [{ known }] = useNotifier(myTournamentMatchProvider(id));
  const accountId = useWatch(sessionProvider, accountIdOf);
  const rooms = new KeptRoom(useWatch(ownPrefs));
  const matchId = known?.value ?? null;
  const play = (match: string) => {
    rooms.keep(match, id);
    router.go(to('/play/versus/:matchId', { matchId: match }));
  };
  return (
    <Card look="raised">
      <div className={styles.match} data-ready={matchId !== null}>
        <h2>{status === 'completed' ? t('Result', 'Hasil') : t('Your match', 'Pertandinganmu')}</h2>
        {matchId !== null ? (
          <>
            <strong>{t(matchIsReady)}</strong>
            <p>{t(mustCome)}</p>
            <Button wide onTap={() => play(matchId)}>
              {t(playMatch)}
            </Button>
          </>
        ) : status === 'registration' ? (
          <>
            <p>{t(tournament.isRegistered ? beginsSoon : openToAll)}</p>
            {accountId !== null && <TournamentRegisterButton tournament={tournament} />}
          </>
        ) : (
          <p>{t(standingOf(detail, accountId))}</p>
        )}
      </div>
    </Card>
  );
}

const mustCome = both(
  "Don't wait too long, or you're out.",
  'Jangan terlalu lama: yang tidak datang tersingkir.',
);
const beginsSoon = both(
  "You're in. It begins in a moment, and we'll tell you.",
  'Kamu sudah terdaftar. Sebentar lagi mulai, dan kamu akan diberi tahu.',
);
const openToAll = both(
  'It begins soon after the first player has registered.',
  'Turnamen mulai tidak lama setelah pemain pertama mendaftar.',
);
const waits = both(
  'No match for you right now. Your next opponent shows up here when this round ends.',
  'Belum ada pertandingan untukmu. Lawan berikutnya muncul di sini setelah babak ini selesai.',
);
const isOut = both("You're out of this tournament.", 'Kamu tersingkir dari turnamen ini.');
const isElsewhere = both("You're not in this tournament.", 'Kamu tidak ikut turnamen ini.');

/** For who has nothing to play in it now. */
function standingOf({ tournament, rounds }: TournamentDetail, accountId: string | null): Both {
  const final = rounds.at(-1)?.matchups[0];
  if (tournament.status !== 'completed' || !final?.winnerId) {
    if (!tournament.isRegistered) return isElsewhere;
    const hasLost = ({ player1Id, player2Id, winnerId }: TournamentMatchup) =>
      [player1Id, player2Id].includes(accountId) && winnerId !== null && winnerId !== accountId;
    return rounds.some(({ matchups }) => matchups.some(hasLost)) ? isOut : waits;
  }
  const { winnerId, player1Id, player1Name, player2Name } = final;
  if (winnerId === accountId) return both('You won this tournament!', 'Kamu juara turnamen ini!');
  const name = winnerId === player1Id ? player1Name : player2Name;
  return both(`${name} won this tournament.`, `Juara turnamen ini: ${name}.`);
}

function TournamentRegisterButton({ tournament }: { tournament: TournamentSummary }) {
  const t = useText();
  const { id, isRegistered } = tournament;
  const [, detail] = useNotifier(tournamentDetailProvider(id));
  const isBusy = useIsBusy(registering(id));
  if (isRegistered) {
    return (
      <Button wide look="line" disabled={isBusy} onTap={() => void detail.withdrawFromTournament()}>
        {isBusy ? t('Withdrawing...', 'Mengundurkan diri...') : t('Withdraw', 'Undur diri')}
      </Button>
    );
  }
  return (
    <Button wide disabled={isBusy} onTap={() => void detail.registerForTournament()}>
      {isBusy ? t('Registering...', 'Mendaftar...') : t('Register', 'Daftar')}
    </Button>
  );
}
