import { friendsOf } from './acquaintances';
import { signedIn } from './learners';
import { ok } from './reply';
import type { RouteContext, Routes } from './routes';
import { learnerOf } from './tokens';
import {
  careerOf,
  isPlaced,
  isRankedOpen,
  placementMatches,
  quickMatchesForRanked,
  tierOf,
  xpTodayOf,
  type Career,
} from './versus/career';
import { standingsFor } from './versus/standings';
import type { Learner, World } from './world';

/** What has come of a learner's matches. The matches themselves are live: see versus/. */
export function play(routes: Routes): void {
  routes.get('/api/play/dashboard', (context) => ok(context, dashboardOf(context)));
  routes.get(
    '/api/versus/quota',
    signedIn((context, learner) => {
      const career = careerIn(context, learner);
      const completedQm = Math.min(career.quickPlayed, quickMatchesForRanked);
      const ranked = { locked: !isRankedOpen(career), completedQm };
      return ok(context, { ranked: { ...ranked, requiredQm: quickMatchesForRanked } });
    }),
  );
  routes.get(
    '/api/versus/calibration/status',
    signedIn((context, learner) => ok(context, placementOf(careerIn(context, learner)))),
  );
  routes.get('/api/versus/leaderboard/mmr', (context) => {
    const { scope, limit } = context.req.query();
    const entries = standingsFor(context.get('world'), learnerOf(context), scope === 'friends');
    return ok(context, { entries: entries.slice(0, Number(limit) || 50) });
  });
  routes.get(
    '/api/versus/history',
    signedIn((context, learner) => {
      const { mode, page, pageSize } = context.req.query();
      const { matches } = careerIn(context, learner);
      const found = mode ? matches.filter((match) => match.mode === mode) : matches;
      const size = Number(pageSize) || 10;
      const start = (Math.max(1, Number(page) || 1) - 1) * size;
      return ok(context, found.slice(start, start + size), { total: found.length });
    }),
  );
}

const careerIn = (context: RouteContext, learner: Learner) =>
  careerOf(context.get('world'), learner);

function dashboardOf(context: RouteContext) {
  const learner = learnerOf(context);
  const [globalTop = null] = standingsFor(context.get('world'), learner);
  const shared = { activeTournaments: [], globalTop };
  if (!learner) return { ...shared, friends: [], authenticated: false, rankedUnlocked: false };
  const career = careerIn(context, learner);
  return {
    ...shared,
    friends: friendsAtPlay(context.get('world'), learner),
    authenticated: true,
    rankedUnlocked: isRankedOpen(career),
    topRating: career.rankedPlayed > 0 ? ratingOf(career) : null,
    recentMatches: career.matches.slice(0, 5),
    dailyQuota: { xpEarned: xpTodayOf(career) },
  };
}

const friendsAtPlay = (world: World, learner: Learner) =>
  friendsOf(world, learner).map(({ person }) => {
    const { id, displayName } = person;
    const career = careerOf(world, person);
    const isRated = isPlaced(career) && person.settings.leaderboardVisible !== false;
    return { displayName, overallMmr: isRated ? career.mmr : null, online: world.atPlay.has(id) };
  });

const ratingOf = (career: Career) => ({
  overallMmr: career.mmr,
  currentTier: { id: tierOf(career) },
  calibrationCompleted: isPlaced(career),
  calibrationMatchesPlayed: Math.min(career.rankedPlayed, placementMatches),
});

const placementOf = (career: Career) => ({
  completed: isPlaced(career),
  matchesPlayed: Math.min(career.rankedPlayed, placementMatches),
  required: placementMatches,
  revealedTier: isPlaced(career) ? { id: tierOf(career) } : null,
  notStarted: career.rankedPlayed === 0,
});
