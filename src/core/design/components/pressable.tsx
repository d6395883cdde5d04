import type { ComponentProps, ReactNode } from 'react';

import { classes } from './classes';
import { called } from './mixed-text';

import styles from './pressable.module.css';

type PressFeel = 'card' | 'chip' | 'control';

interface PressableProps extends Omit<ComponentProps<'button'>, 'onClick'> {
  readonly feel?: PressFeel;
  readonly onTap?: (() => void) | undefined;
  /** Also the menu key and the second mouse button. */
  readonly onLongPress?: (() => void) | undefined;
  readonly selected?: boolean | undefined;
  readonly children?: ReactNode;
}

/**
 * Anything that can be pressed. It gives a little under the finger, and can be hit in at least
 * 48 by 48 pixels however small it looks. With `aria-disabled` it rests but keeps the focus.
 */
export function Pressable({
  feel = 'control',
  onTap,
  onLongPress,
  selected,
  className,
  ...rest
}: PressableProps) {
  const isResting = rest['aria-disabled'] === true;
  return (
    <button
      type="button"
      {...rest}
      {...called(rest)}
      {...(selected === undefined ? {} : { 'aria-pressed': selected })}
      className={classes(styles.pressable, styles[feel], className)}
      onClick={isResting ? undefined : onTap}
      onContextMenu={(event) => {
        if (!onLongPress || isResting) return;
        event.preventDefault();
        onLongPress();
      }}
    />
  );
}
