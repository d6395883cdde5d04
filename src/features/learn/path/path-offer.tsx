import { Pressable } from '../../../core/design/components/pressable';
import { Icon, type IconSource } from '../../../core/design/icons/icon';

import styles from './learn-path.module.css';

/** Another way on than the next node. */
export const PathOffer = ({
  icon,
  title,
  text,
  onTap,
}: {
  icon: IconSource;
  title: string;
  text: string;
  onTap: () => void;
}) => (
  <Pressable feel="card" className={styles.offer} onTap={onTap}>
    <Icon of={icon} size={20} />
    <span>
      <strong>{title}</strong>
      <small>{text}</small>
    </span>
  </Pressable>
);
