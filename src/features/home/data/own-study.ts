import { apiClientProvider } from '../../../core/account/api';
import type { NewWord } from '../../../core/data/sync/new-words';
import { outboxProvider } from '../../../core/data/sync/providers';
import { knownOf } from '../../../core/data/sync/push-protocol';
import { appLog } from '../../../core/platform/log';
import type { JsonObject } from '../../../core/records/json/values';
import { utcDayWindow } from '../../../core/records/utc-day';
import type { Ref } from '../../../core/state/ref';
import { hubRepositoryProvider } from '../../flashcards/hub/hub-repository';
import { nextHere } from '../../learn/path/path-ahead';
import { homeRepositoryProvider, type KnownHome } from './home-repository';
import {
  asOfDay,
  HomeActiveNode,
  HomeFigure,
  longPause,
  type HomeLearnContinue,
  type HomeProgress,
  type HomeReviews,
  type HomeSummary,
} from './home-summary';
import { ownKana } from './own-kana';
import { ownStreak, studyDays } from './own-streak';
import { levelsOf, ownWords, statsWith } from './own-words';

type Scope = Pick<Ref, 'read'>;

/** The last figures that came, gone on with by what was done here since. `shown` are those on the page. */
export async function withOwnStudy(
  scope: Scope,
  shown: HomeSummary | null,
): Promise<KnownHome | null> {
  const { lastTold } = scope.read(homeRepositoryProvider);
  const told = lastTold ? asOfDay(lastTold, scope.read(apiClientProvider).serverNow()) : shown;
  try {
    return told && (await goOnWith(scope, told, lastTold !== null && told !== lastTold));
  } catch (error) {
    appLog.warning('What was studied on this device is not known', error);
    return null;
  }
}

async function goOnWith(scope: Scope, told: HomeSummary, isOld: boolean): Promise<KnownHome> {
  const { progress, reviews, learn, stats, kana } = told;
  const { start: today } = utcDayWindow(scope.read(apiClientProvider).serverNow());
  const [days, words] = [await studyDays(scope), await ownWords(scope)];
  const [streak, levels] = [ownStreak(scope, days), await levelsOf(scope, words)];
  const hasStudied = days.has(today);
  const reviewsNow = reviews && (await reviewsHere(scope, reviews, hasStudied));
  const summary = told.copy({
    progress:
      progress &&
      progressWith(
        progress,
        streak,
        words.filter(({ at }) => at >= today),
      ),
    reviews: reviewsNow ?? reviews,
    learn: learn?.resume ? learn.copy({ resume: await resumeHere(scope, learn.resume) }) : learn,
    stats: stats && statsWith(stats, words, levels),
    kana: kana && (await ownKana(scope, kana)),
  });
  const open: { readonly [figure in HomeFigure]?: boolean } = {
    streak: streak === null,
    words: await hasWaiting(scope, 'lesson.step', ({ hasOthers }) => hasOthers === true),
    levels: levels.includes(undefined),
    reviews: reviewsNow === null && (isOld || hasStudied),
    packs: await hasWaiting(scope, 'dailyClaim.answer'),
    xp: days.size > 0,
    drills: days.size > 0,
    tasks: days.size > 0,
  };
  return { summary, hasStudied, unknown: HomeFigure.members.filter((figure) => open[figure]) };
}

async function hasWaiting(
  scope: Scope,
  kind: string,
  isMeant: (known: JsonObject) => boolean = () => true,
): Promise<boolean> {
  const waiting = await scope.read(outboxProvider).waiting(kind);
  return waiting.some((change) => isMeant(knownOf(change)));
}

const progressWith = (
  progress: HomeProgress,
  streak: Partial<HomeProgress> | null,
  { length: count }: readonly NewWord[],
): HomeProgress =>
  progress.copy({
    ...streak,
    today: progress.today.copy({ wordsCollected: progress.today.wordsCollected + count }),
  });

/** Null while cards of the learner are still to come to this device. */
async function reviewsHere(
  scope: Scope,
  told: HomeReviews,
  hasStudied: boolean,
): Promise<HomeReviews | null> {
  const hubs = scope.read(hubRepositoryProvider);
  const hub = await hubs.countHere();
  if (!hub) return null;
  const due = (deck: 'words' | 'reverse' | 'kana' | 'grammar') => hub.decks.get(deck)?.due ?? 0;
  return told.copy({
    vocabDue: due('words') + (hub.reverseEnabled ? due('reverse') : 0),
    kanaDue: due('kana'),
    grammarDue: due('grammar'),
    newReady: hub.newCardAllowance?.remainingToday ?? told.newReady,
    comeFirst: await comeFirstHere(scope),
    nextCard: hasStudied ? null : told.nextCard, // it may be the one that was reviewed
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
