import { checkIcon } from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { formatCount } from '../../../core/text/format';
import { useText, useUiLocale } from '../../../core/text/language';
import type { TournamentMatchup, TournamentRound } from '../data/tournaments';

import styles from './tournaments.module.css';

/** A round as text: who plays whom, and who has won. */
export function BracketRound({
  round: { roundNumber, matchups },
  accountId,
}: {
  round: TournamentRound;
  accountId: string | null;
}) {
  const t = useText();
  return (
    <div className={styles.round}>
      <h3>{t(`Round ${roundNumber}`, `Babak ${roundNumber}`)}</h3>
      <ul>
        {matchups.map((matchup, index) => (
          <li key={index} className={styles.matchup}>
            <BracketMatchup matchup={matchup} accountId={accountId} />
          </li>
        ))}
      </ul>
    </div>
  );
}

function BracketMatchup({
  matchup,
  accountId,
}: {
  matchup: TournamentMatchup;
  accountId: string | null;
}) {
  const t = useText();
  const { player1Id, player2Id, winnerId, bye } = matchup;
  const isWinner = (id: string | null) => winnerId !== null && winnerId === id;
  const isMe = (id: string | null) => accountId !== null && accountId === id;
  const first = (
    <BracketPlayerCell
      name={matchup.player1Name}
      score={matchup.player1Score}
      isWinner={isWinner(player1Id)}
      isMe={isMe(player1Id)}
    />
  );
  if (bye) {
    return (
      <>
        {first}
        <span className={styles.muted}>{t('Bye', 'Tanpa lawan')}</span>
      </>
    );
  }
  return (
    <>
      {first}
      <span className={styles.muted}>{t('vs', 'melawan')}</span>
      <BracketPlayerCell
        name={matchup.player2Name}
        score={matchup.player2Score}
        isWinner={isWinner(player2Id)}
        isMe={isMe(player2Id)}
      />
    </>
  );
}

function BracketPlayerCell({
  name,
  score,
  isWinner,
  isMe,
}: {
  name: string | null;
  score: number | null;
  isWinner: boolean;
  isMe: boolean;
}) {
  const t = useText();
  const locale = useUiLocale();
  return (
    <span className={styles.player} data-winner={isWinner} data-mine={isMe}>
      {isWinner && <Icon of={checkIcon} size={16} label={t('Winner', 'Pemenang')} />}
      {name === null ? (
        <span className={styles.muted}>{t('TBD', 'Belum ditentukan')}</span>
      ) : (
        <span className={styles.name}>{name}</span>
      )}
      {score !== null && <span className={styles.score}>{formatCount(score, locale)}</span>}
    </span>
  );
}
