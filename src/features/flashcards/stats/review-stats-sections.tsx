import {
  barChartIcon,
  calendarMonthIcon,
  localFireDepartmentIcon,
  queryStatsIcon,
  scheduleIcon,
  styleIcon,
} from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { counted, formatCount, formatPercent } from '../../../core/text/format';
import { both, useText, useUiLocale } from '../../../core/text/language';
import { CardTotalsGrid } from './card-totals-grid';
import type { HeatmapSummary } from './heatmap';
import { ReviewHeatmapView } from './review-heatmap-view';
import type { RetentionRates } from './review-statistics';
import { ForecastChart, IntervalChart } from './stats-charts';
import { StatsSection, StatsValueTile } from './stats-pieces';
import type { ReviewStatsView } from './stats-repository';

import styles from './review-stats.module.css';

export const retentionTitle = both(
  'Retention (share of reviews you recalled)',
  'Retensi (porsi review yang berhasil diingat)',
);

/** What has become of the reviews, and what is coming. */
export function ReviewStatsSections({
  view: { stats, heatmap, streak, today },
}: {
  view: ReviewStatsView;
}) {
  const t = useText();
  const cards = formatCount(stats.totals.cards, useUiLocale());
  return (
    <>
      <StatsSection
        isFirst
        icon={queryStatsIcon}
        title={t(retentionTitle)}
        caption={t(
          'Counts cards in the Review stage. Again counts as forgotten.',
          'Dihitung dari kartu tahap Review. Jawaban Ulangi dihitung lupa.',
        )}
      >
        <RetentionTiles rates={stats.retention} />
      </StatsSection>
      <StatsSection
        icon={calendarMonthIcon}
        title={t('Review activity', 'Aktivitas review')}
        caption={t(
          'The last 13 weeks, one row per week',
          '13 pekan terakhir, satu baris per pekan',
        )}
        trailing={streak > 1 && <StreakBadge days={streak} />}
      >
        <ActivityLine heatmap={heatmap} />
        {/* A new day opens its own week. */}
        <ReviewHeatmapView key={today} heatmap={heatmap} today={today} />
      </StatsSection>
      <StatsSection
        icon={scheduleIcon}
        title={t('Upcoming reviews', 'Review mendatang')}
        caption={t(
          "Cards due each day for the next 30 days. Today's bar includes overdue cards.",
          'Kartu yang jatuh tempo tiap hari selama 30 hari ke depan. Angka hari ini sudah termasuk kartu yang terlewat.',
        )}
      >
        <ForecastChart days={stats.forecast} />
      </StatsSection>
      {stats.intervals.some(({ count }) => count > 0) && (
        <StatsSection
          icon={barChartIcon}
          title={t('Card intervals', 'Interval kartu')}
          caption={t(
            'How far ahead each card in Review is scheduled.',
            'Jarak ke jadwal berikutnya untuk tiap kartu tahap Review.',
          )}
        >
          <IntervalChart buckets={stats.intervals} />
        </StatsSection>
      )}
      <StatsSection
        icon={styleIcon}
        title={t(`Your cards (${cards} total)`, `Kartumu (total ${cards})`)}
      >
        <CardTotalsGrid totals={stats.totals} />
      </StatsSection>
    </>
  );
}

function RetentionTiles({ rates }: { rates: RetentionRates }) {
  const t = useText();
  return (
    <div className={styles.periods}>
      <RetentionTile label={t('Last 7 days', '7 hari terakhir')} rate={rates.d7} />
      <RetentionTile label={t('Last 30 days', '30 hari terakhir')} rate={rates.d30} />
      <RetentionTile label={t('All time', 'Sejak awal')} rate={rates.all} />
    </div>
  );
}

function RetentionTile({ label, rate }: { label: string; rate: number | null }) {
  const t = useText();
  const locale = useUiLocale();
  if (rate !== null) return <StatsValueTile label={label} value={formatPercent(rate, locale)} />;
  return <StatsValueTile label={label} value="--" note={t('no reviews yet', 'belum ada review')} />;
}

function StreakBadge({ days }: { days: number }) {
  const t = useText();
  const count = formatCount(days, useUiLocale());
  return (
    <span className={styles.streak}>
      <Icon of={localFireDepartmentIcon} size={16} />
      {t(`${count}-day run`, `${count} hari berturut-turut`)}
    </span>
  );
}

function ActivityLine({ heatmap: { totalReviews, activeDays } }: { heatmap: HeatmapSummary }) {
  const t = useText();
  return (
    <p className={styles.activity}>
      {t(
        `${counted(totalReviews, 'review')} across ${counted(activeDays, 'active day')}`,
        `${formatCount(totalReviews, 'id')} review dalam ${formatCount(activeDays, 'id')} hari aktif`,
      )}
    </p>
  );
}
