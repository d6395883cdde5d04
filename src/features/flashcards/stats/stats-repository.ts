import { apiClientProvider } from '../../../core/account/api';
import { provider } from '../../../core/account/provider';
import type { ApiClient } from '../../../core/network/client';
import { Ok, type Result } from '../../../core/network/failure';
import { time } from '../../../core/records/kinds';
import { record } from '../../../core/records/record';
import { later } from '../../../core/state/async';
import type { Ref } from '../../../core/state/ref';
import { localDateOf } from '../data/day-zone';
import { statsDayZone } from '../data/stats-day-zone';
import { buildHeatmapSummary, HeatmapSummary } from './heatmap';
import {
  FlashcardStats,
  readFlashcardStats,
  readSyllabusMastery,
  type SyllabusMastery,
} from './review-statistics';

/** Always asks the server: whoever looks has often just studied. */
export class StatsRepository {
  constructor(private readonly api: ApiClient) {}

  fetchFlashcardStats = (): Promise<Result<FlashcardStats>> =>
    this.api.getFresh('/api/flashcard/stats', readFlashcardStats, { days: 91 });

  fetchSyllabusMastery = (): Promise<Result<SyllabusMastery>> =>
    this.api.getFresh('/api/user/mastery/points', readSyllabusMastery, { limit: 30 });
}

export const statsRepository = provider(
  'statsRepository',
  (ref) => new StatsRepository(ref.watch(apiClientProvider)),
);

export class ReviewStatsView extends record('ReviewStatsView', {
  stats: FlashcardStats,
  heatmap: HeatmapSummary,
  /** The learner's calendar date. */
  today: time,
}) {}

export const reviewStats = provider(
  'reviewStats',
  later<Result<ReviewStatsView>>(async (ref) => {
    const zone = ref.watch(statsDayZone);
    const api = ref.watch(apiClientProvider);
    const answer = await ref.watch(statsRepository).fetchFlashcardStats();
    if (answer.is === 'Err') return answer;
    const today = localDateOf(api.serverNow(), zone);
    const heatmap = buildHeatmapSummary(answer.value.heatmap, today);
    return Ok(new ReviewStatsView({ stats: answer.value, heatmap, today }));
  }),
  { auto: true },
);

export const syllabusMastery = provider(
  'syllabusMastery',
  later<Result<SyllabusMastery>>((ref) => ref.watch(statsRepository).fetchSyllabusMastery()),
  { auto: true },
);

export function refreshReviewStats(ref: Pick<Ref, 'invalidate'>): void {
  ref.invalidate(reviewStats);
  ref.invalidate(syllabusMastery);
}
