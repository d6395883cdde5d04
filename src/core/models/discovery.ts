/*
 * Names the difficulties, stages and card states of the daily discovery, and sets how many answers
 * each difficulty offers.
 */
import { enumeration } from '../records/enumeration';
import type { OneOf } from '../records/kinds';

export const DiscoveryDifficulty = enumeration('DiscoveryDifficulty', ['easy', 'normal']);
export type DiscoveryDifficulty = OneOf<typeof DiscoveryDifficulty>;

/**
 * An easy question offers 4 answers and a normal one 6. The check against Record makes a new
 * difficulty without a number a compile error, as it does a number for a difficulty that does not
 * exist, while 'as const' keeps 4 and 6 as exact types.
 */
export const answerChoices = { easy: 4, normal: 6 } as const satisfies Record<
  DiscoveryDifficulty,
  number
>;

export const DailyClaimStage = enumeration('DailyClaimStage', [
  'loading',
  'failed',
  'hub',
  'session',
  'summary',
]);
export type DailyClaimStage = OneOf<typeof DailyClaimStage>;

export const CardRarity = enumeration('CardRarity', ['common', 'uncommon', 'rare']);
export type CardRarity = OneOf<typeof CardRarity>;

/**
 * Shares 'claimed' and 'revealed' with ClaimVerdict, but the two are not interchangeable: only a
 * card can be 'sealed', and only a verdict can be 'missed'.
 */
export const CardStatus = enumeration('CardStatus', ['sealed', 'claimed', 'revealed']);
export type CardStatus = OneOf<typeof CardStatus>;

export const ClaimVerdict = enumeration('ClaimVerdict', ['claimed', 'missed', 'revealed']);
export type ClaimVerdict = OneOf<typeof ClaimVerdict>;
