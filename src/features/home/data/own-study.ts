import { apiClientProvider } from '../../../core/account/api';
import { outboxProvider } from '../../../core/data/sync/providers';
import { appLog } from '../../../core/platform/log';
import { utcDayWindow } from '../../../core/records/utc-day';
import type { Ref } from '../../../core/state/ref';
import { hubRepositoryProvider } from '../../flashcards/hub/hub-repository';
import { nextHere } from '../../learn/path/path-ahead';
import { homeRepositoryProvider, type KnownHome } from './home-repository';
import {
  asOfDay,
  HomeActiveNode,
  longPause,
  type HomeFigure,
  type HomeLearnContinue,
  type HomeReviews,
  type HomeSummary,
} from './home-summary';
import { ownKana } from './own-kana';
import { ownStreak, studyDays } from './own-streak';
import { ownWords, statsWith } from './own-words';

type Scope = Pick<Ref, 'read'>;

/** The last figures that came, gone on with by what was done here since. `shown` are those on the page. */
export async function withOwnStudy(
  scope: Scope,
  shown: HomeSummary | null,
): Promise<KnownHome | null> {
  const now = scope.read(apiClientProvider).serverNow();
  const { lastTold } = scope.read(homeRepositoryProvider);
  const told = lastTold ? asOfDay(lastTold, now) : shown;
  if (!told) return null;
  const { progress, reviews, learn, stats, kana } = told;
  const { start: today } = utcDayWindow(now);
  try {
    const days = await studyDays(scope);
    const streak = await ownStreak(scope);
    const words = await ownWords(scope);
    const { areLevelsKnown, ...own } = stats ? await statsWith(scope, stats, words) : allKnown;
    const wordsToday = words.filter(({ at }) => at >= today).length;
    const summary = told.copy({
      progress:
        progress &&
        progress.copy({
          ...streak,
          today: progress.today.copy({
            wordsCollected: progress.today.wordsCollected + wordsToday,
          }),
        }),
      reviews: reviews && (await reviewsHere(scope, reviews)),
      learn: learn?.resume ? learn.copy({ resume: await resumeHere(scope, learn.resume) }) : learn,
      stats: stats && stats.copy(own),
      kana: kana && (await ownKana(scope, kana)),
    });
    const claimed = await scope.read(outboxProvider).waiting('dailyClaim.answer');
    const unknown: readonly HomeFigure[] = [
      ...(streak ? [] : (['streak'] as const)),
      ...(areLevelsKnown ? [] : (['levels'] as const)),
      ...(claimed.length > 0 ? (['packs'] as const) : []),
      ...(days.size > 0 ? (['xp', 'drills', 'tasks'] as const) : []),
    ];
    return { summary, hasStudied: days.has(today), unknown };
  } catch (error) {
    appLog.warning('What was studied on this device is not known', error);
    return null;
  }
}

const allKnown = { areLevelsKnown: true };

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
