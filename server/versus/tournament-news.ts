import { to } from '../../src/core/places';
import type { Time } from '../../src/core/records/time';
import { both } from '../../src/core/text/language';
import { endLinks, notify, remove } from '../shared/notices';
import type { World } from '../shared/world';
import { Progress } from '../study/progress';
import type { Entrant, Pairing, Tournament } from './bracket';

// What learners are told of their tournaments

const pageOf = ({ id }: Tournament) => to('/play/tournament/:id', { id });
const matchIsReady = both('Your tournament match is ready', 'Pertandingan turnamenmu sudah siap');
/** The bracket names the rival, who may shut the learner out or leave while this is unread. */
const hurry = both('Come within 10 minutes.', 'Datang dalam 10 menit, ya.');

/** Who does not come in time is out, so they are told wherever they are; but not who is there already. */
export function callPlayers(
  world: World,
  one: Tournament,
  { players }: Pairing,
  at: Time,
  present?: string,
): void {
  for (const player of players) {
    const learner = world.learnerById(player?.id ?? '');
    if (!learner || learner.id === present) continue;
    const notice = {
      kind: 'tournament',
      title: matchIsReady,
      body: hurry,
      link: pageOf(one),
    } as const;
    notify(world, learner, notice, at);
  }
}

/** Whoever comes waits for the other learner, who is called now. A bot only waits for them. */
export function callRival(world: World, one: Tournament, pairing: Pairing, present: string): void {
  if (pairing.players.some((player) => player?.isBot)) return;
  takeBackCall(world, one, pairing);
  callPlayers(world, one, pairing, Date.now(), present);
}

/** The match has been played, or is lost. */
export function takeBackCall(world: World, one: Tournament, { players }: Pairing): void {
  for (const player of players) {
    const learner = world.learnerById(player?.id ?? '');
    if (learner) remove(world, learner, matchIsReady, pageOf(one));
  }
}

const prize = (xpEarned: number, en: string, id: string) => ({
  xpEarned,
  title: both(`${en}: +${xpEarned} XP`, `${id}: +${xpEarned} XP`),
});
const prizes = {
  first: prize(100, 'You won the tournament', 'Kamu juara turnamen'),
  second: prize(50, 'Second place in the tournament', 'Juara kedua turnamen'),
  third: prize(25, 'You reached the semifinals', 'Kamu sampai semifinal'),
};
const missed = both('You missed your tournament match', 'Pertandingan turnamenmu terlewat');

interface End {
  readonly place?: keyof typeof prizes | undefined;
  /** They did not come. */
  readonly isMissed?: boolean;
  readonly at: Time;
}

/** Who is out, or has won, is told of what they could not see: a prize, or a match without them. */
export function endFor(
  world: World,
  one: Tournament,
  entrant: Entrant | null,
  { place, isMissed, at }: End,
): void {
  const learner = world.learnerById(entrant?.id ?? '');
  const won = place && prizes[place];
  const [title, body] = [...(isMissed ? [missed] : []), ...(won ? [won.title] : [])];
  if (!learner || !title) return;
  if (won) new Progress(world, learner).report({ xpEarned: won.xpEarned });
  const notice = { kind: 'matchResult', title, ...(body && { body }), link: pageOf(one) } as const;
  notify(world, learner, notice, at);
}

/** Of a tournament that is forgotten only the news remains. */
export function endLinksTo(world: World, one: Tournament): void {
  for (const { id } of one.entrants) {
    const learner = world.learnerById(id);
    if (learner) endLinks(world, learner, pageOf(one));
  }
}
