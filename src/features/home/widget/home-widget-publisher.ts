/*
 * Listens to the session and to the home page's state, and turns a settled summary into a snapshot
 * for the widget service. Publishing and clearing both go through one promise chain, so they run
 * in the order in which they were asked for. The last snapshot is remembered for comparison with
 * the next one and forgotten on clearing.
 */
import { accountIdOf } from '../../../core/account/account';
import { sessionProvider } from '../../../core/account/session';
import { clockProvider } from '../../../core/platform/clock';
import { HomeWidgetSnapshot } from '../../../core/platform/home-widget';
import { homeWidgetService } from '../../../core/platform/home-widget-service';
import { appLog } from '../../../core/platform/log';
import { deepEquals } from '../../../core/records/equality';
import type { Time } from '../../../core/records/time';
import { utcDayWindow } from '../../../core/records/utc-day';
import type { Container } from '../../../core/state/container';
import { homeControllerProvider } from '../data/home-controller';
import { reviewsDue, type HomeSummary } from '../data/home-summary';

/** Keeps the widget on the device's home screen in step with the home page. */
export class HomeWidgetPublisher {
  private last: HomeWidgetSnapshot | null = null;
  /** One after the other: what is published late must not undo a clearing. */
  private turn: Promise<void> = Promise.resolve();

  constructor(private readonly scope: Container) {}

  /** Returns the way to stop. */
  start(): () => void {
    // The third argument picks the value that the callback gets. While anything is still counting,
    // or the streak is unknown, that is null and the widget keeps what it has.
    const stops = [
      this.scope.listen(
        sessionProvider,
        (id) => id === null && this.inTurn(this.clearPublishedSnapshot),
        accountIdOf,
      ),
      this.scope.listen(
        homeControllerProvider,
        (summary: HomeSummary | null) =>
          summary && this.inTurn(() => this.publishHomeSnapshot(summary)),
        ({ summary, counting, unknown }) =>
          counting.length > 0 || unknown.includes('streak') ? null : summary,
      ),
    ];
    // Ends the listening only: work already in the chain still runs.
    return () => stops.forEach((stop) => stop());
  }

  private inTurn(work: () => Promise<void>): void {
    // The catch comes after the work, so the stored promise never stays rejected. Otherwise one
    // failure would make every later publish and clearing be skipped.
    this.turn = this.turn
      .then(work)
      .catch((error: unknown) => appLog.warning('Could not publish to the home widget', error));
  }

  private async publishHomeSnapshot(summary: HomeSummary): Promise<void> {
    const { scope } = this;
    const service = scope.read(homeWidgetService);
    // With neither half there would be only zeros to show, so nothing is sent.
    if (!summary.reviews && !summary.progress) return;
    if (!(await service.hasPlacedReviewWidget())) return;
    // The learner may have left meanwhile.
    if (scope.read(homeControllerProvider).summary !== summary) return;
    const snapshot = snapshotOf(summary, scope.read(clockProvider).now());
    if (deepEquals(this.last, snapshot)) return;
    this.last = snapshot;
    await service.publishHomeWidget(snapshot);
  }

  /**
   * An arrow field, because it is handed to the chain without its object and still needs this.
   */
  private readonly clearPublishedSnapshot = async (): Promise<void> => {
    this.last = null;
    await this.scope.read(homeWidgetService).clearHomeWidget();
  };
}

/**
 * A missing half becomes zeros and nulls: without reviews but with a streak of 4, dueCount and
 * newCount are 0 and streak is 4.
 */
const snapshotOf = ({ reviews, progress }: HomeSummary, now: Time) =>
  new HomeWidgetSnapshot({
    dueCount: reviews ? reviewsDue(reviews) : 0,
    newCount: reviews?.newReady ?? 0,
    streak: progress?.streak.currentStreak ?? 0,
    goalDone: progress?.today.xpEarned ?? 0,
    goalTarget: progress?.dailyGoal ?? 0,
    updatedAt: now,
    validUntil: utcDayWindow(now).end,
    nextWord: reviews?.nextCard?.word ?? null,
    nextReading: reviews?.nextCard?.reading ?? null,
  });
