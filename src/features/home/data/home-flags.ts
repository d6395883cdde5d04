import { provider } from '../../../core/account/provider';
import { flag } from '../../../core/records/kinds';
import { record } from '../../../core/records/record';
import { homeControllerProvider } from './home-controller';
import { hasKanaData, HomeSummary, isBegun, reviewsDue } from './home-summary';

/** What the figures of a learner add up to. */
export class HomeFlags extends record('HomeFlags', {
  isNewUser: flag,
  streakAtRisk: flag,
  goalComplete: flag,
  allCaughtUp: flag,
}) {}

export const homeFlagsProvider = provider('homeFlagsProvider', (ref) => {
  const summary = ref.watch(homeControllerProvider, (home) => home.summary);
  const hasStudied = ref.watch(homeControllerProvider, (home) => home.hasStudied);
  const counting = ref.watch(homeControllerProvider, (home) => home.counting);
  const unknown = ref.watch(homeControllerProvider, (home) => home.unknown);
  const flags = homeFlagsOf(summary ?? new HomeSummary());
  return flags.copy({
    streakAtRisk: flags.streakAtRisk && hasStudied === false && !unknown.includes('streak'),
    allCaughtUp: flags.allCaughtUp && !counting.includes('reviews'),
  });
});

export function homeFlagsOf(summary: HomeSummary): HomeFlags {
  const { progress, reviews, dailyClaim } = summary;
  const goalComplete =
    progress !== null &&
    progress.dailyGoal > 0 &&
    progress.today.wordsCollected >= progress.dailyGoal;
  return new HomeFlags({
    isNewUser: isNewUser(summary),
    streakAtRisk:
      progress !== null && progress.streak.currentStreak > 0 && progress.today.xpEarned === 0,
    goalComplete,
    allCaughtUp:
      goalComplete &&
      reviews !== null &&
      reviewsDue(reviews) === 0 &&
      dailyClaim !== null &&
      dailyClaim.remaining === 0,
  });
}

function isNewUser(summary: HomeSummary): boolean {
  const { progress, stats } = summary;
  if (!progress || !stats) return false;
  const hasStudied = progress.xp !== 0 || stats.totalCollected !== 0;
  return !hasStudied && !hasBegunLesson(summary) && !hasKanaData(summary);
}

export function hasBegunLesson({ progress, learn }: HomeSummary): boolean {
  const hasFinished =
    progress !== null && (progress.lessonStreak > 0 || progress.today.lessonsCompleted > 0);
  return hasFinished || (!!learn?.resume && isBegun(learn.resume));
}
