import type { LeaderboardEntry } from '../../src/features/play/data/leaderboard';
import { areApart, areFriends } from '../shared/acquaintances';
import type { Told } from '../shared/reply';
import type { Learner, World } from '../shared/world';
import { careerOf, isPlaced, tierOf } from './career';

type Standing = Told<LeaderboardEntry, 'overallMmr' | 'username'>;

/** Who is placed and shows it, the best first. Everybody here is of one region and one country. */
export function standingsFor(
  world: World,
  reader: Learner | undefined,
  isAmongFriends = false,
): readonly Standing[] {
  const placed = world.state.learners
    .filter((learner) => !isAmongFriends || isOfCircle(world, reader, learner))
    .filter((learner) => !reader || !areApart(world, reader, learner))
    .filter(({ block, settings }) => !block && settings.leaderboardVisible !== false)
    .map((learner) => ({ learner, career: careerOf(world, learner) }))
    .filter(({ career }) => isPlaced(career))
    .toSorted((a, b) => b.career.mmr - a.career.mmr);
  let rank = 0;
  return placed.map(({ learner, career }, index): Standing => {
    // Who is as good as the one above shares their place.
    if (career.mmr !== placed[index - 1]?.career.mmr) rank = index + 1;
    return {
      displayName: learner.displayName,
      username: learner.username,
      overallMmr: career.mmr,
      rank,
      tierId: tierOf(career),
      isMe: learner === reader,
      isUnranked: false,
    };
  });
}

const isOfCircle = (world: World, reader: Learner | undefined, learner: Learner): boolean =>
  reader !== undefined && (learner === reader || areFriends(world, reader, learner));
