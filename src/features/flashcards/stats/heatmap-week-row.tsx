import { Pressable } from '../../../core/design/components/pressable';
import { SlideReveal } from '../../../core/design/components/slide-reveal';
import type { Time } from '../../../core/records/time';
import {
  counted,
  formatCount,
  longDayLabel,
  shortDayLabel,
  weekdayLetter,
} from '../../../core/text/format';
import { useText, useUiLocale } from '../../../core/text/language';
import { barShare } from './bar-share';
import type { HeatmapCell, HeatmapWeek } from './heatmap';
import { heatLevelColor } from './heatmap-days';

import styles from './review-heatmap.module.css';

interface DaySelection {
  readonly selectedDay: Time;
  readonly onSelectDay: (day: Time) => void;
}

/** A week as seven boxes, and below it its days when it is open. */
export function HeatmapWeekRow({
  week,
  firstDay,
  isExpanded,
  onTap,
  ...selection
}: DaySelection & {
  week: HeatmapWeek;
  /** Of all reviews. */
  firstDay: Time;
  isExpanded: boolean;
  onTap: () => void;
}) {
  const t = useText();
  const locale = useUiLocale();
  const start = shortDayLabel(week.weekStart, locale);
  const total = formatCount(week.total, locale);
  return (
    <>
      <Pressable
        className={styles.week}
        aria-label={t(`Week of ${start}`, `Pekan ${start}`)}
        aria-description={total}
        aria-expanded={isExpanded}
        onTap={onTap}
      >
        <span className={styles.weekStart}>{start}</span>
        {week.days.map((cell, weekday) => (
          <span
            key={weekday}
            className={styles.box}
            data-early={!!cell && cell.date < firstDay}
            style={cell && cell.date >= firstDay ? { background: heatLevelColor(cell.level) } : {}}
          />
        ))}
        <Count of={week.total} />
      </Pressable>
      <SlideReveal quiet>
        {isExpanded && <HeatmapWeekDetail week={week} {...selection} />}
      </SlideReveal>
    </>
  );
}

function Count({ of: count }: { of: number }) {
  const locale = useUiLocale();
  return (
    <span className={styles.count} data-none={count === 0}>
      {formatCount(count, locale)}
    </span>
  );
}

function HeatmapWeekDetail({
  week,
  selectedDay,
  onSelectDay,
}: DaySelection & { week: HeatmapWeek }) {
  const t = useText();
  const locale = useUiLocale();
  const textOfDay = useDayText();
  const days = week.days.filter((cell) => cell !== null);
  const selected = days.find(({ date }) => date === selectedDay);
  const start = longDayLabel(week.weekStart, locale);
  const most = Math.max(...days.map(({ count }) => count));
  return (
    <div className={styles.detail}>
      <p aria-live="polite">
        {selected ? textOfDay(selected) : t(`Week of ${start}`, `Pekan ${start}`)}
      </p>
      {days.map((cell) => (
        <HeatmapDayRow
          key={cell.date}
          cell={cell}
          most={most}
          selected={cell === selected}
          onTap={() => onSelectDay(cell.date)}
        />
      ))}
    </div>
  );
}

function HeatmapDayRow({
  cell,
  most,
  ...press
}: {
  cell: HeatmapCell;
  /** On the busiest day of the week. */
  most: number;
  selected: boolean;
  onTap: () => void;
}) {
  const locale = useUiLocale();
  const textOfDay = useDayText();
  const share = barShare(cell.count, most, 0.06);
  return (
    <Pressable className={styles.day} aria-label={textOfDay(cell)} {...press}>
      <span>{weekdayLetter((new Date(cell.date).getUTCDay() + 6) % 7, locale)}</span>
      <span>{shortDayLabel(cell.date, locale)}</span>
      <span className={styles.track}>
        <span style={{ width: `${share * 100}%`, background: heatLevelColor(cell.level) }} />
      </span>
      <Count of={cell.count} />
    </Pressable>
  );
}

function useDayText(): (cell: HeatmapCell) => string {
  const t = useText();
  const locale = useUiLocale();
  return ({ count, date }) => {
    const day = longDayLabel(date, locale);
    if (count === 0) return t(`No reviews on ${day}`, `Tidak ada review pada ${day}`);
    return t(
      `${counted(count, 'review')} on ${day}`,
      `${formatCount(count, 'id')} review pada ${day}`,
    );
  };
}
