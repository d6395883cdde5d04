import { useLayoutEffect, useRef, useState, type KeyboardEvent } from 'react';

import { Button, IconButton } from '../../../core/design/components/button';
import { chevronLeftIcon, chevronRightIcon } from '../../../core/design/icons/catalogue';
import type { Close } from '../../../core/design/overlay/overlays';
import type { Time } from '../../../core/records/time';
import { formatLongDate, monthOfYear, weekdayLetter } from '../../../core/text/format';
import { useText, useUiLocale } from '../../../core/text/language';
import { addDays, addMonths, daysOf, monthOf, weekdayOf } from './calendar';

import styles from './day-picker.module.css';

const steps: { readonly [key: string]: number | undefined } = {
  ArrowLeft: -1,
  ArrowRight: 1,
  ArrowUp: -7,
  ArrowDown: 7,
};

/** A month to choose a day from. Closes with that day. */
export function DayPicker({
  first,
  last,
  start,
  close,
}: {
  first: Time;
  last: Time;
  start: Time;
  close: Close<Time>;
}) {
  const t = useText();
  const [chosen, choose] = useState(start);
  const [month, show] = useState(monthOf(start));
  const locale = useUiLocale();
  return (
    <>
      <div className={styles.month}>
        <IconButton
          icon={chevronLeftIcon}
          label={t('Month before', 'Bulan sebelumnya')}
          disabled={month <= first}
          onTap={() => show(addMonths(month, -1))}
        />
        <h2 aria-live="polite">{monthOfYear(month, locale)}</h2>
        <IconButton
          icon={chevronRightIcon}
          label={t('Month after', 'Bulan berikutnya')}
          disabled={addMonths(month, 1) > last}
          onTap={() => show(addMonths(month, 1))}
        />
      </div>
      <Days
        month={month}
        chosen={chosen}
        isOffered={(day) => first <= day && day <= last}
        onChoose={(day) => {
          choose(day);
          show(monthOf(day));
        }}
      />
      <div className={styles.answers}>
        <Button look="plain" onTap={() => close()}>
          {t('Cancel', 'Batal')}
        </Button>
        <Button onTap={() => close(chosen)}>OK</Button>
      </div>
    </>
  );
}

function Days({
  month,
  chosen,
  isOffered,
  onChoose,
}: {
  month: Time;
  chosen: Time;
  isOffered: (day: Time) => boolean;
  onChoose: (day: Time) => void;
}) {
  const t = useText();
  const locale = useUiLocale();
  const grid = useRef<HTMLDivElement>(null);
  const isWalking = useRef(false);
  useLayoutEffect(() => {
    if (isWalking.current) grid.current?.querySelector<HTMLElement>('[aria-pressed=true]')?.focus();
    isWalking.current = false;
  }, [chosen]);
  const walk = (event: KeyboardEvent) => {
    const day = addDays(chosen, steps[event.key] ?? 0);
    if (day === chosen || !isOffered(day)) return;
    event.preventDefault();
    isWalking.current = true;
    onChoose(day);
  };
  return (
    // oxlint-disable-next-line jsx-a11y/no-static-element-interactions -- the buttons in it have the focus
    <div ref={grid} className={styles.days} onKeyDown={walk}>
      {Array.from({ length: 7 }, (_, weekday) => (
        <span key={weekday} aria-hidden="true">
          {weekdayLetter(weekday, locale)}
        </span>
      ))}
      {daysOf(month).map((day, index) => (
        <button
          key={day}
          type="button"
          style={index === 0 ? { gridColumnStart: weekdayOf(day) + 1 } : undefined}
          disabled={!isOffered(day)}
          aria-pressed={day === chosen}
          aria-label={t(formatLongDate(day, 'en'), formatLongDate(day, 'id'))}
          onClick={() => onChoose(day)}
        >
          {new Date(day).getDate()}
        </button>
      ))}
    </div>
  );
}
