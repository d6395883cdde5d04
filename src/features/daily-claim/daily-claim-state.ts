import { ApiFailure } from '../../core/network/failure';
import { PracticeStatusShape } from '../../core/practice/practice-session';
import { practiceStatusShapeOf } from '../../core/practice/practice-status';
import { enumeration } from '../../core/records/enumeration';
import { anything, flag, initial, int, optional, set, type OneOf } from '../../core/records/kinds';
import { record } from '../../core/records/record';
import {
  DailyClaimToday,
  PackCompletion,
  type CardResolution,
  type ClaimAnswerResult,
  type ClaimCard,
} from './data/daily-claim-replies';

const DailyClaimStage = enumeration('DailyClaimStage', [
  'loading',
  'failed',
  'hub',
  'session',
  'summary',
]);
type DailyClaimStage = OneOf<typeof DailyClaimStage>;

const ClaimVerdict = enumeration('ClaimVerdict', ['claimed', 'missed', 'revealed']);
type ClaimVerdict = OneOf<typeof ClaimVerdict>;

export class DailyClaimState extends record('DailyClaimState', {
  stage: initial(DailyClaimStage, 'loading'),
  /** As the server last told it, with what was answered since. */
  today: optional(DailyClaimToday),
  cardIndex: initial(int, 0),
  /** The answer that is on its way, or was last. */
  chosenSenseId: optional(int),
  /** Whether it is right: first by its hash, then by the server's word. */
  localVerdict: optional(flag),
  /** Already tried on this card. */
  wrongPicks: initial(set(int), new Set<number>()),
  isAnswering: initial(flag, false),
  correctSenseId: optional(int),
  lastXpEarned: initial(int, 0),
  lastCollected: initial(flag, false),
  verdict: optional(ClaimVerdict),
  /** Of this pack, with its bonus. Null where nobody tells what was earned before it was continued. */
  xpTotal: optional(int),
  /** Cards claimed one after the other. */
  correctRun: initial(int, 0),
  completion: optional(PackCompletion),
  isOpening: initial(flag, false),
  /** Its answer is safe on this device, and the server's word comes later. */
  waitingCardId: optional(int),
  /** The last answer could neither be kept nor sent; it can be given again. */
  saveFailed: initial(flag, false),
  status: optional(PracticeStatusShape),
  failure: optional(anything<ApiFailure>()),
}) {}

export const cardsOf = ({ today }: DailyClaimState): readonly ClaimCard[] =>
  today?.pack?.cards ?? [];

export const currentCard = (state: DailyClaimState): ClaimCard | null =>
  cardsOf(state)[state.cardIndex] ?? null;

export function isResolved(state: DailyClaimState): boolean {
  const card = currentCard(state);
  return card !== null && card.status !== 'sealed';
}

/** Null where the current card is the last one to answer. */
export function nextSealedIndex(state: DailyClaimState): number | null {
  const isNext = ({ status }: ClaimCard, index: number) =>
    index > state.cardIndex && status === 'sealed';
  const index = cardsOf(state).findIndex(isNext);
  return index < 0 ? null : index;
}

export const isWaiting = (state: DailyClaimState): boolean =>
  state.waitingCardId !== null && state.waitingCardId === currentCard(state)?.cardId;

export const canAnswer = (state: DailyClaimState): boolean =>
  state.stage === 'session' &&
  !state.isAnswering &&
  !isWaiting(state) &&
  currentCard(state)?.status === 'sealed';

// What each event makes of the state

export const noStatus = { status: null, failure: null };

export const failed = (failure: ApiFailure) => ({
  failure,
  status: practiceStatusShapeOf(failure),
});

const freshCard = {
  chosenSenseId: null,
  localVerdict: null,
  correctSenseId: null,
  verdict: null,
  wrongPicks: new Set<number>(),
  isAnswering: false,
  saveFailed: false,
  ...noStatus,
};

/** Begins at the first card that is still sealed. */
export const sessionOn = (state: DailyClaimState, today: DailyClaimToday): DailyClaimState =>
  state.copy({
    ...freshCard,
    stage: 'session',
    today,
    cardIndex: Math.max(today.pack?.cards.findIndex(({ status }) => status === 'sealed') ?? 0, 0),
    xpTotal: earnedBefore(today),
    correctRun: 0,
    completion: null,
  });

function earnedBefore({ pack }: DailyClaimToday): number | null {
  const isContinued = pack?.cards.some(({ status }) => status !== 'sealed');
  return pack?.xpEarned ?? (isContinued ? null : 0);
}

/**
 * The day was read again. A session goes on where its card still waits; else the pack has changed on
 * another device, or a new day has begun.
 */
export function dayRead(state: DailyClaimState, today: DailyClaimToday): DailyClaimState {
  if (state.stage !== 'session' || !today.hasOpenCards) {
    return state.copy({ ...noStatus, stage: 'hub', today });
  }
  const { cardId } = currentCard(state) ?? {};
  const same = today.pack?.cards[state.cardIndex];
  const isSame = same?.cardId === cardId && same?.status === 'sealed';
  return isSame ? state.copy({ ...noStatus, today }) : sessionOn(state, today);
}

export function answered(
  state: DailyClaimState,
  card: ClaimCard,
  senseId: number,
  { correct, resolved, packComplete }: ClaimAnswerResult,
): DailyClaimState {
  const wrongAttempts = card.wrongAttempts + (correct ? 0 : 1);
  const wrongPicks = correct ? state.wrongPicks : new Set([...state.wrongPicks, senseId]);
  const next = state.copy({ isAnswering: false, chosenSenseId: senseId, wrongPicks });
  if (resolved) return settled(next, card.copy({ wrongAttempts }), resolved, packComplete);
  return withCard(next, card.copy({ wrongAttempts })).copy({
    verdict: 'missed',
    correctRun: 0,
    chosenSenseId: null,
    localVerdict: null,
  });
}

function settled(
  state: DailyClaimState,
  card: ClaimCard,
  { status, meaning, correctSenseId, xpEarned, collected }: CardResolution,
  completion: PackCompletion | null,
): DailyClaimState {
  const isClaimed = status === 'claimed';
  return withCard(state, card.copy({ status, meaning })).copy({
    localVerdict: isClaimed,
    correctSenseId,
    lastXpEarned: xpEarned,
    lastCollected: collected,
    xpTotal: state.xpTotal === null ? null : state.xpTotal + xpEarned + (completion?.bonusXp ?? 0),
    correctRun: isClaimed ? state.correctRun + 1 : 0,
    verdict: isClaimed ? 'claimed' : 'revealed',
    completion,
  });
}

function withCard(state: DailyClaimState, card: ClaimCard): DailyClaimState {
  const { today } = state;
  const cards = cardsOf(state).map((one) => (one.cardId === card.cardId ? card : one));
  return state.copy({ today: today?.copy({ pack: today.pack?.copy({ cards }) ?? null }) ?? null });
}

export function nextCard(state: DailyClaimState): DailyClaimState {
  if (!isResolved(state)) return state;
  const cardIndex = nextSealedIndex(state);
  if (cardIndex === null) return state.copy({ ...noStatus, stage: 'summary' });
  return state.copy({ ...freshCard, cardIndex });
}
