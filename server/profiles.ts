import { areApart } from './acquaintances';
import { ok, refuse } from './reply';
import type { Routes } from './routes';
import { isCollected, Study } from './study';
import { learnerOf } from './tokens';
import type { Learner, World } from './world';

/** What learners show of themselves. Also those who are not signed in may look. */
export function profiles(routes: Routes): void {
  routes.get('/api/user/profile/:username', (context) => {
    const world = context.get('world');
    const learner = world.learnerByUsername(context.req.param('username'));
    const viewing = learnerOf(context);
    const isSelf = learner !== undefined && viewing === learner;
    const visibility = learner?.settings.profileVisibility ?? 'public';
    const isHidden = !learner || (viewing && areApart(world, viewing, learner));
    if (isHidden || (!isSelf && visibility !== 'public')) return refuse(context, 404, 'NOT_FOUND');
    const profile = profileOf(world, learner);
    const viewer = { isSelf, isFriend: false };
    return ok(context, { ...profile, viewer, ...(isSelf ? { visibility } : {}) });
  });
}

function profileOf(world: World, learner: Learner) {
  const { id, username, displayName, createdAt, settings } = learner;
  const study = new Study(world, learner);
  const collected = study.rowsOf('wordCards').filter(({ data }) => isCollected(data));
  const words = new Set(collected.map(({ data }) => data.wordId));
  const { xp, streak } = study.progress;
  const learning = {
    xp,
    currentStreak: streak.current,
    longestStreak: streak.longest,
    wordsCollected: words.size,
  };
  return { id, username, displayName, joinedAt: createdAt, level: settings.level, learning };
}
