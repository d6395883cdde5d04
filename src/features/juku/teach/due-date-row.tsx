import { IconButton } from '../../../core/design/components/button';
import { ListRow } from '../../../core/design/components/card';
import { calendarMonthIcon, closeIcon } from '../../../core/design/icons/catalogue';
import { useOverlays } from '../../../core/design/overlay/overlays';
import { clockProvider } from '../../../core/platform/clock';
import type { Time } from '../../../core/records/time';
import { useScope } from '../../../core/state/react';
import { shortDate } from '../../../core/text/format';
import { useText, useUiLocale } from '../../../core/text/language';
import { addDays, dayOf, endOf } from './calendar';
import { DayPicker } from './day-picker';

/** Until when a task is to be done, if there is an end. */
export function DueDateRow({
  dueAt,
  onChange,
}: {
  dueAt: Time | null;
  onChange: (dueAt: Time | null) => void;
}) {
  const t = useText();
  const locale = useUiLocale();
  const choose = useDueDate();
  const pickTaskDueDate = async () => {
    const chosen = await choose();
    if (chosen !== undefined) onChange(endOf(chosen));
  };
  return (
    <ListRow
      title={t('Due date (optional)', 'Tenggat (opsional)')}
      caption={
        dueAt === null
          ? t(
              'Work finished after the due date still counts, marked late.',
              'Tugas yang selesai lewat tenggat tetap dihitung, dengan tanda terlambat.',
            )
          : shortDate(dueAt, locale)
      }
      trailing={
        dueAt === null ? (
          <IconButton
            icon={calendarMonthIcon}
            label={t('Choose a date', 'Pilih tanggal')}
            onTap={() => void pickTaskDueDate()}
          />
        ) : (
          <IconButton
            icon={closeIcon}
            label={t('Remove the date', 'Hapus tanggal')}
            onTap={() => onChange(null)}
          />
        )
      }
    />
  );
}

function useDueDate(): () => Promise<Time | undefined> {
  const t = useText();
  const overlays = useOverlays();
  const clock = useScope().read(clockProvider);
  return () => {
    const today = dayOf(clock.now());
    return overlays.dialog<Time>(t('Due date (optional)', 'Tenggat (opsional)'), (close) => (
      <DayPicker first={today} last={addDays(today, 365)} start={addDays(today, 7)} close={close} />
    ));
  };
}
