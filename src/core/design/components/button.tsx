import type { ComponentProps, ReactNode } from 'react';

import { Icon, type IconSource } from '../icons/icon';
import { classes } from './classes';
import { called } from './mixed-text';
import { Spinner } from './spinner';

import styles from './button.module.css';

export interface ButtonProps extends Omit<ComponentProps<'button'>, 'onClick'> {
  /** `fill`: the one main action in view. `tonal`: a second strong one. `line`: equal ones. `plain`: the way out. */
  readonly look?: 'fill' | 'tonal' | 'line' | 'plain' | 'danger';
  readonly icon?: IconSource;
  /** Takes the whole width. */
  readonly wide?: boolean;
  /** Its press has arrived. It rests, but keeps the focus. */
  readonly busy?: boolean;
  readonly onTap?: (() => void) | undefined;
  readonly children: ReactNode;
}

export function Button({ look = 'fill', icon, wide, busy, onTap, children, ...rest }: ButtonProps) {
  return (
    <button
      type="button"
      {...rest}
      aria-busy={busy}
      aria-disabled={busy}
      className={classes(styles.button, styles[look], wide && styles.wide)}
      onClick={(event) => {
        if (busy) event.preventDefault();
        else onTap?.();
      }}
    >
      {busy ? <Spinner size={18} /> : icon && <Icon of={icon} size={20} />}
      <span>{children}</span>
    </button>
  );
}

/** An icon that acts. Its label is read aloud and shown on hover. */
export function IconButton({
  icon,
  label,
  onTap,
  size = 24,
  ...rest
}: Omit<ComponentProps<'button'>, 'onClick' | 'children'> & {
  readonly icon: IconSource;
  readonly label: string;
  readonly onTap?: (() => void) | undefined;
  readonly size?: number;
}) {
  return (
    <button
      type="button"
      {...rest}
      {...called({ 'aria-label': label, children: <Icon of={icon} size={size} /> })}
      title={label}
      className={styles.icon}
      onClick={onTap}
    />
  );
}
