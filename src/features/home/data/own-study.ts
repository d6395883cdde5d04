import { apiClientProvider } from '../../../core/account/api';
import { appLog } from '../../../core/platform/log';
import type { Ref } from '../../../core/state/ref';
import { hubRepositoryProvider } from '../../flashcards/hub/hub-repository';
import { nextHere } from '../../learn/path/path-ahead';
import { homeRepositoryProvider } from './home-repository';
import {
  asOfDay,
  HomeActiveNode,
  longPause,
  type HomeLearnContinue,
  type HomeProgress,
  type HomeReviews,
  type HomeSummary,
} from './home-summary';
import { ownStreak } from './own-streak';
import { ownWords } from './own-words';

type Scope = Pick<Ref, 'read'>;

/** The last figures that came, with what this device knows of since. */
export async function withOwnStudy(
  scope: Scope,
  summary: HomeSummary,
): Promise<{ readonly summary: HomeSummary; readonly hasStudied: boolean } | null> {
  const { progress, reviews, learn } = summary;
  try {
    const { gained, hasStudied } = await ownStreak(scope);
    const own = summary.copy({
      progress: progress && gained ? await progressHere(scope, progress.copy(gained)) : progress,
      reviews: reviews && (await reviewsHere(scope, reviews)),
      learn: learn?.resume ? learn.copy({ resume: await resumeHere(scope, learn.resume) }) : learn,
    });
    return { summary: own, hasStudied };
  } catch (error) {
    appLog.warning('What was studied on this device is not known', error);
    return null;
  }
}

/** By the last figures that came: those on the page may know of some of these words already. */
async function progressHere(scope: Scope, progress: HomeProgress): Promise<HomeProgress> {
  const { lastSeen } = scope.read(homeRepositoryProvider);
  const told = lastSeen && asOfDay(lastSeen, scope.read(apiClientProvider).serverNow()).progress;
  const wordsCollected = (told?.today.wordsCollected ?? 0) + (await ownWords(scope));
  return progress.copy({ today: progress.today.copy({ wordsCollected }) });
}

async function reviewsHere(scope: Scope, told: HomeReviews): Promise<HomeReviews> {
  const hubs = scope.read(hubRepositoryProvider);
  const hub = await hubs.countHere();
  if (!hub) return told;
  const due = (deck: 'words' | 'reverse' | 'kana' | 'grammar') => hub.decks.get(deck)?.due ?? 0;
  return told.copy({
    vocabDue: due('words') + (hub.reverseEnabled ? due('reverse') : 0),
    kanaDue: due('kana'),
    grammarDue: due('grammar'),
    newReady: hub.newCardAllowance?.remainingToday ?? told.newReady,
    comeFirst: await comeFirstHere(scope),
  });
}

/** Whether reviews come before the next lesson, by the cards of this device. */
export function comeFirstHere(scope: Scope): Promise<boolean> {
  const { wait, reviews } = longPause;
  const since = scope.read(apiClientProvider).serverNow() - wait;
  return scope.read(hubRepositoryProvider).hasWaitingSince(since, reviews);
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
