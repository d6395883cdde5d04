import { accountIdOf } from '../../../core/account/account';
import { apiClientProvider } from '../../../core/account/api';
import { sessionProvider } from '../../../core/account/session';
import { appDatabaseProvider } from '../../../core/data/database/provider';
import { appLog } from '../../../core/platform/log';
import { utcDayWindow } from '../../../core/records/utc-day';
import type { Ref } from '../../../core/state/ref';
import { hubRepositoryProvider } from '../../flashcards/hub/hub-repository';
import { nextHere } from '../../learn/path/path-ahead';
import {
  HomeActiveNode,
  type HomeLearnContinue,
  type HomeReviews,
  type HomeSummary,
} from './home-summary';

type Scope = Pick<Ref, 'read'>;

/** The last figures that came, with what this device knows of reviews and lessons since. */
export async function withOwnStudy(
  scope: Scope,
  summary: HomeSummary,
): Promise<{ readonly summary: HomeSummary; readonly hasStudied: boolean } | null> {
  const { reviews, learn } = summary;
  try {
    const own = summary.copy({
      reviews: reviews && (await reviewsHere(scope, reviews)),
      learn: learn?.resume ? learn.copy({ resume: await resumeHere(scope, learn.resume) }) : learn,
    });
    return { summary: own, hasStudied: await hasStudiedToday(scope) };
  } catch (error) {
    appLog.warning('What was studied on this device is not known', error);
    return null;
  }
}

async function reviewsHere(scope: Scope, told: HomeReviews): Promise<HomeReviews> {
  const hub = await scope.read(hubRepositoryProvider).countHere();
  if (!hub) return told;
  const due = (deck: 'words' | 'reverse' | 'kana' | 'grammar') => hub.decks.get(deck)?.due ?? 0;
  return told.copy({
    vocabDue: due('words') + (hub.reverseEnabled ? due('reverse') : 0),
    kanaDue: due('kana'),
    grammarDue: due('grammar'),
    newReady: hub.newCardAllowance?.remainingToday ?? told.newReady,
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

/** Whether anything was done that brings XP, and so keeps the streak. */
async function hasStudiedToday(scope: Scope): Promise<boolean> {
  const store = scope.read(appDatabaseProvider);
  const userId = accountIdOf(scope.read(sessionProvider)) ?? '';
  const { start } = utcDayWindow(scope.read(apiClientProvider).serverNow());
  const steps = await store.listOutboxOf(userId, 'lesson.step');
  if (steps.some(({ createdAt }) => createdAt >= start)) return true;
  return store.hasCards(userId, { isNew: false, reviewedAfter: start });
}
