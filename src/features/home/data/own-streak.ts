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

/**
 * The last streak that the server told, gone on with by the `studyDays`. Null where only the server knows what is
 * left of it.
 */
export function ownStreak(scope: Scope, days: ReadonlySet<Time>): StreakFigures | null {
  const told = scope.read(homeRepositoryProvider).lastTold?.progress;
  const today = utcDayWindow(scope.read(apiClientProvider).serverNow()).start;
  return told ? streakWith(days, today, told) : null;
}

/** The days on which was done here what brings XP, and the server may not have told of. */
export async function studyDays(scope: Scope): Promise<ReadonlySet<Time>> {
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

/** By the server's rules. One that has ended here may have gone on, on another device. */
export function streakWith(
  days: ReadonlySet<Time>,
  today: Time,
  { streak, freezes: spare, today: told }: HomeProgress,
): StreakFigures | null {
  const toldDay = Date.parse(told.date); // a date alone is one of the server's, not the learner's
  const until = told.xpEarned > 0 ? toldDay : toldDay - day;
  const before = { current: streak.currentStreak, longest: streak.longestStreak, freezes: spare };
  const { current, longest, freezes } = streakOf([...days], today, before, until);
  return current < before.current
    ? null
    : { streak: streak.copy({ currentStreak: current, longestStreak: longest }), freezes };
}
