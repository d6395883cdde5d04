import type { MatchPlayer } from '../../src/features/play/live/wire';
import type { Told } from '../shared/reply';
import type { Learner, World } from '../shared/world';
import { careerOf } from './career';
import { challengesIn, type Side } from './challenges';
import { freeBotName, replace, statusOf, tournamentsIn } from './tournaments';

/** What others have played stays, without the name of somebody who has left. */
export function forgetName(world: World, { id }: Learner): void {
  const nameless = (player: Told<MatchPlayer>): Told<MatchPlayer> =>
    player.userId === id ? { ...player, displayName: '' } : player;
  for (const learner of world.state.learners) {
    if (!learner.parts.versus) continue;
    const career = careerOf(world, learner);
    career.matches = career.matches.map((match) => ({
      ...match,
      players: (match.players ?? []).map(nameless),
    }));
  }
  const unnamed = (one: Side): Side => (one.id === id ? { ...one, name: '' } : one);
  const now = Date.now();
  for (const one of challengesIn(world, now)) {
    one.challenger = unnamed(one.challenger);
    one.challengee &&= unnamed(one.challengee);
  }
  for (const one of tournamentsIn(world, now)) {
    // Nobody waits for who is gone: a bot plays on for them.
    const isBot = statusOf(one) !== 'completed';
    const name = isBot ? freeBotName(one) : '';
    replace(one, id, { id, name, isBot });
  }
}
