import { accountIdOf } from '../../../core/account/account';
import { apiClientProvider } from '../../../core/account/api';
import { sessionProvider } from '../../../core/account/session';
import { appDatabaseProvider } from '../../../core/data/database/provider';
import { outboxProvider } from '../../../core/data/sync/providers';
import { sentWorkProvider } from '../../../core/data/sync/sent-work';
import { workDays, workKinds } from '../../../core/data/sync/work-days';
import { appLog } from '../../../core/platform/log';
import type { Time } from '../../../core/records/time';
import { utcDayWindow } from '../../../core/records/utc-day';
import type { Ref } from '../../../core/state/ref';
import { hubRepositoryProvider } from '../../flashcards/hub/hub-repository';
import { nextHere } from '../../learn/path/path-ahead';
import { homeRepositoryProvider } from './home-repository';
import {
  HomeActiveNode,
  longPause,
  type HomeLearnContinue,
  type HomeProgress,
  type HomeReviews,
  type HomeStreak,
  type HomeSummary,
} from './home-summary';

type Scope = Pick<Ref, 'read'>;

const day = 86_400_000;

/** The last figures that came, with what this device knows of since. */
export async function withOwnStudy(
  scope: Scope,
  summary: HomeSummary,
): Promise<{ readonly summary: HomeSummary; readonly hasStudied: boolean } | null> {
  const { progress, reviews, learn } = summary;
  try {
    const days = await studyDays(scope);
    const today = utcDayWindow(scope.read(apiClientProvider).serverNow()).start;
    const told = scope.read(homeRepositoryProvider).lastSeen?.progress;
    const streak = told ? streakWith(days, today, told) : null;
    const own = summary.copy({
      progress: progress && streak ? progress.copy({ streak }) : progress,
      reviews: reviews && (await reviewsHere(scope, reviews)),
      learn: learn?.resume ? learn.copy({ resume: await resumeHere(scope, learn.resume) }) : learn,
    });
    return { summary: own, hasStudied: days.has(today) };
  } catch (error) {
    appLog.warning('What was studied on this device is not known', error);
    return null;
  }
}

async function reviewsHere(scope: Scope, told: HomeReviews): Promise<HomeReviews> {
  const hubs = scope.read(hubRepositoryProvider);
  const hub = await hubs.countHere();
  if (!hub) return told;
  const { wait, reviews } = longPause;
  const since = scope.read(apiClientProvider).serverNow() - wait;
  const due = (deck: 'words' | 'reverse' | 'kana' | 'grammar') => hub.decks.get(deck)?.due ?? 0;
  return told.copy({
    vocabDue: due('words') + (hub.reverseEnabled ? due('reverse') : 0),
    kanaDue: due('kana'),
    grammarDue: due('grammar'),
    newReady: hub.newCardAllowance?.remainingToday ?? told.newReady,
    comeFirst: await hubs.hasWaitingSince(since, reviews),
  });
}

/** Who is told of one track may be looking at another. */
async function resumeHere(scope: Scope, told: HomeLearnContinue): Promise<HomeLearnContinue> {
  const next = await nextHere(scope);
  if (next?.track.title !== told.trackTitle) return told;
  const { kind: type, ref, title, lesson } = next.node;
  const lessonStep = lesson?.progress?.currentStep ?? null;
  return told.copy({
    activeNode: new HomeActiveNode({ type, ref, title, lessonStep }),
    trackProgressPct: next.track.progressPct,
  });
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
