import { ChartOutline } from '../../../core/design/components/chart-outline';
import { Icon } from '../../../core/design/icons/icon';
import { counted, formatCount, shortDayLabel } from '../../../core/text/format';
import { useText, useUiLocale } from '../../../core/text/language';
import { barShare } from './bar-share';
import { bandLooks } from './mastery-bands';
import type { ForecastDay, IntervalBucket, MasterySummary } from './review-statistics';

import styles from './stats-charts.module.css';

/** The cards that fall due on each of the coming days. */
export function ForecastChart({ days }: { days: readonly ForecastDay[] }) {
  const t = useText();
  const locale = useUiLocale();
  const [first, last] = [days[0], days.at(-1)];
  if (!first || !last) {
    return (
      <ChartOutline
        shape="bars"
        text={t(
          'Nothing scheduled yet. Your first reviews fill this in.',
          'Belum ada jadwal. Review pertamamu akan mengisinya.',
        )}
      />
    );
  }
  const total = days.reduce((sum, { due }) => sum + due, 0);
  const cards = formatCount(total, locale);
  const most = Math.max(...days.map(({ due }) => due));
  return (
    <figure>
      <div className={styles.days} aria-hidden="true">
        {days.map(({ date, due }, index) => (
          <Bar key={`${date} ${index}`} share={barShare(due, most, 0.05)} />
        ))}
      </div>
      <div className={styles.ends}>
        <span>{shortDayLabel(first.date, locale)}</span>
        <span>{shortDayLabel(last.date, locale)}</span>
      </div>
      <figcaption className={styles.note}>
        {t(
          `${counted(total, 'card')} due in the next 30 days`,
          `${cards} kartu jatuh tempo 30 hari ke depan`,
        )}
      </figcaption>
    </figure>
  );
}

/** How many cards rest for how many days. */
export function IntervalChart({ buckets }: { buckets: readonly IntervalBucket[] }) {
  const locale = useUiLocale();
  const most = Math.max(...buckets.map(({ count }) => count));
  return (
    <dl className={styles.intervals}>
      {buckets.map(({ bucket, count }, index) => (
        <div key={`${bucket} ${index}`}>
          <dt>{bucket}</dt>
          <dd>
            <span>{formatCount(count, locale)}</span>
            <Bar share={barShare(count, most, 0.06)} />
          </dd>
        </div>
      ))}
    </dl>
  );
}

const Bar = ({ share }: { share: number }) => (
  <span className={styles.room} aria-hidden="true">
    <span className={styles.bar} style={{ height: `${share * 100}%` }} />
  </span>
);

const shownBands = ['struggling', 'learning', 'familiar', 'mastered'] as const;

/** How much of what was ever answered is known how well. */
export function MasterySummaryBar({ summary }: { summary: MasterySummary }) {
  const t = useText();
  const locale = useUiLocale();
  const filled = shownBands.filter((band) => summary[band] > 0);
  return (
    <div>
      <div className={styles.strip} aria-hidden="true">
        {filled.map((band) => (
          <span key={band} style={{ flexGrow: summary[band], background: bandLooks[band].color }} />
        ))}
      </div>
      <ul className={styles.legend}>
        {shownBands.map((band) => (
          <li key={band}>
            <span style={{ color: bandLooks[band].inkColor }}>
              <Icon of={bandLooks[band].icon} size={14} />
            </span>
            {t(bandLooks[band].label)} <b>{formatCount(summary[band], locale)}</b>
          </li>
        ))}
      </ul>
    </div>
  );
}
