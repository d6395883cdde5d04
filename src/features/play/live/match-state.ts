import type { JlptLevel } from '../../../core/models/jlpt-level';
import { enumeration } from '../../../core/records/enumeration';
import type { OneOf } from '../../../core/records/kinds';
import type { Duration, Time } from '../../../core/records/time';
import type { VersusMode } from '../versus/modes';
import type { GivenAnswer } from './given-answer';
import type { MatchPlayer, MatchSummary, MmrChange, VersusQuestion } from './wire';

type MatchPhase = 'lobby' | 'preGame' | 'countdown' | 'playing' | 'result';

/** Why the server cancelled a match. */
export const MatchCancelReason = enumeration('MatchCancelReason', {
  serverShutdown: 'server_shutdown',
  staleLobby: 'stale_lobby',
  staleActive: 'stale_active',
  unknown: '',
});
export type MatchCancelReason = OneOf<typeof MatchCancelReason>;

/** What became of the learner's answer to a question. */
export interface AnswerOutcome {
  readonly correct: boolean;
  readonly timedOut: boolean;
  readonly speedBonus: number;
  readonly streakBonus: number;
  /** Points lost because time ran out. */
  readonly penalty: number;
}

/** A match as this device knows it. Score, streak and lives are the learner's own. */
export interface MatchState {
  readonly matchId: string;
  readonly phase: MatchPhase;
  readonly mode: VersusMode | null;
  readonly matchType: string | null;
  readonly tournamentId: string | null;
  readonly jlptLevel: JlptLevel | null;
  readonly inviteCode: string | null;
  readonly hostUserId: string | null;
  readonly players: readonly MatchPlayer[];
  readonly questions: readonly VersusQuestion[];
  readonly index: number;
  readonly totalQuestions: number;
  readonly timePerQuestion: Duration;
  readonly questionDeadline: Time | null;
  /** Each player goes on at their own pace. */
  readonly raceMode: boolean;
  readonly allowKana: boolean;
  /** What became of the open question is known. */
  readonly answered: boolean;
  /** The learner's answer to the open question; null again where its time ran out first. */
  readonly given: GivenAnswer | null;
  readonly score: number;
  readonly streak: number;
  readonly lives: number | null;
  readonly lastOutcome: AnswerOutcome | null;
  readonly countdownSeconds: number | null;
  /** How the last round of a series ended, with the learner's own score. */
  readonly lastRound: Pick<MatchState, 'players' | 'score'> | null;
  readonly summary: MatchSummary | null;
  readonly mmrChanges: readonly MmrChange[];
  readonly cancelReason: MatchCancelReason | null;
  /** Said by the learner; the server has perhaps not heard it yet. */
  readonly isReady: boolean;
  /** The learner cannot come, as they are in another match or waiting room. */
  readonly isElsewhere: boolean;
  readonly queuePosition: number | null;
  readonly queued: boolean;
}

export const newMatch = (matchId: string): MatchState => ({
  matchId,
  phase: 'lobby',
  mode: null,
  matchType: null,
  tournamentId: null,
  jlptLevel: null,
  inviteCode: null,
  hostUserId: null,
  players: [],
  questions: [],
  index: 0,
  totalQuestions: 0,
  timePerQuestion: 15_000,
  questionDeadline: null,
  raceMode: false,
  allowKana: false,
  answered: false,
  given: null,
  score: 0,
  streak: 0,
  lives: null,
  lastOutcome: null,
  countdownSeconds: null,
  lastRound: null,
  summary: null,
  mmrChanges: [],
  cancelReason: null,
  isReady: false,
  isElsewhere: false,
  queuePosition: null,
  queued: false,
});

/** Nothing can be answered any more. */
export const ended = { phase: 'result', given: null, questionDeadline: null } as const;

/** Nothing has been heard of the learner's answer: the line may have been cut. */
export const answerPending = ({ given, answered }: MatchState): boolean =>
  given !== null && !answered;
