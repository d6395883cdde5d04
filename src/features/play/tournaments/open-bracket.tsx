import type { TournamentSummary } from '../data/tournaments';
import { crown, middleOf, step, width } from './bracket-shape';
import { NamePlates, plateHeight, type Plate } from './name-plates';

import styles from './tournaments.module.css';

/** More players would be too small to be seen. */
const mostRounds = 5;

/** The bracket of a tournament whose pairings are not known: how many places there are, and how many are taken. */
export function OpenBracket({ tournament }: { tournament: TournamentSummary }) {
  const rounds = Math.ceil(Math.log2(tournament.maxParticipants));
  if (!(rounds >= 1 && rounds <= mostRounds)) return null;
  const bottom = crown + step * rounds;
  return (
    <svg
      viewBox={`0 0 ${width} ${bottom + plateHeight}`}
      className={styles.tree}
      aria-hidden="true"
    >
      <path
        d={`M${width / 2} 0V${crown}${openWays(rounds, bottom)}`}
        data-open={tournament.status === 'registration'}
      />
      <NamePlates plates={platesOf(tournament, 2 ** rounds)} top={bottom} />
    </svg>
  );
}

function platesOf(
  { participantCount, isRegistered }: TournamentSummary,
  count: number,
): readonly Plate[] {
  const taken = Math.min(participantCount, count);
  return Array.from({ length: count }, (_, index) => {
    if (index >= taken) return 'free';
    return isRegistered && index === taken - 1 ? 'mine' : 'taken';
  });
}

const openWays = (rounds: number, bottom: number): string =>
  Array.from({ length: rounds }, (_, round) => {
    const players = 2 ** (rounds - round);
    const from = bottom - round * step;
    return Array.from({ length: players / 2 }, (_pair, pair) => {
      const [left, right] = [middleOf(2 * pair, players), middleOf(2 * pair + 1, players)];
      return `M${left} ${from}V${from - step}H${right}V${from}`;
    }).join('');
  }).join('');
