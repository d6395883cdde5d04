import type { UiLocale } from '../../../src/core/models/account';
import { parseJlptLevel } from '../../../src/core/models/jlpt-level';
import type {
  ChallengePlayer,
  Challenge as ChallengeReply,
} from '../../../src/features/play/data/challenges';
import { VersusMode } from '../../../src/features/play/versus/modes';
import { isHiddenFrom } from '../../shared/acquaintances';
import { signedIn } from '../../shared/learners';
import { bodyOf, localeOf, ok, pageOf, refuse, type Json, type Told } from '../../shared/reply';
import type { RouteContext, Routes } from '../../shared/routes';
import type { Learner, World } from '../../shared/world';
import { doOnce } from '../../study/do-once';
import {
  accept,
  answer,
  challengesIn,
  isExpired,
  isOpen,
  isOver,
  send,
  sideOf,
  type Challenge,
  type Side,
} from '../../versus/challenges';
import { liveModes } from '../../versus/rules';
import { shownName } from './person-name';

/** So many may wait for somebody who takes them up. */
const mostOpen = 5;

export function challenges(routes: Routes): void {
  routes.get(
    '/api/versus/challenges',
    signedIn((context, learner) => {
      const known = challengesFor(context, learner);
      const listed = known.filter((one) => isListedFor(context.get('world'), learner, one));
      const all = inOrder(listed, learner);
      const shown = pageOf(context, all, 10).map((one) => shownTo(context, learner, one));
      return ok<readonly ChallengeReply[]>(context, shown, { total: all.length });
    }),
  );
  routes.post(
    '/api/versus/challenge',
    signedIn(async (context, learner) => {
      const wanted = await bodyOf(context);
      const { mode, jlptLevel } = wanted;
      const liveMode = liveModes.find((one) => VersusMode.wire[one] === mode);
      const level = parseJlptLevel(jlptLevel);
      if (!liveMode || !level) return refuse(context, 400, 'INVALID_PAYLOAD');
      const [world, now] = [context.get('world'), Date.now()];
      const isOwn = (one: Challenge) => one.challenger.id === learner.id && isOpen(one, now);
      const from = { id: learner.id, name: learner.displayName };
      const sent = doOnce(world, learner, wanted, () => {
        const isFull = challengesIn(world, now).filter(isOwn).length >= mostOpen;
        if (isFull) return null;
        // The challenge itself will name who takes it up, and would be kept here with that name.
        return shownTo(context, learner, send(world, { mode: liveMode, level, now, from }));
      });
      if (!sent) return refuse(context, 409, 'TOO_MANY_CHALLENGES');
      return ok<ChallengeReply>(context, sent);
    }),
  );
  routes.get('/api/versus/challenge/:id', withChallenge());
  routes.post(
    '/api/versus/challenge/:id/accept',
    withChallenge((one, { id, displayName }, _, world) => {
      if (sideOf(one, id)) return true;
      if (!isOpen(one, Date.now())) return false;
      accept(world, one, { id, name: displayName });
      return true;
    }),
  );
  // Also what comes late, after a time without a connection.
  routes.post(
    '/api/versus/challenge/:id/submit',
    withChallenge((one, { id }, { answers }, world) => {
      if (!sideOf(one, id) || !Array.isArray(answers)) return false;
      answer(world, one, { id, answers });
      return true;
    }),
  );
}

/** The learner's own, and those that wait for anyone. */
function challengesFor(context: RouteContext, learner: Learner): readonly Challenge[] {
  const [world, now] = [context.get('world'), Date.now()];
  return challengesIn(world, now).filter((one) => {
    if (sideOf(one, learner.id)) return true;
    return isOpen(one, now) && !isHiddenFrom(world, learner, one.challenger.id);
  });
}

/** Who is answering one when they are shut out may end it, but nobody is asked to play with them any more. */
const isListedFor = (world: World, learner: Learner, one: Challenge) =>
  isOver(one) ||
  [one.challenger, one.challengee].every((side) => !isHiddenFrom(world, learner, side?.id));

/**
 * Applications show the first ten. Among them is what the learner has to do with, however many others
 * have just asked for somebody, and always something to take up.
 */
function inOrder(all: readonly Challenge[], { id }: Learner): readonly Challenge[] {
  const own = all.filter((one) => sideOf(one, id));
  const others = all.filter((one) => !own.includes(one));
  const isEnded = (one: Challenge) => isOver(one) || isExpired(one, Date.now());
  const running = own.filter((one) => !isEnded(one));
  return [...running, ...others.slice(0, 2), ...own.filter(isEnded), ...others.slice(2)];
}

/** Answers with the challenge, once `act` has done what was asked. */
const withChallenge = (
  act: (one: Challenge, learner: Learner, body: Json, world: World) => boolean = () => true,
) =>
  signedIn(async (context, learner) => {
    const id = context.req.param('id');
    const one = challengesFor(context, learner).find((challenge) => challenge.id === id);
    if (!one) return refuse(context, 404, 'NOT_FOUND');
    const isDone = act(one, learner, await bodyOf(context), context.get('world'));
    if (!isDone) return refuse(context, 409, 'CHALLENGE_CLOSED');
    return ok<ChallengeReply>(context, shownTo(context, learner, one));
  });

/** Nobody sees the questions before they are theirs to answer, nor the other's score before the end. */
function shownTo(context: RouteContext, { id }: Learner, one: Challenge): Told<ChallengeReply> {
  const { challenger, challengee, mode, questions } = one;
  const own = sideOf(one, id);
  const isDone = isOver(one);
  const isDue = own !== null && own.score === null && !isExpired(one, Date.now());
  const scoreOf = (side: Side | null) => (isDone || side === own ? (side?.score ?? null) : null);
  const locale: UiLocale = localeOf(context);
  const personOf = (side: Side): Told<ChallengePlayer> => ({
    id: side.id,
    displayName: shownName(context, side),
  });
  return {
    id: one.id,
    status: statusFor(one, isDue),
    mode: VersusMode.wire[mode],
    challenger: personOf(challenger),
    challengee: challengee && personOf(challengee),
    challengerScore: scoreOf(challenger),
    challengeeScore: scoreOf(challengee),
    winnerId: isDone ? winnerOf(challenger, challengee) : null,
    questions: isDue ? questions.map(({ shown }) => shown[locale]) : [],
  };
}

/** `accepted` asks the reader to play; who has played waits for the other. */
function statusFor(one: Challenge, isDue: boolean): string {
  if (isOver(one)) return 'completed';
  if (isExpired(one, Date.now())) return 'expired';
  return isDue && one.challengee ? 'accepted' : 'pending';
}

function winnerOf(one: Side, other: Side | null): string | null {
  const [first, second] = [one.score ?? 0, other?.score ?? 0];
  if (first === second) return null;
  return first > second ? one.id : (other?.id ?? null);
}
