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
import type { Pairing, Tournament } from '../../versus/bracket';
import {
  isIn,
  pairingOf,
  places,
  register,
  statusOf,
  tournamentsIn,
  withdraw,
} from '../../versus/tournaments';
import { shownName } from './person-name';

type DetailReply = Told<TournamentDetail, keyof TournamentSummary>;

export function tournaments(routes: Routes): void {
  routes.get('/api/versus/tournaments', (context) => {
    const { status } = context.req.query();
    const [world, learner] = [context.get('world'), learnerOf(context)];
    const all = tournamentsFor(context).map((one) => summaryOf(world, learner, one));
    const found = status ? all.filter((one) => one.status === status) : all;
    // However many others there are, learners find their own.
    const shown = found.filter(({ isRegistered }, place) => isRegistered || place < 10);
    return ok<readonly TournamentSummary[]>(context, shown);
  });
  routes.get('/api/versus/tournament/:id', (context) => {
    const found = tournamentIn(context);
    if (!found) return refuse(context, 404, 'NOT_FOUND');
    const rounds = found.rounds.map((round, at): Told<TournamentRound> => ({
      roundNumber: at + 1,
      matchups: round.map((pairing) => matchupOf(context, pairing)),
    }));
    const summary = summaryOf(context.get('world'), learnerOf(context), found);
    return ok<DetailReply>(context, { ...summary, rounds });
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
    signedIn((context, learner) => {
      const found = tournamentIn(context);
      const entrant = { id: learner.id, name: learner.displayName, isBot: false };
      const isOpen = found && mayEnter(context.get('world'), learner, found);
      const isTaken = isOpen && register(found, entrant, Date.now());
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
    .map((one) => summaryOf(world, learner, one));

const tournamentIn = (context: RouteContext): Tournament | undefined =>
  tournamentsFor(context).find(({ id }) => id === context.req.param('id'));

function tournamentsFor(context: RouteContext): readonly Tournament[] {
  const [world, learner] = [context.get('world'), learnerOf(context)];
  return tournamentsIn(world, Date.now(), (one) => mayEnter(world, learner, one));
}

/** Nobody enters one with somebody whom they must not see: another is open to them. */
const mayEnter = (world: World, learner: Learner | undefined, one: Tournament): boolean =>
  (learner !== undefined && isIn(one, learner.id)) ||
  one.entrants.every(({ id }) => !isHiddenFrom(world, learner, id));

/** Who cannot enter it finds it as one that has begun without them. */
const statusFor = (world: World, learner: Learner | undefined, one: Tournament) =>
  statusOf(one) === 'registration' && !mayEnter(world, learner, one) ? 'active' : statusOf(one);

const summaryOf = (
  world: World,
  learner: Learner | undefined,
  one: Tournament,
): Told<TournamentSummary> => ({
  id: one.id,
  status: statusFor(world, learner, one),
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
