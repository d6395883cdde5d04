import { parseTime, type Time } from '../src/core/records/time';
import { localDateOf, statsZoneOrUtc } from '../src/features/flashcards/data/day-zone';
import { ok, refuse } from './reply';
import type { Routes } from './routes';
import { Study } from './study';
import { learnerOf } from './tokens';
import type { Learner, World } from './world';

const day = 86_400_000;

/** What learners show of themselves. Also those who are not signed in may look. */
export function profiles(routes: Routes): void {
  routes.get('/api/user/profile/:username', (context) => {
    const world = context.get('world');
    const learner = world.learnerByUsername(context.req.param('username'));
    const isSelf = learner !== undefined && learnerOf(context) === learner;
    const visibility = learner?.settings.profileVisibility ?? 'public';
    if (!learner || (!isSelf && visibility !== 'public')) return refuse(context, 404, 'NOT_FOUND');
    const profile = profileOf(world, learner);
    const viewer = { isSelf, isFriend: false };
    return ok(context, { ...profile, viewer, ...(isSelf ? { visibility } : {}) });
  });
}

function profileOf(world: World, learner: Learner) {
  const { id, username, displayName, createdAt, settings } = learner;
  const study = new Study(world, learner);
  const words = new Set(study.rowsOf('wordCards').map(({ data }) => data.wordId));
  const learning = { ...streaksOf(study, settings.timezone), wordsCollected: words.size };
  return { id, username, displayName, joinedAt: createdAt, level: settings.level, learning };
}

/** Days in a row with a review. The current ones still count on the day after the last. */
function streaksOf(study: Study, timezone: unknown) {
  const zone = statsZoneOrUtc(timezone);
  const dateOf = (time: Time) => localDateOf(time, zone);
  const times = study.reviews.map(({ occurredAt }) => parseTime(occurredAt) ?? 0);
  const dates = [...new Set(times.map(dateOf))].sort((a, b) => a - b);
  let [streak, longestStreak, last] = [0, 0, 0];
  for (const date of dates) {
    streak = date - last === day ? streak + 1 : 1;
    longestStreak = Math.max(longestStreak, streak);
    last = date;
  }
  const isRunning = dateOf(Date.now()) - last <= day;
  return { currentStreak: isRunning ? streak : 0, longestStreak };
}
