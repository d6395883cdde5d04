import type { VersusMode } from '../../src/features/play/versus/modes';

/** How a mode is played. */
export interface ModeRules {
  readonly questions: number;
  /** For one question; in a race for all of them (ms). */
  readonly time: number;
  /** Each player goes on at their own pace. */
  readonly isRace: boolean;
  readonly lives: number | null;
  readonly mostPlayers: number;
}

const turns = { isRace: false, lives: null, mostPlayers: 2 };
const race = { time: 120_000, isRace: true, lives: null };

export const rulesOf: Readonly<Record<Exclude<VersusMode, 'weeklyTournament'>, ModeRules>> = {
  speedQuiz: { ...turns, questions: 10, time: 12_000 },
  kanaBlitz: { ...race, questions: 40, mostPlayers: 4 },
  vocabShowdown: { ...turns, questions: 14, time: 8000, mostPlayers: 3 },
  readingSprint: { ...race, questions: 1, mostPlayers: 4 },
  sentenceBuilder: { ...race, questions: 12, mostPlayers: 2 },
  particleWar: { ...turns, questions: 12, time: 10_000, lives: 3, mostPlayers: 6 },
};
export type LiveMode = keyof typeof rulesOf;
export const liveModes = Object.keys(rulesOf) as readonly LiveMode[];

interface Gain {
  readonly score: number;
  readonly speedBonus: number;
  readonly streakBonus: number;
}

/** What an answer is worth. `left` is the share of the time that was left, by the server's clock. */
export function gainOf(
  mode: LiveMode,
  answer: { readonly isRight: boolean; readonly streak: number; readonly left: number },
): Gain {
  const { isRight, streak, left } = answer;
  if (mode === 'sentenceBuilder') return plain(isRight ? 100 : -50);
  if (!isRight) return plain(0);
  if (mode === 'kanaBlitz') return withBonus(10, 0, streak % 5 === 0 ? 20 : 0);
  return withBonus(100, Math.round(50 * left), streak >= 3 ? 5 * Math.min(streak - 2, 5) : 0);
}

const plain = (score: number): Gain => ({ score, speedBonus: 0, streakBonus: 0 });
const withBonus = (score: number, speedBonus: number, streakBonus: number): Gain => ({
  score: score + speedBonus + streakBonus,
  speedBonus,
  streakBonus,
});

/** What it costs to let the time run out. */
export const penaltyOf = (score: number): number => Math.min(5, Math.max(0, score));
