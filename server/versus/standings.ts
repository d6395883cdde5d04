import type { UiLocale } from '../../src/core/models/account';
import type { LeaderboardEntry } from '../../src/features/play/data/leaderboard';
import { areApart, areFriends } from '../shared/acquaintances';
import type { Told } from '../shared/reply';
import type { Learner, World } from '../shared/world';
import { careerOf, isPlaced, tierOf } from './career';
import { anotherPlayer } from './name-for';

type Standing = Told<LeaderboardEntry, 'overallMmr' | 'username'>;

/**
 * Who is placed and shows it, the best first. Everybody here is of one region and one country. Whom the
 * reader must not see keeps their place, without a name.
 */
export function standingsFor(
  world: World,
  reader: Learner | undefined,
  locale: UiLocale,
  isAmongFriends: boolean,
): readonly Standing[] {
  const placed = world.state.learners
    .filter((learner) => !isAmongFriends || isOfCircle(world, reader, learner))
    .filter(({ block, settings }) => !block && settings.leaderboardVisible !== false)
    .map((learner) => ({ learner, career: careerOf(world, learner) }))
    .filter(({ career }) => isPlaced(career))
    .toSorted((a, b) => b.career.mmr - a.career.mmr);
  // Who is as good as others shares their place.
  const rankOf = (mmr: number) => 1 + placed.findIndex(({ career }) => career.mmr === mmr);
  const nameless = { displayName: anotherPlayer[locale], username: null };
  return placed.map(({ learner, career }) => {
    const { displayName, username } =
      reader && areApart(world, reader, learner) ? nameless : learner;
    return {
      displayName,
      username,
      overallMmr: career.mmr,
      rank: rankOf(career.mmr),
      tierId: tierOf(career),
      isMe: learner === reader,
      isUnranked: false,
    };
  });
}

const isOfCircle = (world: World, reader: Learner | undefined, learner: Learner): boolean =>
  reader !== undefined && (learner === reader || areFriends(world, reader, learner));
