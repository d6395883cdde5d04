import { areFriends } from '../shared/acquaintances';
import type { Json } from '../shared/reply';
import type { Learner, World } from '../shared/world';
import { careerOf, isPlaced, tierOf } from './career';

/** Who is placed and shows it, the best first. Everybody here is of one region and one country. */
export function standingsFor(
  world: World,
  reader: Learner | undefined,
  isAmongFriends = false,
): readonly Json[] {
  return world.state.learners
    .filter((learner) => !isAmongFriends || isOfCircle(world, reader, learner))
    .filter(({ block, settings }) => !block && settings.leaderboardVisible !== false)
    .map((learner) => ({ learner, career: careerOf(world, learner) }))
    .filter(({ career }) => isPlaced(career))
    .toSorted((a, b) => b.career.mmr - a.career.mmr)
    .map(({ learner, career }, index) => ({
      displayName: learner.displayName,
      username: learner.username,
      overallMmr: career.mmr,
      rank: index + 1,
      tierId: tierOf(career),
      isMe: learner === reader,
      isUnranked: false,
    }));
}

const isOfCircle = (world: World, reader: Learner | undefined, learner: Learner): boolean =>
  reader !== undefined && (learner === reader || areFriends(world, reader, learner));
