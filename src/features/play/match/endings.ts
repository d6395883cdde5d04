import { both, type Both } from '../../../core/text/language';
import type { MatchSummary } from '../live/wire';
import { isLearner } from './players';

type Ending = 'win' | 'loss' | 'draw';

/** Of several a draw is only for those who share the first place, among who played to the end. */
export function endingOf(
  { isDraw, winnerId, players }: Pick<MatchSummary, 'isDraw' | 'winnerId' | 'players'>,
  accountId: string | null,
): Ending {
  if (!isDraw) return winnerId === accountId ? 'win' : 'loss';
  if (players.length <= 2) return 'draw';
  const last = players.filter(({ hasLeft }) => !hasLeft);
  const most = Math.max(...last.map(({ score }) => score));
  const isFirst = last.some((one) => one.score === most && isLearner(one, accountId));
  return isFirst ? 'draw' : 'loss';
}

export const roundsWon = both('Rounds won', 'Ronde yang dimenangkan');

export const isWalkover = ({ players }: MatchSummary): boolean => players.length === 1;

/** What the score does not tell: why it ended early, and what follows. */
export function remarksOn(summary: MatchSummary, accountId: string | null): readonly Both[] {
  const left = summary.players.filter(({ hasLeft }) => hasLeft);
  return [
    ...(isWalkover(summary) ? [nobodyThere] : []),
    ...left.map((player) => (isLearner(player, accountId) ? youLeft : hasLeft(player.displayName))),
    ...(summary.tournamentId === null ? [] : [standingAfter(summary, accountId)]),
  ];
}

const nobodyThere = both("Your opponent wasn't there.", 'Lawanmu tidak hadir.');
const youLeft = both('You left the match.', 'Kamu keluar dari pertandingan.');
const hasLeft = (name: string) =>
  both(`${name} left the match.`, `${name} keluar dari pertandingan.`);

function standingAfter(summary: MatchSummary, accountId: string | null): Both {
  const ending = endingOf(summary, accountId);
  return ending === 'draw' ? undecided : standings[summary.isFinal ? 'final' : 'round'][ending];
}

const undecided = both(
  'The bracket shows who wins after a draw.',
  'Bagan pertandingan menunjukkan siapa yang menang setelah seri.',
);
const standings = {
  round: {
    win: both("You're in the next round.", 'Kamu lolos ke babak berikutnya.'),
    loss: both("You're out of this tournament.", 'Kamu tersingkir dari turnamen ini.'),
  },
  final: {
    win: both('You won this tournament!', 'Kamu juara turnamen ini!'),
    loss: both('You came second in this tournament.', 'Kamu juara kedua turnamen ini.'),
  },
};
