import type { RankTier } from '../../../src/core/models/rank-ladder';
import type { CalibrationStatus } from '../../../src/features/play/data/calibration';
import type { Leaderboard } from '../../../src/features/play/data/leaderboard';
import type { ModePreferences } from '../../../src/features/play/data/mode-preferences';
import type {
  DailyQuota,
  PlayDashboard,
  PlayFriend,
  PlayRating,
} from '../../../src/features/play/data/play-dashboard';
import type { QuotaReply } from '../../../src/features/play/data/versus-quota';
import type { MatchPlayer, MatchSummary } from '../../../src/features/play/live/wire';
import { VersusMode } from '../../../src/features/play/versus/modes';
import { friendsOf } from '../../shared/acquaintances';
import { signedIn } from '../../shared/learners';
import { newestOf } from '../../shared/newest-choices';
import {
  bodyOf,
  localeOf,
  numberOf,
  ok,
  pageOf,
  refuse,
  textOf,
  type Told,
} from '../../shared/reply';
import type { RouteContext, Routes } from '../../shared/routes';
import { learnerOf } from '../../shared/tokens';
import type { Learner, World } from '../../shared/world';
import {
  careerOf,
  isPlaced,
  isRankedOpen,
  mayPinModes,
  placementMatches,
  quickMatchesForRanked,
  tierOf,
  xpTodayOf,
  type Career,
} from '../../versus/career';
import type { PlayedMatch } from '../../versus/match';
import { liveModes } from '../../versus/rules';
import { standingsFor } from '../../versus/standings';
import { shownName } from './person-name';
import { activeTournamentsOf } from './tournaments';

/** What has come of a learner's matches. The matches themselves are live: see versus/. */
export function play(routes: Routes): void {
  routes.get('/api/play/dashboard', (context) => ok<DashboardReply>(context, dashboardOf(context)));
  routes.get(
    '/api/versus/quota',
    signedIn((context, learner) => {
      const career = careerIn(context, learner);
      const completedQm = Math.min(career.quickPlayed, quickMatchesForRanked);
      const locked = !isRankedOpen(career);
      return ok<QuotaReply>(context, {
        ranked: { locked, completedQm, requiredQm: quickMatchesForRanked },
      });
    }),
  );
  routes.get(
    '/api/versus/calibration/status',
    signedIn((context, learner) =>
      ok<PlacementReply>(context, placementOf(careerIn(context, learner))),
    ),
  );
  routes.get('/api/versus/leaderboard/mmr', (context) => {
    const isAmongFriends = context.req.query('scope') === 'friends';
    const entries = standingsIn(context, isAmongFriends);
    return ok<Leaderboard>(context, { entries: entries.slice(0, numberOf(context, 'limit', 50)) });
  });
  routes.get(
    '/api/versus/mode-preferences',
    signedIn((context, learner) =>
      ok<ModePreferences>(context, favouritesIn(careerIn(context, learner))),
    ),
  );
  routes.put(
    '/api/versus/mode-preferences',
    signedIn(async (context, learner) => {
      const career = careerIn(context, learner);
      if (!mayPinModes(career)) return refuse(context, 403, 'FORBIDDEN');
      const body = await bodyOf(context);
      if (!Array.isArray(body.modes)) return refuse(context, 400, 'INVALID_PAYLOAD');
      const { modes } = newestOf(context.get('world'), learner, body);
      if (!Array.isArray(modes)) return ok<ModePreferences>(context, favouritesIn(career));
      const wanted = modes.flatMap((wire) =>
        liveModes.filter((one) => VersusMode.wire[one] === wire),
      );
      career.favourites = [...new Set(wanted)].slice(0, 3);
      return ok<ModePreferences>(context, favouritesIn(career));
    }),
  );
  routes.get(
    '/api/versus/history',
    signedIn((context, learner) => {
      const mode = context.req.query('mode');
      const { matches } = careerIn(context, learner);
      const found = mode ? matches.filter((match) => match.mode === mode) : matches;
      const shown = pageOf(context, found, 10).map((match) => matchFor(context, match));
      return ok<readonly MatchSummary[]>(context, shown, { total: found.length });
    }),
  );
}

const careerIn = (context: RouteContext, learner: Learner) =>
  careerOf(context.get('world'), learner);

const standingsIn = (context: RouteContext, isAmongFriends = false) =>
  standingsFor(context.get('world'), learnerOf(context), localeOf(context), isAmongFriends);

const favouritesIn = (career: Career): Told<ModePreferences> => ({
  preferredModes: career.favourites.map((mode) => VersusMode.wire[mode]),
  unlocked: mayPinModes(career),
});

type DashboardReply = Told<PlayDashboard, 'dailyQuota'>;

function dashboardOf(context: RouteContext): DashboardReply {
  const learner = learnerOf(context);
  const [globalTop = null] = standingsIn(context);
  if (!learner) return { globalTop, authenticated: false, rankedUnlocked: false };
  const career = careerIn(context, learner);
  return {
    globalTop,
    activeTournaments: activeTournamentsOf(context.get('world'), learner),
    friends: friendsAtPlay(context.get('world'), learner),
    authenticated: true,
    rankedUnlocked: isRankedOpen(career),
    topRating: career.rankedPlayed > 0 ? ratingOf(career) : null,
    recentMatches: career.matches.slice(0, 5).map((match) => matchFor(context, match)),
    dailyQuota: { xpEarned: xpTodayOf(career) } satisfies Told<DailyQuota>,
  };
}

/** Each player with the name that the reader may read. */
export const matchFor = (context: RouteContext, match: PlayedMatch): Told<MatchSummary> => ({
  ...match,
  players: (match.players ?? []).map((player): Told<MatchPlayer> => ({
    ...player,
    displayName: shownName(context, {
      id: textOf(player.userId),
      name: textOf(player.displayName),
    }),
  })),
});

const friendsAtPlay = (world: World, learner: Learner) =>
  friendsOf(world, learner).map(({ person }): Told<PlayFriend, 'overallMmr'> => {
    const { id, displayName } = person;
    const career = careerOf(world, person);
    const isRated = isPlaced(career) && person.settings.leaderboardVisible !== false;
    return { displayName, overallMmr: isRated ? career.mmr : null, online: world.atPlay.has(id) };
  });

type RatingReply = Told<PlayRating, 'overallMmr' | 'currentTier' | 'calibrationCompleted'>;

const ratingOf = (career: Career): RatingReply => ({
  overallMmr: career.mmr,
  currentTier: { id: tierOf(career) } satisfies Told<RankTier>,
  calibrationCompleted: isPlaced(career),
  calibrationMatchesPlayed: Math.min(career.rankedPlayed, placementMatches),
});

type PlacementReply = Told<CalibrationStatus, 'revealedTier'>;

const placementOf = (career: Career): PlacementReply => ({
  completed: isPlaced(career),
  matchesPlayed: Math.min(career.rankedPlayed, placementMatches),
  required: placementMatches,
  revealedTier: isPlaced(career) ? ({ id: tierOf(career) } satisfies Told<RankTier>) : null,
  notStarted: career.rankedPlayed === 0,
});
