import { JlptLevel } from '../../../src/core/models/jlpt-level';
import type {
  OwnMatchReply,
  TournamentDetail,
  TournamentMatchup,
  TournamentRound,
  TournamentSummary,
} from '../../../src/features/play/data/tournaments';
import { isHiddenFrom } from '../../shared/acquaintances';
import { signedIn } from '../../shared/learners';
import { ok, refuse, type Told } from '../../shared/reply';
import type { RouteContext, Routes } from '../../shared/routes';
import { learnerOf } from '../../shared/tokens';
import type { Learner, World } from '../../shared/world';
import {
  isIn,
  pairingOf,
  places,
  register,
  statusOf,
  tournamentsIn,
  withdraw,
  type Pairing,
  type Tournament,
} from '../../versus/tournaments';
import { shownName } from './person-name';

type DetailReply = Told<TournamentDetail, keyof TournamentSummary>;

export function tournaments(routes: Routes): void {
  routes.get('/api/versus/tournaments', (context) => {
    const { status } = context.req.query();
    const all = tournamentsFor(context);
    const found = status ? all.filter((one) => statusOf(one) === status) : all;
    const shown = found.slice(0, 10).map((one) => summaryOf(one, learnerOf(context)));
    return ok<readonly TournamentSummary[]>(context, shown);
  });
  routes.get('/api/versus/tournament/:id', (context) => {
    const found = tournamentIn(context);
    if (!found) return refuse(context, 404, 'NOT_FOUND');
    const rounds = found.rounds.map((round, at): Told<TournamentRound> => ({
      roundNumber: at + 1,
      matchups: round.map((pairing) => matchupOf(context, pairing)),
    }));
    return ok<DetailReply>(context, { ...summaryOf(found, learnerOf(context)), rounds });
  });
  routes.get(
    '/api/versus/tournament/:id/my-match',
    signedIn((context, { id }) => {
      const found = tournamentIn(context);
      const matchId = found && pairingOf(found, id)?.matchId;
      return ok<OwnMatchReply>(context, matchId ? { matchId } : null);
    }),
  );
  routes.post(
    '/api/versus/tournament/:id/register',
    signedIn((context, { id, displayName }) => {
      const found = tournamentIn(context);
      const entrant = { id, name: displayName, isBot: false };
      const isTaken = found && register(found, entrant, Date.now());
      return isTaken ? ok(context) : refuse(context, 409, 'REGISTRATION_CLOSED');
    }),
  );
  routes.delete(
    '/api/versus/tournament/:id/register',
    signedIn((context, { id }) => {
      const found = tournamentIn(context);
      const isOut = found && withdraw(found, id);
      return isOut ? ok(context) : refuse(context, 409, 'REGISTRATION_CLOSED');
    }),
  );
}

/** Those that the learner still has to do with. */
export const activeTournamentsOf = (world: World, learner: Learner) =>
  tournamentsIn(world, Date.now())
    .filter((one) => isIn(one, learner.id) && statusOf(one) !== 'completed')
    .map((one) => summaryOf(one, learner));

const tournamentIn = (context: RouteContext): Tournament | undefined =>
  tournamentsFor(context).find(({ id }) => id === context.req.param('id'));

/** Nobody enters one with somebody whom they must not see: another is open to them. */
function tournamentsFor(context: RouteContext): readonly Tournament[] {
  const [world, learner] = [context.get('world'), learnerOf(context)];
  const isFor = (one: Tournament) =>
    statusOf(one) !== 'registration' ||
    (learner !== undefined && isIn(one, learner.id)) ||
    one.entrants.every(({ id }) => !isHiddenFrom(world, learner, id));
  return tournamentsIn(world, Date.now(), isFor);
}

const summaryOf = (one: Tournament, learner: Learner | undefined): Told<TournamentSummary> => ({
  id: one.id,
  status: statusOf(one),
  jlptLevel: JlptLevel.wire[one.level],
  participantCount: one.entrants.length,
  maxParticipants: places,
  isRegistered: learner !== undefined && isIn(one, learner.id),
});

function matchupOf(
  context: RouteContext,
  { players, outcome, isOver }: Pairing,
): Told<TournamentMatchup> {
  const [first, second] = players;
  const [firstScore = null, secondScore = null] = (isOver && outcome?.scores) || [];
  return {
    player1Id: first?.id ?? null,
    player1Name: first ? shownName(context, first) : null,
    player1Score: firstScore,
    player2Id: second?.id ?? null,
    player2Name: second ? shownName(context, second) : null,
    player2Score: secondScore,
    winnerId: (isOver && outcome?.winnerId) || null,
    bye: false,
  };
}
