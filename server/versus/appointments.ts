import type { World } from '../shared/world';
import type { Appointment } from './arena';
import { botPlayer } from './bots';
import type { MatchOutcome } from './match';
import type { Player } from './seat';
import { callRival } from './tournament-news';
import { arrive, pairingOf, tournamentsIn } from './tournaments';

// What tournaments and live matches know of each other.

const pairingUnder = (world: World, playerId: string, matchId: string) =>
  tournamentsIn(world, Date.now())
    .map((tournament) => ({ ...pairingOf(tournament, playerId), tournament }))
    .find((one) => one.matchId === matchId);

/** The matches that somebody has to play now, each in a tournament of its own. */
export const appointmentsOf = (world: World, playerId: string): readonly string[] =>
  tournamentsIn(world, Date.now()).flatMap((one) => pairingOf(one, playerId)?.matchId ?? []);

export function appointmentOf(world: World, player: Player, matchId: string): Appointment | null {
  const found = pairingUnder(world, player.key, matchId);
  if (!found?.pairing) return null;
  arrive(found.pairing, player.key, Date.now());
  callRival(world, found.tournament, found.pairing, player.key);
  const { id, level: jlptLevel, rounds } = found.tournament;
  const bot = found.pairing.players.find((one) => one?.isBot);
  const isFinal = rounds.at(-1)?.includes(found.pairing) === true;
  return {
    jlptLevel,
    bot: bot ? botPlayer(bot.id, bot.name) : null,
    tournament: { id, isFinal },
  };
}

/** Whoever wins the match goes on in its tournament. */
export function reportMatch(world: World, { match, winner }: MatchOutcome): void {
  if (match.terms.matchType !== 'tournament') return;
  const [seat] = match.seats;
  const pairing = seat && pairingUnder(world, seat.player.key, match.terms.id)?.pairing;
  if (!pairing?.outcome) return;
  // Who has left may have had more points than who goes on for it.
  const scoreOf = (id = '') => {
    const theirs = match.seats.find(({ player }) => player.key === id);
    return theirs?.hasLeft ? null : (theirs?.score ?? 0);
  };
  const scores = match.summary ? pairing.players.map((player) => scoreOf(player?.id)) : [];
  // After a draw the one who stands above in the bracket goes on.
  const drawn = match.summary ? pairing.players[0]?.id : undefined;
  const winnerId = winner?.player.key ?? drawn ?? pairing.outcome.winnerId;
  pairing.outcome = { winnerId, scores };
  pairing.endsAt = Date.now();
}
