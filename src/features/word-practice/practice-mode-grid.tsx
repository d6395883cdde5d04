/*
 * Draws the choice of practice mode as a grid of tiles, one for each entry of a fixed table that
 * pairs a mode with its title and help in both languages. The grid holds no state: the chosen mode
 * comes in from the parent and a tap reports the tapped mode back, so the selected tile changes
 * only once the parent passes the new mode down.
 */
import { Pressable } from '../../core/design/components/pressable';
import { both, useText, type Both } from '../../core/text/language';
import type { WordPracticeMode } from './data/practice-question';

import styles from './word-practice.module.css';

const modes: readonly (readonly [WordPracticeMode, title: Both, help: Both])[] = [
  [
    'meaning',
    both('Meaning', 'Arti'),
    both('See the word, pick the meaning', 'Lihat katanya, pilih artinya'),
  ],
  [
    'word',
    both('Word', 'Kata'),
    both('See the meaning, pick the word', 'Lihat artinya, pilih katanya'),
  ],
  [
    'reading',
    both('Reading', 'Bacaan'),
    both('Type the reading in kana or romaji', 'Ketik bacaannya dalam kana atau romaji'),
  ],
  [
    'listening',
    both('Listening', 'Mendengar'),
    both('Hear the word, pick what you heard', 'Dengarkan katanya, pilih yang kamu dengar'),
  ],
];

/** The four ways to be asked. */
export function PracticeModeGrid({
  mode,
  onSelect,
}: {
  mode: WordPracticeMode;
  onSelect: (mode: WordPracticeMode) => void;
}) {
  const t = useText();
  return (
    <div className={styles.modes}>
      {modes.map(([one, title, help]) => (
        <PracticeModeTile
          key={one}
          title={t(title)}
          help={t(help)}
          selected={one === mode}
          onTap={() => onSelect(one)}
        />
      ))}
    </div>
  );
}

/**
 * The title and help are both shown and also joined into the accessible name, so the first tile is
 * called "Meaning. See the word, pick the meaning" in English. `selected` and `onTap` go through
 * `rest` to the Pressable untouched.
 */
const PracticeModeTile = ({
  title,
  help,
  ...rest
}: {
  title: string;
  help: string;
  selected: boolean;
  onTap: () => void;
}) => (
  <Pressable className={styles.tile} aria-label={`${title}. ${help}`} {...rest}>
    <span className={styles.tileText}>
      <span className={styles.tileTitle}>{title}</span>
      <span className={styles.caption}>{help}</span>
    </span>
  </Pressable>
);
