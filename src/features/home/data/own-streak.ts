import { accountIdOf } from '../../../core/account/account';
import { apiClientProvider } from '../../../core/account/api';
import { sessionProvider } from '../../../core/account/session';
import { appDatabaseProvider } from '../../../core/data/database/provider';
import { outboxProvider } from '../../../core/data/sync/providers';
import { sentWorkProvider } from '../../../core/data/sync/sent-work';
import { workDays, workKinds } from '../../../core/data/sync/work-days';
import { streakOf } from '../../../core/models/streak';
import type { Time } from '../../../core/records/time';
import { utcDayWindow } from '../../../core/records/utc-day';
import type { Ref } from '../../../core/state/ref';
import { homeRepositoryProvider } from './home-repository';
import type { HomeProgress } from './home-summary';

type Scope = Pick<Ref, 'read'>;
type StreakFigures = Pick<HomeProgress, 'streak' | 'freezes'>;

const day = 86_400_000;

/** Of the last figures that came, what the days change that were studied here since. Null where none came. */
export async function ownStreak(
  scope: Scope,
): Promise<{ readonly gained: StreakFigures | null; readonly hasStudied: boolean }> {
  const days = await studyDays(scope);
  const today = utcDayWindow(scope.read(apiClientProvider).serverNow()).start;
  const told = scope.read(homeRepositoryProvider).lastSeen?.progress;
  return { gained: told ? streakWith(days, today, told) : null, hasStudied: days.has(today) };
}

/** The days on which was done here what brings XP, and the server may not have told of. */
async function studyDays(scope: Scope): Promise<ReadonlySet<Time>> {
  const api = scope.read(apiClientProvider);
  const userId = accountIdOf(scope.read(sessionProvider)) ?? '';
  const { start } = utcDayWindow(api.serverNow());
  const waiting = await scope.read(outboxProvider).waiting(...workKinds);
  const reviewed = { isNew: false, reviewedAfter: start };
  const hasReviewed = await scope.read(appDatabaseProvider).hasCards(userId, reviewed);
  return new Set([
    ...workDays(waiting, api),
    ...scope.read(sentWorkProvider).days,
    ...(hasReviewed ? [start] : []),
  ]);
}

/**
 * Spare days make up for missed ones, as on the server. After more of those only the server knows what is left:
 * another device may have filled them.
 */
export function streakWith(
  days: ReadonlySet<Time>,
  today: Time,
  { streak, freezes, today: told }: HomeProgress,
): StreakFigures {
  const toldDay = Date.parse(told.date); // a date alone is one of the server's, not the learner's
  const { currentStreak: current, longestStreak: longest } = streak;
  const until = told.xpEarned > 0 ? toldDay : toldDay - day;
  const own = streakOf([...days], today, { current, longest, freezes }, until);
  return {
    streak: streak.copy({
      currentStreak: Math.max(current, own.current),
      longestStreak: own.longest,
    }),
    freezes: own.freezes,
  };
}
