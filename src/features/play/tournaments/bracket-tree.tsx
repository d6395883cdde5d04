import type { TournamentRound } from '../data/tournaments';
import { crown, middleOf, step, width } from './bracket-shape';
import { NamePlates, plateHeight, type Plate } from './name-plates';

import styles from './tournaments.module.css';

interface Way {
  readonly path: string;
  readonly isWon: boolean;
  readonly isMine: boolean;
}

/**
 * The bracket as it hangs at a Japanese tournament: the winners' ways are thick, the learner's is red.
 * The rounds below say the same in words.
 */
export function BracketTree({
  rounds,
  accountId,
}: {
  rounds: readonly TournamentRound[];
  accountId: string | null;
}) {
  const [first] = rounds;
  if (!first || !isWhole(rounds)) return null;
  const count = 2 * first.matchups.length;
  const bottom = crown + step * rounds.length;
  const ways = waysOf(rounds, { count, bottom, accountId });
  const plateOf = (id: string | null): Plate =>
    id === null ? 'free' : id === accountId ? 'mine' : 'taken';
  const plates = first.matchups.flatMap(({ player1Id, player2Id }) =>
    [player1Id, player2Id].map(plateOf),
  );
  return (
    <svg
      viewBox={`0 0 ${width} ${bottom + plateHeight}`}
      className={styles.tree}
      aria-hidden="true"
    >
      <path d={`M${width / 2} 0V${crown}`} />
      {ways.map(({ path, isWon, isMine }) => (
        <path key={path} d={path} data-won={isWon} data-mine={isMine} />
      ))}
      <NamePlates plates={plates} top={bottom} />
    </svg>
  );
}

/** Each round has half of the pairings of the one before. */
const isWhole = (rounds: readonly TournamentRound[]) =>
  rounds.every(({ matchups }, at) => matchups.length === 2 ** (rounds.length - 1 - at));

function waysOf(
  rounds: readonly TournamentRound[],
  { count, bottom, accountId }: { count: number; bottom: number; accountId: string | null },
): readonly Way[] {
  const ways = rounds.flatMap(({ matchups }, at) =>
    matchups.flatMap(({ player1Id, player2Id, winnerId }, place) =>
      [player1Id, player2Id].map((id, side): Way => {
        const players = count / 2 ** at;
        const from = `M${middleOf(2 * place + side, players)} ${bottom - at * step}`;
        const isWon = winnerId !== null && winnerId === id;
        const path = `${from}V${bottom - (at + 1) * step}H${middleOf(place, players / 2)}`;
        return { path, isWon, isMine: isWon && id === accountId };
      }),
    ),
  );
  // What is thick lies above what is thin.
  return ways.toSorted((a, b) => Number(a.isWon) - Number(b.isWon));
}
