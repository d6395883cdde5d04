import { JlptLevel } from '../../core/models/jlpt-level';
import { ApiFailure } from '../../core/network/failure';
import { practiceSession } from '../../core/practice/practice-session';
import { currentItem, currentItemAnswered } from '../../core/practice/session-figures';
import { family } from '../../core/records/family';
import {
  flag,
  initial,
  int,
  list,
  optional,
  text,
  time,
  type OneOf,
} from '../../core/records/kinds';
import { record } from '../../core/records/record';
import type { Time } from '../../core/records/time';
import { DiscoveryDifficulty } from './data/difficulty';
import {
  DiscoveryBatch,
  DiscoverySuggestion,
  DiscoveryVerdict,
  type DiscoveryChallenge,
} from './data/discovery-replies';

/** So many words a guest may look up in a visit. */
export const guestSearches = 3;

class DiscoverySession extends practiceSession<DiscoveryChallenge>('DiscoveryChallenge') {}

export class CollectedWord extends record('CollectedWord', {
  wordId: int,
  expression: text,
  kana: optional(text),
  jlptLevel: optional(JlptLevel),
}) {}

/** What a visit has come to so far. */
export class DiscoveryLedger extends record('DiscoveryLedger', {
  startedAt: optional(time),
  /** Those that found a word. */
  searches: initial(int, 0),
  answered: initial(int, 0),
  correct: initial(int, 0),
  xpEarned: initial(int, 0),
  streak: optional(int),
  /** The questions whose answers are safe on this device, until the server has judged them. */
  waiting: initial(list(text), []),
  /** The oldest first. */
  collected: initial(list(CollectedWord), []),
}) {
  get accuracy(): number {
    return this.answered === 0 ? 0 : this.correct / this.answered;
  }
}

/** What stands in the place of the question. */
export const DiscoverySlot = family('DiscoverySlot', {
  empty: {},
  challenges: { batch: DiscoveryBatch, expired: initial(flag, false) },
  suggestions: { query: text, suggestions: initial(list(DiscoverySuggestion), []) },
  failed: { failure: ApiFailure, query: text },
});
export type DiscoverySlot = OneOf<typeof DiscoverySlot>;

export class DiscoveryState extends record('DiscoveryState', {
  session: initial(DiscoverySession, new DiscoverySession()),
  ledger: initial(DiscoveryLedger, new DiscoveryLedger()),
  slot: initial(DiscoverySlot, DiscoverySlot.empty()),
  /** What was looked up last. */
  query: initial(text, ''),
  /** Null for all of them. */
  level: optional(JlptLevel),
  difficulty: initial(DiscoveryDifficulty, 'easy'),
  chosenSenseId: optional(int),
  correctSenseId: optional(int),
  verdict: optional(DiscoveryVerdict),
  isAnswering: initial(flag, false),
  isFinished: initial(flag, false),
}) {
  /** The answer is safe on this device, and its verdict comes later. */
  get isWaiting(): boolean {
    const challenge = currentItem(this.session);
    return challenge !== null && this.ledger.waiting.includes(challenge.challengeId);
  }
}

export const isExpired = ({ slot }: DiscoveryState): boolean =>
  slot.is === 'challenges' && slot.expired;

export const canAnswerNow = (state: DiscoveryState): boolean =>
  currentItem(state.session) !== null &&
  !currentItemAnswered(state.session) &&
  !state.isAnswering &&
  !state.isWaiting &&
  !isExpired(state);

export const hasNextChallenge = ({ session: { items, index } }: DiscoveryState): boolean =>
  index < items.length - 1;

export const startLedgerSearch = (ledger: DiscoveryLedger, now: Time): DiscoveryLedger =>
  ledger.copy({ startedAt: ledger.startedAt ?? now, searches: ledger.searches + 1 });

export function noteAnswer(
  ledger: DiscoveryLedger,
  { challengeId }: DiscoveryChallenge,
  isJudged: boolean,
): DiscoveryLedger {
  const others = ledger.waiting.filter((id) => id !== challengeId);
  return ledger.copy({ waiting: isJudged ? others : [...others, challengeId] });
}

export function recordLedgerAnswer(
  ledger: DiscoveryLedger,
  verdict: DiscoveryVerdict,
  { wordId, expression, kana, jlptLevel }: DiscoveryChallenge,
): DiscoveryLedger {
  const { collected } = ledger;
  const isNew = verdict.persisted && verdict.collected;
  const isListed = collected.some((word) => word.wordId === wordId);
  const word = new CollectedWord({ wordId, expression, kana, jlptLevel });
  return ledger.copy({
    answered: ledger.answered + 1,
    correct: ledger.correct + (verdict.correct ? 1 : 0),
    xpEarned: ledger.xpEarned + verdict.xpEarned,
    streak: verdict.streak ?? ledger.streak,
    collected: isNew && !isListed ? [...collected, word] : collected,
  });
}
