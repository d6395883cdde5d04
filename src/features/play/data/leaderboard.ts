import { family } from '../../../core/account/provider';
import { reading } from '../../../core/data/reading';
import { personNameOrNull } from '../../../core/models/person-name';
import { fieldsReader, listIfPresent, or } from '../../../core/records/json/readers';
import {
  isTrue,
  mapOrEmpty,
  readJsonInt,
  readJsonIntOrZero,
} from '../../../core/records/json/values';

export interface LeaderboardEntry {
  readonly displayName: string;
  readonly rating: number;
  readonly rank: number | null;
  readonly tierId: number | null;
  readonly isMe: boolean;
  readonly isUnranked: boolean;
}

const entryFields = fieldsReader<LeaderboardEntry>({
  displayName: or(personNameOrNull, ''),
  rating: (_, _key, { overallMmr, mmr }) => readJsonIntOrZero(overallMmr ?? mmr),
  rank: readJsonInt,
  tierId: (id, _key, { tier }) => readJsonInt(id) ?? readJsonInt(mapOrEmpty(tier).id),
  isMe: isTrue,
  isUnranked: isTrue,
});
export const readLeaderboardEntry = (value: unknown): LeaderboardEntry =>
  entryFields(mapOrEmpty(value));

export interface Leaderboard {
  readonly entries: readonly LeaderboardEntry[];
}

const boardFields = fieldsReader<Leaderboard>({
  entries: listIfPresent(readLeaderboardEntry),
});

/** Among whom the learner is ranked. */
export type LeaderboardScope = 'global' | 'region' | 'country' | 'friends';

export const leaderboardProvider = family(
  'leaderboardProvider',
  reading((_, scope: LeaderboardScope) => ({
    path: '/api/versus/leaderboard/mmr',
    query: { scope, limit: 50 },
    read: (data) => boardFields(mapOrEmpty(data)).entries,
    isFresh: true,
  })),
  { auto: true },
);
