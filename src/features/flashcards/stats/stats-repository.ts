import { apiClientProvider } from '../../../core/account/api';
import { provider } from '../../../core/account/provider';
import { reading } from '../../../core/data/reading';
import { localDateOf } from '../../../core/records/day-zone';
import { time } from '../../../core/records/kinds';
import { record } from '../../../core/records/record';
import { statsDayZone } from '../data/stats-day-zone';
import { buildHeatmapSummary, HeatmapSummary } from './heatmap';
import { FlashcardStats, readFlashcardStats, readSyllabusMastery } from './review-statistics';

export class ReviewStatsView extends record('ReviewStatsView', {
  stats: FlashcardStats,
  heatmap: HeatmapSummary,
  /** The learner's calendar date. */
  today: time,
}) {}

/** Always fresh, as whoever looks has often just studied. */
export const reviewStats = provider(
  'reviewStats',
  reading((ref) => {
    const zone = ref.watch(statsDayZone);
    const api = ref.watch(apiClientProvider);
    const read = (data: unknown) => {
      const stats = readFlashcardStats(data);
      const today = localDateOf(api.serverNow(), zone);
      const heatmap = buildHeatmapSummary(stats.heatmap, today);
      return new ReviewStatsView({ stats, heatmap, today });
    };
    return { path: '/api/flashcard/stats', query: { days: 91 }, read, isFresh: true, weight: 4 };
  }),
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
