import { provider } from '../../../core/account/provider';
import { reading } from '../../../core/data/reading';
import { personNameOrNull } from '../../../core/models/person-name';
import {
  fieldsReader,
  from,
  ifPresent,
  listIfPresent,
  or,
} from '../../../core/records/json/readers';
import {
  isTrue,
  mapOrEmpty,
  readJsonInt,
  readJsonIntOrZero,
} from '../../../core/records/json/values';
import { readMatchSummary, type MatchSummary } from '../live/wire';
import { readLeaderboardEntry, type LeaderboardEntry } from './leaderboard';
import { readTournamentSummary, type TournamentSummary } from './tournaments';

/** Where the learner stands in ranked matches. */
export interface PlayRating {
  readonly rating: number;
  /** Told only when all placement matches are played. */
  readonly tierId: number | null;
  readonly calibrated: boolean;
  readonly calibrationMatchesPlayed: number;
}

const ratingFields = fieldsReader<PlayRating>({
  rating: from('overallMmr', or(readJsonInt, 1000)),
  tierId: (_, _key, { currentTier, calibrationCompleted }) =>
    isTrue(calibrationCompleted) ? readJsonInt(mapOrEmpty(currentTier).id) : null,
  calibrated: from('calibrationCompleted', isTrue),
  calibrationMatchesPlayed: readJsonIntOrZero,
});

export interface PlayFriend {
  readonly displayName: string;
  readonly rating: number | null;
  readonly online: boolean;
}

const friendFields = fieldsReader<PlayFriend>({
  displayName: or(personNameOrNull, ''),
  rating: from('overallMmr', readJsonInt),
  online: isTrue,
});

const readFriends = listIfPresent((value) => friendFields(mapOrEmpty(value)));

const firstOnline = (friends: readonly PlayFriend[]): readonly PlayFriend[] =>
  friends.toSorted((a, b) => Number(b.online) - Number(a.online));

export interface DailyQuota {
  readonly xpEarned: number;
}

const quotaFields = fieldsReader<DailyQuota>({ xpEarned: readJsonIntOrZero });

export interface PlayDashboard {
  readonly authenticated: boolean;
  readonly rankedUnlocked: boolean;
  readonly topRating: PlayRating | null;
  readonly recentMatches: readonly MatchSummary[];
  /** Those that the learner has to do with. */
  readonly activeTournaments: readonly TournamentSummary[];
  /** Those first who are online. */
  readonly friends: readonly PlayFriend[];
  readonly xpToday: number | null;
  readonly globalTop: LeaderboardEntry | null;
}

const dashboardFields = fieldsReader<PlayDashboard>({
  authenticated: isTrue,
  rankedUnlocked: isTrue,
  topRating: ifPresent((value) => ratingFields(mapOrEmpty(value))),
  recentMatches: listIfPresent(readMatchSummary),
  activeTournaments: listIfPresent(readTournamentSummary),
  friends: (value, key) => firstOnline(readFriends(value, key)),
  xpToday: from(
    'dailyQuota',
    ifPresent((quota) => quotaFields(mapOrEmpty(quota)).xpEarned),
  ),
  globalTop: ifPresent(readLeaderboardEntry),
});

export const readPlayDashboard = (data: unknown): PlayDashboard =>
  dashboardFields(mapOrEmpty(data));

export const playDashboardProvider = provider(
  'playDashboardProvider',
  reading(() => ({
    path: '/api/play/dashboard',
    read: readPlayDashboard,
    isFresh: true,
    weight: 3,
  })),
  { auto: true },
);
