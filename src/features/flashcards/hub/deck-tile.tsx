import { Pill } from '../../../core/design/components/badges';
import { Button, IconButton } from '../../../core/design/components/button';
import { Card } from '../../../core/design/components/card';
import { Pressable } from '../../../core/design/components/pressable';
import {
  allInclusiveIcon,
  languageJapaneseKanaIcon,
  menuBookIcon,
  styleIcon,
  swapHorizIcon,
  toggleOffIcon,
  toggleOnIcon,
} from '../../../core/design/icons/catalogue';
import { Icon, type IconSource } from '../../../core/design/icons/icon';
import type { ReviewDeck } from '../../../core/models/card-kinds';
import { formatCount } from '../../../core/text/format';
import { both, useText, useUiLocale, type Both } from '../../../core/text/language';
import type { DeckCounts } from './flashcard-hub';

import styles from './review-hub.module.css';

interface DeckCopy {
  readonly title: Both;
  readonly about: Both;
  readonly icon: IconSource;
}

const fromJapanese = both(
  'Japanese to meaning, from the words you collected',
  'Bahasa Jepang ke makna, dari kata di koleksimu',
);

const copies: Readonly<Record<ReviewDeck, DeckCopy>> = {
  all: {
    title: both('Review all decks', 'Mulai review semua dek'),
    about: fromJapanese,
    icon: allInclusiveIcon,
  },
  words: { title: both('Vocabulary', 'Kosakata'), about: fromJapanese, icon: styleIcon },
  kana: {
    title: both('Kana', 'Kana'),
    about: both('Hiragana and katakana reading recall', 'Mengingat bacaan hiragana dan katakana'),
    icon: languageJapaneseKanaIcon,
  },
  reverse: {
    title: both('Reverse deck', 'Dek terbalik'),
    about: both('From the meaning, recall the Japanese word', 'Dari makna, ingat kata Jepangnya'),
    icon: swapHorizIcon,
  },
  grammar: {
    title: both('Grammar', 'Tata bahasa'),
    about: both(
      'Sentence patterns, with their own daily new-card allowance',
      'Pola kalimat, dengan jatah kartu baru hariannya sendiri',
    ),
    icon: menuBookIcon,
  },
};

const enableReverse = both('Enable reverse deck', 'Aktifkan dek terbalik');

/** A deck with its counts. One that is switched off only offers to be switched on. */
export function DeckTile({
  deck,
  counts,
  enabled = true,
  onOpen,
  onSwitch,
}: {
  deck: ReviewDeck;
  counts: DeckCounts;
  enabled?: boolean;
  onOpen: () => void;
  /** Only for a deck that can be switched off. */
  onSwitch?: ((enabled: boolean) => void) | undefined;
}) {
  const t = useText();
  const { title, about, icon } = copies[deck];
  const { due, newAvailable, total } = counts;
  const canOpen = enabled && total > 0;
  return (
    <Card look={enabled ? 'plain' : 'quiet'}>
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
        <dl className={styles.counts}>
          <DeckCountStat value={due} label={t('due', 'jatuh tempo')} />
          <DeckCountStat value={newAvailable} label={t('new', 'baru')} />
          <DeckCountStat value={total} label={t('total', 'total')} />
        </dl>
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

const DeckCountStat = ({ value, label }: { value: number; label: string }) => (
  <div>
    <dt>{label}</dt>
    <dd>{formatCount(value, useUiLocale())}</dd>
  </div>
);
