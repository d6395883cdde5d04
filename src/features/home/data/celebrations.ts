import type { Prefs } from '../../../core/platform/prefs';
import { enumeration } from '../../../core/records/enumeration';
import { intOrNull } from '../../../core/records/json/values';
import type { OneOf } from '../../../core/records/kinds';
import type { HomeProgress, HomeSummary } from './home-summary';
import { levelForXp } from './xp-level';

export const HomeCelebration = enumeration('HomeCelebration', [
  'dailyGoal',
  'streakMilestone',
  'levelUp',
]);
export type HomeCelebration = OneOf<typeof HomeCelebration>;

/** What was celebrated on this device. */
export interface CelebrationMarks {
  /** The server's day on which the goal was last celebrated. */
  readonly goalCelebratedOn: string | null;
  /** Null until the device has seen any figures. */
  readonly lastSeenLevel: number | null;
  readonly lastSeenStreakMilestone: number;
}

const keys = {
  goalCelebratedOn: 'velunkora_goal_celebrated_on',
  lastSeenLevel: 'velunkora_last_seen_level',
  lastSeenStreakMilestone: 'velunkora_last_seen_streak_milestone',
} as const;

export const readMarks = (prefs: Prefs): CelebrationMarks => ({
  goalCelebratedOn: prefs.read(keys.goalCelebratedOn),
  lastSeenLevel: intOrNull(prefs.read(keys.lastSeenLevel)),
  lastSeenStreakMilestone: intOrNull(prefs.read(keys.lastSeenStreakMilestone)) ?? 0,
});

export function writeChangedMarks(
  prefs: Prefs,
  next: CelebrationMarks,
  before: CelebrationMarks,
): void {
  for (const [name, key] of Object.entries(keys) as [keyof CelebrationMarks, string][]) {
    const mark = next[name];
    if (mark !== null && mark !== before[name]) prefs.write(key, String(mark));
  }
}

export interface CelebrationOutcome {
  readonly pending: readonly HomeCelebration[];
  readonly marks: CelebrationMarks;
  readonly level: number;
  /** The one to celebrate now, else 0. */
  readonly milestone: number;
}

const milestones = [7, 14, 30, 60, 100, 180, 365];

const streakMilestoneFor = (days: number): number =>
  milestones.findLast((milestone) => milestone <= days) ?? 0;

/** What the learner has reached since the last time. What a device sees first is no news to them. */
export function evaluateCelebrations(
  isWanted: boolean,
  marks: CelebrationMarks,
  { progress }: HomeSummary,
): CelebrationOutcome {
  if (!progress) return { pending: [], marks, level: 0, milestone: 0 };
  const { date } = progress.today;
  const level = levelForXp(progress.xp);
  const milestone = streakMilestoneFor(progress.streak.currentStreak);
  const { lastSeenLevel, lastSeenStreakMilestone } = marks;
  const isGoalNews = hasReachedGoal(progress) && date !== '' && marks.goalCelebratedOn !== date;
  const isLevelNews = isWanted && lastSeenLevel !== null && level > lastSeenLevel;
  const isStreakNews = isWanted && lastSeenLevel !== null && milestone > lastSeenStreakMilestone;
  return {
    pending: [
      ...(isGoalNews ? (['dailyGoal'] as const) : []),
      ...(isLevelNews ? (['levelUp'] as const) : []),
      ...(isStreakNews ? (['streakMilestone'] as const) : []),
    ],
    marks: {
      goalCelebratedOn: isGoalNews ? date : marks.goalCelebratedOn,
      lastSeenLevel: Math.max(level, lastSeenLevel ?? 0),
      lastSeenStreakMilestone: Math.max(milestone, lastSeenStreakMilestone),
    },
    level,
    milestone: isStreakNews ? milestone : 0,
  };
}

const hasReachedGoal = ({ dailyGoal, today }: HomeProgress) =>
  dailyGoal > 0 && today.wordsCollected >= dailyGoal;
