import type { ReactNode } from 'react';

import { Pill } from '../../../core/design/components/badges';
import { Button, IconButton } from '../../../core/design/components/button';
import { Card } from '../../../core/design/components/card';
import { Pressable } from '../../../core/design/components/pressable';
import {
  allInclusiveIcon,
  swapHorizIcon,
  toggleOffIcon,
  toggleOnIcon,
} from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import type { ReviewDeck } from '../../../core/models/card-kinds';
import { both, useText } from '../../../core/text/language';
import { byOwnDeck } from '../data/review-decks';
import type { DeckCopy } from '../kinds/card-look';
import { cardLooks } from '../kinds/card-looks';
import { DeckFigures } from './deck-figures';
import { missingCards, type DeckCounts } from './flashcard-hub';

import styles from './review-hub.module.css';

const copies: Readonly<Record<ReviewDeck, DeckCopy>> = {
  ...byOwnDeck((kind) => cardLooks[kind].deck),
  all: {
    title: both('Review all decks', 'Mulai review semua dek'),
    about: cardLooks.word.deck.about,
    icon: allInclusiveIcon,
  },
  reverse: {
    title: both('Reverse deck', 'Dek terbalik'),
    about: both('From the meaning, recall the Japanese word', 'Dari makna, ingat kata Jepangnya'),
    icon: swapHorizIcon,
  },
};

const enableReverse = both('Enable reverse deck', 'Aktifkan dek terbalik');

/** A deck with its counts. One that is switched off only offers to be switched on. */
export function DeckTile({
  deck,
  counts,
  isMissing,
  enabled = true,
  onOpen,
  onSwitch,
  children,
}: {
  deck: ReviewDeck;
  counts: DeckCounts;
  isMissing: boolean;
  enabled?: boolean;
  onOpen: () => void;
  /** Only for a deck that can be switched off. */
  onSwitch?: ((enabled: boolean) => void) | undefined;
  /** Shows more of its cards than the figures do, and stands in their place. */
  children?: ReactNode;
}) {
  const t = useText();
  const { title, about, icon } = copies[deck];
  const { due, total } = counts;
  const canOpen = enabled && due + total > 0;
  return (
    <Card look={enabled ? 'plain' : 'quiet'} paper={children !== undefined}>
      <section className={styles.tile} data-enabled={enabled} aria-label={t(title)}>
        <div className={styles.tileHead}>
          <Icon of={icon} size={20} />
          <h2>{t(title)}</h2>
          {enabled && due > 0 && <Pill>{t(`${due} due`, `${due} jatuh tempo`)}</Pill>}
          {enabled && onSwitch && (
            <IconButton
              icon={toggleOnIcon}
              label={t(enableReverse)}
              aria-pressed
              onTap={() => onSwitch(false)}
            />
          )}
          {!enabled && <Icon of={toggleOffIcon} />}
        </div>
        <p className={styles.about}>{t(about)}</p>
        {isMissing ? (
          <p className={styles.about}>{t(missingCards.title)}</p>
        ) : (
          (children ?? <DeckFigures counts={counts} />)
        )}
        {!enabled && onSwitch && (
          <div className={styles.enable}>
            <Button look="plain" onTap={() => onSwitch(true)}>
              {t(enableReverse)}
            </Button>
          </div>
        )}
        {canOpen && (
          <Pressable
            feel="card"
            className={styles.open}
            aria-label={`${t(title)}. ${t('Start review', 'Mulai review')}`}
            onTap={onOpen}
          />
        )}
      </section>
    </Card>
  );
}
