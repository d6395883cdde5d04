import { classes } from '../../../core/design/components/classes';
import { Pressable } from '../../../core/design/components/pressable';
import { Icon, type IconSource } from '../../../core/design/icons/icon';

import styles from './exercise.module.css';

/** A press that belongs to one part of a block, smaller than the buttons that lead on. */
export const SmallButton = ({
  icon,
  look = 'plain',
  onTap,
  children,
}: {
  icon?: IconSource;
  look?: 'tonal' | 'plain';
  onTap: () => void;
  children: string;
}) => (
  <Pressable feel="chip" className={classes(styles.small, styles[look])} onTap={onTap}>
    {icon && <Icon of={icon} size={20} />}
    {children}
  </Pressable>
);
