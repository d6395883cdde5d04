import { Slider } from '../../../core/design/components/slider';
import type { Preference } from '../../../core/preferences/preference';
import { useText } from '../../../core/text/language';
import { EntryRow } from './entry-row';
import { preferenceRow, useChoice, type PreferenceRow } from './preference-row';

import styles from './slider-row.module.css';

interface Range {
  readonly min: number;
  readonly max: number;
  readonly unit?: string;
}

export const sliderRow = (preference: Preference<number>, range: Range) =>
  preferenceRow(preference, (row) => <SliderSettingRow {...row} {...range} />);

export function SliderSettingRow({ min, max, unit = '', ...row }: PreferenceRow<number> & Range) {
  const t = useText();
  const { value, write, ...state } = useChoice(row);
  return (
    <EntryRow
      entry={row.entry}
      {...state}
      layout="stacked"
      control={
        <span className={styles.slider}>
          <Slider
            label={t(row.entry.title)}
            min={min}
            max={max}
            step={5}
            value={value}
            valueText={`${value}${unit}`}
            onChange={write}
          />
        </span>
      }
    />
  );
}
