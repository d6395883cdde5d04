import { isCollected } from '../../../src/core/models/flashcards';
import { ProfileVisibility } from '../../../src/core/models/settings';
import type {
  ProfileStanding,
  PublicProfile,
} from '../../../src/features/social/profile/public-profile';
import { areApart, areFriends } from '../../shared/acquaintances';
import { ok, refuse, type Told } from '../../shared/reply';
import type { Routes } from '../../shared/routes';
import { learnerOf } from '../../shared/tokens';
import type { Learner, World } from '../../shared/world';
import { Study } from '../../study/study';
import { careerOf, isPlaced, tierOf } from '../../versus/career';

/** What learners show of themselves. Also those who are not signed in may look. */
export function profiles(routes: Routes): void {
  routes.get('/api/user/profile/:username', (context) => {
    const world = context.get('world');
    const learner = world.learnerByUsername(context.req.param('username'));
    const viewing = learnerOf(context);
    if (!learner || !maySee(world, viewing, learner)) return refuse(context, 404, 'NOT_FOUND');
    const isSelf = viewing === learner;
    return ok<Told<PublicProfile, 'learning'>>(context, {
      ...profileOf(world, learner),
      viewer: { isSelf, isFriend: viewing ? areFriends(world, viewing, learner) : false },
      standing: standingOf(world, learner, isSelf),
      visibility: isSelf ? visibilityOf(learner) : undefined,
    });
  });
}

const visibilityOf = ({ settings }: Learner): ProfileVisibility =>
  ProfileVisibility.fromWire(settings.profileVisibility) ?? 'public';

function maySee(world: World, viewing: Learner | undefined, learner: Learner): boolean {
  if (viewing === learner) return true;
  if (viewing && areApart(world, viewing, learner)) return false;
  const visibility = visibilityOf(learner);
  const isFriend = viewing !== undefined && areFriends(world, viewing, learner);
  // Who is banned stays on the lists of their friends, who may want to report or remove them.
  if (learner.block && !isFriend) return false;
  return visibility === 'public' || (visibility === 'friends' && isFriend);
}

/** Whoever hides on the leaderboards does not show it here either. */
function standingOf(
  world: World,
  learner: Learner,
  isSelf: boolean,
): Told<ProfileStanding, 'tierId'> | null {
  const career = careerOf(world, learner);
  const isShown = isSelf || learner.settings.leaderboardVisible !== false;
  return isShown && isPlaced(career) ? { mmr: career.mmr, tierId: tierOf(career) } : null;
}

function profileOf(world: World, learner: Learner): Told<PublicProfile, 'learning'> {
  const { id, username, displayName, createdAt, settings } = learner;
  const study = new Study(world, learner);
  const collected = study.rowsOf('wordCards').filter(({ data }) => isCollected(data));
  const words = new Set(collected.map(({ data }) => data.wordId));
  const { xp, streak } = study.progress;
  const learning: Told<PublicProfile> = {
    xp,
    currentStreak: streak.current,
    longestStreak: streak.longest,
    wordsCollected: words.size,
  };
  return { id, username, displayName, joinedAt: createdAt, level: settings.level, learning };
}
