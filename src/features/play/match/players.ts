import type { MatchState } from '../live/match-state';
import type { MatchPlayer } from '../live/wire';

/** Guests have no id, and bots have one: so nobody is only a guest. */
export const isLearner = ({ userId }: Pick<MatchPlayer, 'userId'>, accountId: string | null) =>
  userId === accountId;

/** The players with the learner's own figures, which the server tells apart from the others'. */
export function playersAsSeen(
  { players, score, lives, phase }: MatchState,
  accountId: string | null,
): readonly MatchPlayer[] {
  if (phase !== 'playing') return players;
  return players.map((player) =>
    isLearner(player, accountId)
      ? { ...player, score, lives: player.lives === null ? null : (lives ?? player.lives) }
      : player,
  );
}
