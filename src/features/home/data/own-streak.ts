import { accountIdOf } from '../../../core/account/account';
import { apiClientProvider } from '../../../core/account/api';
import { sessionProvider } from '../../../core/account/session';
import { appDatabaseProvider } from '../../../core/data/database/provider';
import { outboxProvider } from '../../../core/data/sync/providers';
import { sentWorkProvider } from '../../../core/data/sync/sent-work';
import { workDays, workKinds } from '../../../core/data/sync/work-days';
import type { Time } from '../../../core/records/time';
import { utcDayWindow } from '../../../core/records/utc-day';
import type { Ref } from '../../../core/state/ref';
import { homeRepositoryProvider } from './home-repository';
import type { HomeProgress, HomeStreak } from './home-summary';

type Scope = Pick<Ref, 'read'>;

const day = 86_400_000;

/** The last streak that came, with the days that were studied here since. Null where none came. */
export async function ownStreak(
  scope: Scope,
): Promise<{ readonly streak: HomeStreak | null; readonly hasStudied: boolean }> {
  const days = await studyDays(scope);
  const today = utcDayWindow(scope.read(apiClientProvider).serverNow()).start;
  const told = scope.read(homeRepositoryProvider).lastSeen?.progress;
  return { streak: told ? streakWith(days, today, told) : null, hasStudied: days.has(today) };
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

/** A streak goes on with each day of study. After a missed one only the server knows what is left of it. */
export function streakWith(
  days: ReadonlySet<Time>,
  today: Time,
  { streak, today: told }: HomeProgress,
): HomeStreak {
  const toldDay = Date.parse(told.date); // a date alone is one of the server's, not the learner's
  let { currentStreak } = streak;
  for (let at = told.xpEarned > 0 ? toldDay + day : toldDay; at <= today; at += day) {
    if (days.has(at)) currentStreak++;
    else if (at < today && currentStreak > 0) return streak;
  }
  return streak.copy({
    currentStreak,
    longestStreak: Math.max(currentStreak, streak.longestStreak),
  });
}
