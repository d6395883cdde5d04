import { parseJlptLevel } from '../../../core/models/jlpt-level';
import { deepEquals } from '../../../core/records/equality';
import {
  isTrue,
  listOrEmpty,
  mapOrEmpty,
  readJsonInt,
  readJsonIntOrZero,
  textOrNull,
} from '../../../core/records/json/values';
import type { Time } from '../../../core/records/time';
import { VersusMode } from '../versus/modes';
import { ended, MatchCancelReason, type AnswerOutcome, type MatchState } from './match-state';
import {
  readMatchPlayer,
  readMatchSummary,
  readMmrChange,
  readPlayerList,
  type MatchPlayer,
  type VersusNews,
} from './wire';

/** The state after an event of the server. For one that changes nothing it is the same object. */
export function applyVersusEvent(
  state: MatchState,
  event: string,
  payload: unknown,
  now: Time,
): MatchState {
  const changes = steps.get(event)?.(mapOrEmpty(payload), state, now);
  return changes ? { ...state, ...changes } : state;
}

type Step = (json: VersusNews, state: MatchState, now: Time) => Partial<MatchState> | null;

const openQuestion = { answered: false, given: null, lastOutcome: null };

const steps: ReadonlyMap<string, Step> = new Map<string, Step>([
  [
    'versus:created',
    (json, state) => ({
      ...known({
        mode: VersusMode.fromWire(json.mode),
        matchType: textOrNull(json.matchType),
        inviteCode: textOrNull(json.inviteCode),
      }),
      phase: json.matchType === 'bot' ? 'preGame' : state.phase,
    }),
  ],
  [
    'versus:joined',
    (json) => ({
      players: readPlayerList(json.players),
      ...known({
        hostUserId: textOrNull(json.hostUserId),
        jlptLevel: parseJlptLevel(json.jlptLevel),
        tournamentId: textOrNull(json.tournamentId),
      }),
    }),
  ],
  [
    'versus:player:joined',
    (json, { players }) => ({ players: [...players, readMatchPlayer(json.player)] }),
  ],
  [
    'versus:player:left',
    ({ userId }, { players }) => ({ players: players.filter((one) => one.userId !== userId) }),
  ],
  ['versus:opponent:disconnected', ofPlayer(() => ({ connected: false }))],
  ['versus:player:ready', ofPlayer(() => ({ ready: true }))],
  [
    'versus:countdown',
    (json) => ({ phase: 'countdown', countdownSeconds: readJsonIntOrZero(json.seconds) }),
  ],
  ['versus:start', started],
  [
    'versus:question',
    (json, state, now) => {
      if (state.raceMode) return null;
      const timePerQuestion = readJsonInt(json.timeLimit) ?? state.timePerQuestion;
      const questionDeadline = now + timePerQuestion;
      const index = readJsonIntOrZero(json.index);
      return { ...openQuestion, index, timePerQuestion, questionDeadline };
    },
  ],
  [
    'versus:answer:result',
    (json, state) =>
      answered(json, state, {
        correct: isTrue(json.correct),
        timedOut: false,
        speedBonus: readJsonIntOrZero(json.speedBonus),
        streakBonus: readJsonIntOrZero(json.streakBonus),
        penalty: 0,
      }),
  ],
  [
    'versus:answer:timeout',
    (json, state) =>
      answered(json, state, {
        correct: false,
        timedOut: true,
        speedBonus: 0,
        streakBonus: 0,
        penalty: readJsonIntOrZero(json.penalty),
      }),
  ],
  [
    'versus:opponent:answered',
    ofPlayer((json, player) => ({
      score: readJsonInt(json.score) ?? player.score,
      ...lives(json),
    })),
  ],
  [
    'versus:opponent:progress',
    ofPlayer((json, player) => ({
      score: readJsonInt(json.score) ?? player.score,
      streak: readJsonInt(json.streak) ?? player.streak,
      ...lives(json),
    })),
  ],
  [
    'versus:player:eliminated',
    ofPlayer((json) => ({ placement: readJsonIntOrZero(json.placement), lives: 0 })),
  ],
  [
    'versus:end',
    (json, state) => {
      const summary = readMatchSummary(json.match);
      if (isOfOther(summary.matchId, state)) return null;
      const { tournamentId } = summary;
      return { summary, ...known({ tournamentId }), ...ended };
    },
  ],
  [
    'versus:mmr:result',
    ({ matchId, players }, state) =>
      isOfOther(textOrNull(matchId), state)
        ? null
        : { mmrChanges: listOrEmpty(players).map(readMmrChange) },
  ],
  [
    'versus:cancelled',
    ({ reason }) => ({ cancelReason: MatchCancelReason.fromWire(reason), ...ended }),
  ],
  ['versus:rejoined', rejoined],
  [
    'versus:custom:settings-changed',
    (json) => ({
      ...known({
        mode: VersusMode.fromWire(json.mode),
        jlptLevel: parseJlptLevel(json.jlptLevel),
      }),
      allowKana: isTrue(json.allowKana),
    }),
  ],
  ['versus:custom:host-changed', (json) => known({ hostUserId: textOrNull(json.newHostUserId) })],
  [
    'versus:custom:reset',
    (json, { phase, players, score }) => ({
      lastRound: phase === 'playing' ? { players, score } : null,
      players: readPlayerList(json.players),
      ...known({
        mode: VersusMode.fromWire(json.mode),
        hostUserId: textOrNull(json.hostUserId),
        inviteCode: textOrNull(json.inviteCode),
      }),
      ...openQuestion,
      questions: [],
      index: 0,
      score: 0,
      streak: 0,
      lives: null,
      questionDeadline: null,
      phase: 'lobby',
    }),
  ],
  [
    'versus:queue:waiting',
    (json) => ({ queued: true, queuePosition: readJsonIntOrZero(json.position) }),
  ],
  ['versus:queue:timeout', () => ({ queued: false })],
]);

/** What became of a match may be told late, when the learner plays the next one. */
const isOfOther = (matchId: string | null, state: MatchState): boolean =>
  matchId !== null && matchId !== state.matchId;

function started(json: VersusNews, _: MatchState, now: Time): Partial<MatchState> {
  const questions = listOrEmpty(json.questions).map(mapOrEmpty);
  const timePerQuestion = readJsonInt(json.timePerQuestion) ?? 15_000;
  return {
    ...openQuestion,
    questions,
    timePerQuestion,
    questionDeadline: now + timePerQuestion,
    totalQuestions: readJsonInt(json.totalQuestions) ?? questions.length,
    raceMode: isTrue(json.raceMode),
    allowKana: isTrue(json.allowKana),
    index: 0,
    countdownSeconds: null,
    phase: 'playing',
  };
}

function rejoined(json: VersusNews, state: MatchState, now: Time): Partial<MatchState> {
  const isActive = json.status === 'ACTIVE' && listOrEmpty(json.questions).length > 0;
  const timePerQuestion = readJsonInt(json.timePerQuestion) ?? state.timePerQuestion;
  const index = readJsonIntOrZero(json.currentQuestion);
  return {
    ...started({ ...json, timePerQuestion }, state, now),
    ...knownOf(state, index, listOrEmpty(json.questions)[index]),
    phase: isActive ? 'playing' : 'lobby',
    players: readPlayerList(json.players),
    index,
    score: readJsonIntOrZero(json.score),
    streak: readJsonIntOrZero(json.streak),
    lives: readJsonInt(json.lives),
    ...known({
      mode: VersusMode.fromWire(json.mode),
      jlptLevel: parseJlptLevel(json.jlptLevel),
      inviteCode: textOrNull(json.inviteCode),
    }),
  };
}

/** Of the question that was open, if it still is: the line was cut, and nothing else. */
function knownOf(
  { given, answered, lastOutcome }: MatchState,
  index: number,
  question: unknown,
): Partial<MatchState> {
  const isSame = given?.index === index && deepEquals(given.question, question);
  return isSame ? { given, answered, lastOutcome } : {};
}

/** In a race the next question follows at once; what became of the last one stays to be seen. */
function answered(json: VersusNews, state: MatchState, lastOutcome: AnswerOutcome) {
  return {
    score: readJsonInt(json.score) ?? state.score,
    streak: readJsonInt(json.streak) ?? state.streak,
    ...lives(json),
    lastOutcome,
    answered: !state.raceMode,
    given: state.raceMode || lastOutcome.timedOut ? null : state.given,
    index: state.index + (state.raceMode ? 1 : 0),
  };
}

/** A change to the player whom the event names. */
function ofPlayer(change: (json: VersusNews, player: MatchPlayer) => Partial<MatchPlayer>): Step {
  return (json, { players }) => ({
    players: players.map((player) =>
      player.userId !== null && player.userId === json.userId
        ? { ...player, ...change(json, player) }
        : player,
    ),
  });
}

function lives(json: VersusNews): { readonly lives?: number } {
  const count = readJsonInt(json.lives);
  return count === null ? {} : { lives: count };
}

/** What the event does not tell stays as it was. */
function known<T extends object>(values: T): { [K in keyof T]?: NonNullable<T[K]> } {
  const told = Object.entries(values).filter(([, value]) => value !== null);
  return Object.fromEntries(told) as never;
}
