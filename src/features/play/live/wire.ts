import { personNameOrNull } from '../../../core/models/person-name';
import { enumeration } from '../../../core/records/enumeration';
import { fieldsReader, from, listOf, or, type Rule } from '../../../core/records/json/readers';
import {
  isTrue,
  listOrEmpty,
  mapOrEmpty,
  readJsonInt,
  readJsonIntOrZero,
  textOrNull,
  type JsonObject,
} from '../../../core/records/json/values';
import type { OneOf } from '../../../core/records/kinds';
import { VersusMode } from '../versus/modes';

export const VersusErrorCode = enumeration('VersusErrorCode', {
  invalidPayload: 'INVALID_PAYLOAD',
  rateLimited: 'RATE_LIMITED',
  alreadyInMatch: 'ALREADY_IN_MATCH',
  notInMatch: 'NOT_IN_MATCH',
  forbidden: 'FORBIDDEN',
  penalized: 'PENALIZED',
  cooldown: 'COOLDOWN',
  quotaExceeded: 'QUOTA_EXCEEDED',
  notFound: 'NOT_FOUND',
  internal: 'INTERNAL',
  unknown: '',
});
export type VersusErrorCode = OneOf<typeof VersusErrorCode>;

// What the match server sends. A field of a wrong kind gets its default: no event may end a match.

/** What its events say: each has a few of these fields. */
export type VersusNews = {
  readonly [
    F in
      | 'allowKana'
      | 'correct'
      | 'currentQuestion'
      | 'hostUserId'
      | 'index'
      | 'inviteCode'
      | 'jlptLevel'
      | 'leaveCount'
      | 'lives'
      | 'match'
      | 'matchId'
      | 'matchType'
      | 'mode'
      | 'newHostUserId'
      | 'penalized'
      | 'penalty'
      | 'placement'
      | 'player'
      | 'players'
      | 'position'
      | 'questions'
      | 'raceMode'
      | 'reason'
      | 'retryAfter'
      | 'score'
      | 'seconds'
      | 'speedBonus'
      | 'status'
      | 'streak'
      | 'streakBonus'
      | 'timeLimit'
      | 'timePerQuestion'
      | 'totalQuestions'
      | 'tournamentId'
      | 'userId'
  ]?: unknown;
};

/** What a question says: each type has a few of these fields. */
export type VersusQuestion = {
  readonly [
    F in
      | 'choices'
      | 'choiceSubtext'
      | 'context'
      | 'contextTokens'
      | 'definitionText'
      | 'expression'
      | 'fragments'
      | 'id'
      | 'instruction'
      | 'kana'
      | 'paragraphs'
      | 'questionText'
      | 'sentence'
      | 'sentenceTokens'
      | 'targetWord'
      | 'title'
      | 'type'
  ]?: unknown;
};

export interface MatchPlayer {
  readonly userId: string | null;
  readonly displayName: string;
  readonly avatarUrl: string | null;
  readonly score: number;
  readonly streak: number;
  /** Null in modes without lives. */
  readonly lives: number | null;
  readonly ready: boolean;
  readonly connected: boolean;
  readonly isBot: boolean;
  /** Has given up, or was away for too long. */
  readonly hasLeft: boolean;
  readonly placement: number | null;
}

const playerFields = fieldsReader<MatchPlayer>({
  userId: textOrNull,
  displayName: or(personNameOrNull, ''),
  avatarUrl: textOrNull,
  score: readJsonIntOrZero,
  streak: readJsonIntOrZero,
  lives: readJsonInt,
  ready: isTrue,
  connected: (connected) => connected !== false,
  isBot: isTrue,
  hasLeft: isTrue,
  placement: readJsonInt,
});
export const readMatchPlayer = (value: unknown): MatchPlayer => playerFields(mapOrEmpty(value));
export const readPlayerList = (value: unknown): readonly MatchPlayer[] =>
  listOf(readMatchPlayer)(value, '', {});

export interface MatchSummary {
  readonly matchId: string | null;
  readonly mode: VersusMode | null;
  readonly players: readonly MatchPlayer[];
  readonly winnerId: string | null;
  readonly isDraw: boolean;
  /** Of several rounds: the scores are the rounds that each has won. */
  readonly isSeries: boolean;
  /** Null for a match that belongs to none. */
  readonly tournamentId: string | null;
  /** The last match of its tournament. */
  readonly isFinal: boolean;
}

/** Not every server says who has left: nobody else loses with lives, and as many points as the winner. */
const readPlayersAtEnd: Rule<readonly MatchPlayer[]> = (value, _key, { winnerId }) => {
  const players = listOrEmpty(value).map(mapOrEmpty);
  const winner = players.find(({ userId }) => textOrNull(userId) !== null && userId === winnerId);
  const pointsOf = ({ score }: JsonObject) => readJsonIntOrZero(score);
  return players.map((player) => {
    const mayHaveLeft = player !== winner && player.lives !== 0;
    const hasLeft = winner && mayHaveLeft && pointsOf(player) >= pointsOf(winner);
    return readMatchPlayer({ hasLeft, ...player });
  });
};

const summaryFields = fieldsReader<MatchSummary>({
  matchId: (value, _key, { id }) => textOrNull(value ?? id),
  mode: VersusMode.fromWire,
  players: readPlayersAtEnd,
  winnerId: textOrNull,
  isDraw: isTrue,
  isSeries: isTrue,
  tournamentId: textOrNull,
  isFinal: isTrue,
});
export const readMatchSummary = (value: unknown): MatchSummary => summaryFields(mapOrEmpty(value));

/** What a ranked match did to somebody's rating. */
export interface MmrChange {
  readonly userId: string;
  readonly oldMmr: number;
  readonly newMmr: number;
  readonly delta: number;
  readonly newTier: number | null;
  /** Still in placement matches: the tier is not told yet. */
  readonly calibrating: boolean;
}

const mmrFields = fieldsReader<MmrChange>({
  userId: or(textOrNull, ''),
  oldMmr: readJsonIntOrZero,
  newMmr: readJsonIntOrZero,
  delta: readJsonIntOrZero,
  newTier: readJsonInt,
  calibrating: isTrue,
});
export const readMmrChange = (value: unknown): MmrChange => mmrFields(mapOrEmpty(value));

/** The server does not do what it was asked. */
export interface VersusError {
  readonly code: VersusErrorCode;
  readonly message: string | null;
  /** What was refused. */
  readonly event: string | null;
}

const errorFields = fieldsReader<VersusError>({
  code: from('code', VersusErrorCode.fromWire),
  message: textOrNull,
  event: textOrNull,
});
export const readVersusError = (value: unknown): VersusError => errorFields(mapOrEmpty(value));
