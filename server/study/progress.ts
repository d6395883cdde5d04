import { streakOf, type Streak } from '../../src/core/models/streak';
import { parseTime, isoText, type Time } from '../../src/core/records/time';
import { utcDayWindow } from '../../src/core/records/utc-day';
import type { Learner, World } from '../shared/world';

/** What a learner did on one day. */
export interface Deeds {
  readonly xpEarned: number;
  /** The part of it that drills gave, which is limited. */
  readonly drillXp: number;
  readonly reviewsDone: number;
  readonly wordsCollected: number;
  readonly lessonsCompleted: number;
  readonly discoverySessionsCompleted: number;
}

const noDeeds: Deeds = {
  xpEarned: 0,
  drillXp: 0,
  reviewsDone: 0,
  wordsCollected: 0,
  lessonsCompleted: 0,
  discoverySessionsCompleted: 0,
};

const deedNames = Object.keys(noDeeds) as readonly (keyof Deeds)[];
const day = 86_400_000;

interface Stored {
  /** By the date in UTC, as everywhere where days are counted for the learner. */
  readonly days: { [date: string]: Deeds & { readonly reachedGoal?: boolean } };
}

const mostDrillXp = 300;
const goalBonus = 15;

/** What a learner has gained: the same figures on the home page, the profile, the path and in classes. */
export class Progress {
  private readonly stored: Stored;

  constructor(
    world: World,
    private readonly learner: Learner,
  ) {
    this.stored = world.part(learner, 'progress', () => ({ days: {} }));
  }

  /** The one way to report something done; taken back, it is reported with a minus. Gives the XP. */
  report(deeds: Partial<Deeds>, at: Time = Date.now()): number {
    const date = dateOf(at);
    const day = this.stored.days[date] ?? noDeeds;
    const drillXp = Math.min(deeds.drillXp ?? 0, mostDrillXp - day.drillXp);
    const xpEarned = (deeds.xpEarned ?? 0) + drillXp;
    const sum = { ...day };
    for (const [key, count] of Object.entries({ ...deeds, drillXp, xpEarned })) {
      sum[key as keyof Deeds] += count;
    }
    this.stored.days[date] = this.withBonus(sum);
    return xpEarned;
  }

  get xp(): number {
    return Object.values(this.stored.days).reduce((sum, { xpEarned }) => sum + xpEarned, 0);
  }

  /** XP a day. */
  get dailyGoal(): number {
    const { dailyGoal } = this.learner.settings;
    return typeof dailyGoal === 'number' ? dailyGoal : 20;
  }

  /** New words a day, as the home page counts them: twice as many for those with an exam ahead. */
  get wordGoal(): number {
    return this.learner.settings.learningGoal === 'jlpt' ? 10 : 5;
  }

  get today(): Deeds & { readonly date: string } {
    const date = dateOf(Date.now());
    return { ...noDeeds, ...this.stored.days[date], date };
  }

  /** The sum of the last seven days, today included. */
  get week(): Deeds {
    const since = dateOf(Date.now() - 6 * day);
    const sum = { ...noDeeds };
    for (const [date, deeds] of Object.entries(this.stored.days)) {
      if (date < since) continue;
      for (const key of deedNames) sum[key] += deeds[key];
    }
    return sum;
  }

  /** The days on which anything was learned. */
  get dates(): readonly Time[] {
    return this.datesWith(({ xpEarned }) => xpEarned > 0);
  }

  get streak(): Streak {
    return streakOf(this.dates, today());
  }

  get lessonStreak(): number {
    const dates = this.datesWith(({ lessonsCompleted }) => lessonsCompleted > 0);
    return streakOf(dates, today()).current;
  }

  private datesWith(counts: (day: Deeds) => boolean): readonly Time[] {
    const days = Object.entries(this.stored.days).filter(([, deeds]) => counts(deeds));
    return days.map(([date]) => parseTime(`${date}T00:00Z`) ?? 0);
  }

  /** Once a day, for reaching the goal. */
  private withBonus(day: Stored['days'][string]): Stored['days'][string] {
    if (day.reachedGoal || day.xpEarned < this.dailyGoal) return day;
    return { ...day, xpEarned: day.xpEarned + goalBonus, reachedGoal: true };
  }
}

/** At its start. */
export const today = (): Time => utcDayWindow(Date.now()).start;
const dateOf = (time: Time) => isoText(utcDayWindow(time).start).slice(0, 10);
