import { useState } from 'react';

import type { Time } from '../../../core/records/time';
import { weekdayLetter } from '../../../core/text/format';
import { useText, useUiLocale } from '../../../core/text/language';
import type { HeatmapSummary } from './heatmap';
import { busiestDayOf, firstActiveDay, heatLevelColor, weekIndexContaining } from './heatmap-days';
import { HeatmapWeekRow } from './heatmap-week-row';

import styles from './review-heatmap.module.css';

/** A calendar of the reviews. One week at a time opens into its days. */
export function ReviewHeatmapView({
  heatmap: { weeks },
  today,
}: {
  heatmap: HeatmapSummary;
  today: Time;
}) {
  const [expandedWeek, expandWeek] = useState(() => weekIndexContaining(weeks, today));
  const firstDay = firstActiveDay(weeks);
  const [selectedDay, selectDay] = useState(today);
  return (
    <div>
      <WeekdayHeader />
      {weeks.map((week, index) => (
        <HeatmapWeekRow
          key={week.weekStart}
          week={week}
          firstDay={firstDay}
          isExpanded={index === expandedWeek}
          selectedDay={selectedDay}
          onSelectDay={selectDay}
          onTap={() => {
            expandWeek(index === expandedWeek ? null : index);
            if (index !== expandedWeek) selectDay(busiestDayOf(week));
          }}
        />
      ))}
      <HeatmapLegend />
    </div>
  );
}

function WeekdayHeader() {
  const locale = useUiLocale();
  return (
    <div className={styles.weekdays} aria-hidden="true">
      {Array.from({ length: 7 }, (_, day) => (
        <span key={day}>{weekdayLetter(day, locale)}</span>
      ))}
    </div>
  );
}

function HeatmapLegend() {
  const t = useText();
  return (
    <div className={styles.legend} aria-hidden="true">
      {t('Less', 'Sedikit')}
      <span className={styles.swatches}>
        {Array.from({ length: 5 }, (_, level) => (
          <span key={level} style={{ background: heatLevelColor(level) }} />
        ))}
      </span>
      {t('More', 'Banyak')}
    </div>
  );
}
