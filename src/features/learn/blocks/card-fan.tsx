import type { CSSProperties } from 'react';

import styles from './card-fan.module.css';

const held = 5;

/** A hand of cards. The first few stand for all. */
export const CardFan = ({ cards }: { cards: readonly string[] }) => (
  <div lang="ja" aria-hidden="true" className={styles.fan}>
    {cards.slice(0, held).map((card, index, { length }) => (
      <span
        key={index}
        style={{ '--place': index - (length - 1) / 2, '--letters': card.length } as CSSProperties}
      >
        {card}
      </span>
    ))}
  </div>
);
