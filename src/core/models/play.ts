import { enumeration } from '../records/enumeration';
import type { OneOf } from '../records/kinds';

export const VersusMode = enumeration('VersusMode', {
  speedQuiz: 'SPEED_QUIZ',
  kanaBlitz: 'KANA_BLITZ',
  vocabShowdown: 'VOCAB_SHOWDOWN',
  readingSprint: 'READING_SPRINT',
  sentenceBuilder: 'SENTENCE_BUILDER',
  particleWar: 'PARTICLE_WAR',
  weeklyTournament: 'WEEKLY_TOURNAMENT',
});
export type VersusMode = OneOf<typeof VersusMode>;

export const Subrank = enumeration('Subrank', [
  'bronze',
  'silver',
  'gold',
  'platinum',
  'diamond',
  'master',
  'apex',
]);
export type Subrank = OneOf<typeof Subrank>;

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

export const VersusLink = enumeration('VersusLink', ['disconnected', 'connected', 'reconnecting']);
export type VersusLink = OneOf<typeof VersusLink>;

/** What the learner is doing in the play lobby. */
export const LobbyActivity = enumeration('LobbyActivity', ['idle', 'inQueue', 'inMatch']);
export type LobbyActivity = OneOf<typeof LobbyActivity>;

export const MatchPhase = enumeration('MatchPhase', [
  'lobby',
  'preGame',
  'countdown',
  'playing',
  'result',
]);
export type MatchPhase = OneOf<typeof MatchPhase>;

/** Why the server cancelled a match. */
export const MatchCancelReason = enumeration('MatchCancelReason', {
  serverShutdown: 'server_shutdown',
  staleLobby: 'stale_lobby',
  staleActive: 'stale_active',
  unknown: '',
});
export type MatchCancelReason = OneOf<typeof MatchCancelReason>;

export const ChallengeStatus = enumeration('ChallengeStatus', [
  'pending',
  'accepted',
  'completed',
  'expired',
]);
export type ChallengeStatus = OneOf<typeof ChallengeStatus>;
