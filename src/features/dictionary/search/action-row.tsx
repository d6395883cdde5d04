import { Pressable } from '../../../core/design/components/pressable';
import { Icon, type IconSource } from '../../../core/design/icons/icon';

import styles from './search.module.css';

/** Something to look for, a tap away. */
export function ActionRow({
  text,
  icon,
  label,
  isJapanese = false,
  onTap,
}: {
  text: string;
  icon: IconSource;
  /** What it is called when it is read aloud. */
  label: string;
  isJapanese?: boolean;
  onTap: () => void;
}) {
  return (
    <Pressable feel="chip" className={styles.action} aria-label={label} onTap={onTap}>
      <Icon of={icon} size={14} />
      <span lang={isJapanese ? 'ja' : undefined}>{text}</span>
    </Pressable>
  );
}
