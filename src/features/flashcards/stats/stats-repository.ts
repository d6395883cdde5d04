import { apiClientProvider } from '../../../core/account/api';
import { provider } from '../../../core/account/provider';
import { Reader, reading, type Reading } from '../../../core/data/reading';
import { localDateOf } from '../../../core/records/day-zone';
import { int, time } from '../../../core/records/kinds';
import { record } from '../../../core/records/record';
import { controller } from '../../../core/state/notifier';
import { statsDayZone } from '../data/stats-day-zone';
import { buildHeatmapSummary, HeatmapSummary } from './heatmap';
import { findOwnReviews, heatmapWith, type OwnReviews } from './own-reviews';
import { FlashcardStats, readFlashcardStats, readSyllabusMastery } from './review-statistics';

export class ReviewStatsView extends record('ReviewStatsView', {
  /** As the server has told them. */
  stats: FlashcardStats,
  /** Also with the reviews that wait here. */
  heatmap: HeatmapSummary,
  streak: int,
  /** The learner's calendar date. */
  today: time,
}) {}

/** Always fresh, as whoever looks has often just studied. Without a connection that counts all the same. */
class ReviewStatsController extends Reader<ReviewStatsView, void> {
  private own: OwnReviews = { times: [], streak: null };

  constructor() {
    super((ref) => {
      ref.watch(statsDayZone);
      const read = (data: unknown) => this.viewOf(readFlashcardStats(data));
      return { path: '/api/flashcard/stats', query: { days: 91 }, read, isFresh: true, weight: 4 };
    });
  }

  protected override async load(isForced: boolean): Promise<void> {
    const { ref } = this;
    if (!ref.alive) return;
    this.publish({ isLoading: true, failure: null }); // sending comes first, and may take its time
    const own = await findOwnReviews(ref);
    if (!ref.alive) return;
    this.own = own;
    await super.load(isForced);
  }

  /** Where no answer comes, the last one stays, and what was reviewed since then is added to it. */
  protected override publish(changes: Partial<Reading<ReviewStatsView>>): void {
    const { known } = this.state;
    const isOld = changes.stale && !changes.known && known;
    const value = isOld && this.viewOf(known.value.stats);
    super.publish(value ? { ...changes, known: known.copy({ value }) } : changes);
  }

  private viewOf(stats: FlashcardStats): ReviewStatsView {
    const { ref, own } = this;
    const zone = ref.read(statsDayZone);
    const today = localDateOf(ref.read(apiClientProvider).serverNow(), zone);
    const heatmap = buildHeatmapSummary(heatmapWith(stats.heatmap, own.times, zone), today);
    const streak = own.streak ?? stats.streak ?? heatmap.streak;
    return new ReviewStatsView({ stats, heatmap, streak, today });
  }
}

export const reviewStats = provider(
  'reviewStats',
  controller(() => new ReviewStatsController()),
  { auto: true },
);

export const syllabusMastery = provider(
  'syllabusMastery',
  reading(() => ({
    path: '/api/user/mastery/points',
    query: { limit: 30 },
    read: readSyllabusMastery,
    isFresh: true,
  })),
  { auto: true },
);
