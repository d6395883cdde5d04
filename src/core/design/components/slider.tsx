import type { ReactNode } from 'react';

import { useText } from '../../text/language';
import { addIcon, removeIcon } from '../icons/catalogue';
import { IconButton } from './button';
import { classes } from './classes';

import styles from './slider.module.css';

/** A number from a range. The buttons beside it hit each step, which a finger on the track cannot. */
export function Slider({
  label,
  min,
  max,
  step = 1,
  value,
  valueText = `${value}`,
  loud,
  onChange,
}: {
  label: string;
  min: number;
  max: number;
  step?: number;
  value: number;
  /** With its unit. */
  valueText?: string;
  /** The value in large, between the buttons and above the track. */
  loud?: ReactNode;
  /** Absent while it cannot be changed. */
  onChange?: ((value: number) => void) | undefined;
}) {
  const t = useText();
  const at = Math.min(Math.max(value, min), max);
  const move = (by: number) => onChange?.(Math.min(Math.max(at + by, min), max));
  return (
    <div className={classes(styles.slider, loud !== undefined && styles.withLoud)}>
      <IconButton
        icon={removeIcon}
        size={20}
        label={t('Less', 'Kurangi')}
        disabled={!onChange || at <= min}
        onTap={() => move(-step)}
      />
      {loud && <p>{loud}</p>}
      <input
        type="range"
        aria-label={label}
        aria-valuetext={valueText}
        min={min}
        max={max}
        step={step}
        value={at}
        disabled={!onChange}
        onChange={(event) => onChange?.(event.target.valueAsNumber)}
      />
      <IconButton
        icon={addIcon}
        size={20}
        label={t('More', 'Tambah')}
        disabled={!onChange || at >= max}
        onTap={() => move(step)}
      />
      {!loud && <output>{valueText}</output>}
    </div>
  );
}
