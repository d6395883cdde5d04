import type { ComponentProps, ReactNode } from 'react';

import type { PressFeel } from '../../models/design';
import { classes } from './classes';

import styles from './pressable.module.css';

export interface PressableProps extends Omit<ComponentProps<'button'>, 'onClick'> {
  readonly feel?: PressFeel;
  readonly onTap?: (() => void) | undefined;
  readonly selected?: boolean | undefined;
  readonly children?: ReactNode;
}

/**
 * Anything that can be pressed. It gives a little under the finger, and can be hit in at least
 * 48 by 48 pixels however small it looks.
 */
export function Pressable({
  feel = 'control',
  onTap,
  selected,
  className,
  ...rest
}: PressableProps) {
  return (
    <button
      type="button"
      {...rest}
      {...(selected === undefined ? {} : { 'aria-pressed': selected })}
      className={classes(styles.pressable, styles[feel], className)}
      onClick={onTap}
    />
  );
}
