import { Card } from '../../../core/design/components/card';
import { PracticeSquares } from '../../../core/design/components/practice-squares';
import { Icon, type IconSource } from '../../../core/design/icons/icon';

import styles from './hub.module.css';

/** A way to practise; nothing can be written where there are no characters. */
export interface DrawMode {
  readonly characters: readonly string[];
  readonly icon: IconSource;
  readonly title: string;
  readonly caption: string;
}

/** So many stand side by side on every phone. */
const squares = 5;

/** The way to begin with, and what it lets one write. Squares without a character wait for one. */
export function FirstMode({
  characters,
  icon,
  title,
  caption,
  onTap,
}: DrawMode & { readonly onTap: () => void }) {
  const shown = Array.from({ length: squares }, (_, place) => characters[place] ?? '　');
  const isOpen = characters.length > 0;
  return (
    <Card
      paper
      look={isOpen ? 'raised' : 'plain'}
      label={`${title}. ${caption}`}
      disabled={!isOpen}
      foot={
        <>
          <Icon of={icon} size={20} />
          {title}
        </>
      }
      onTap={onTap}
    >
      <span className={styles.first}>
        <PracticeSquares text={shown.join('')} size={44} side={64} />
        <span>{caption}</span>
      </span>
    </Card>
  );
}
