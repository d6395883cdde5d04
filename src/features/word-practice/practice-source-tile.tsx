/*
 * Draws one tile for a source of practice words, with its name, an icon, and either its word count
 * or the reason it can't be used. Availability and count come from the shared state helpers, given
 * the loaded sources and the current level, and the subtitle is built from both. A tap selects the
 * source through the parent, except on a locked tile, where it leads to the sign-in.
 */
import { classes } from '../../core/design/components/classes';
import { Pressable } from '../../core/design/components/pressable';
import {
  checkIcon,
  healingIcon,
  layersIcon,
  lockIcon,
  styleIcon,
} from '../../core/design/icons/catalogue';
import { Icon } from '../../core/design/icons/icon';
import type { JlptLevel } from '../../core/models/jlpt-level';
import { goToSignIn } from '../../core/practice/navigation';
import { useRouter } from '../../core/router/context';
import { counted, formatCount } from '../../core/text/format';
import { both, useText } from '../../core/text/language';
import type { WordPracticeSources } from './data/practice-replies';
import {
  fewestWords,
  sourceAvailability,
  wordCountForSource,
  type SourceAvailability,
} from './word-practice-state';

import styles from './word-practice.module.css';

const looks = {
  level: {
    icon: layersIcon,
    title: both('JLPT level', 'Level JLPT'),
    words: both('words', 'kata'),
  },
  collection: {
    icon: styleIcon,
    title: both('My collection', 'Koleksiku'),
    words: both('collected words', 'kata terkoleksi'),
  },
  weak: {
    icon: healingIcon,
    title: both('Weak words', 'Kata lemah'),
    words: both('words to fix', 'kata yang masih salah'),
  },
};
/**
 * Derived from the table, so a source added there is accepted by the tile without a second list of
 * names.
 */
type ChosenSource = keyof typeof looks;

/** Where the words may come from, and how many there are. A guest is led to the sign-in instead. */
export function PracticeSourceTile({
  source,
  sources,
  level,
  selected,
  onSelect,
}: {
  source: ChosenSource;
  sources: WordPracticeSources;
  level: JlptLevel;
  selected: boolean;
  onSelect: () => void;
}) {
  const t = useText();
  const router = useRouter();
  const availability = sourceAvailability(sources, source, level);
  // Only the locked case swaps the tap. A source with too few words can still be selected, so
  // starting has to be held back elsewhere.
  const isLocked = availability === 'locked';
  const { icon, title } = looks[source];
  // An unknown count becomes 0 so that the subtitle can be built in every case. A locked tile
  // doesn't show the number.
  const count = wordCountForSource(sources, source, level) ?? 0;
  const subtitle = t(subtitleOf(source, availability, count));
  return (
    <Pressable
      selected={selected}
      className={classes(styles.tile, isLocked && styles.locked)}
      aria-label={`${t(title)}. ${subtitle}`}
      onTap={isLocked ? () => goToSignIn(router) : onSelect}
    >
      <Icon of={icon} size={24} />
      <span className={styles.tileText}>
        <span className={styles.tileTitle}>{t(title)}</span>
        <span className={styles.caption}>{subtitle}</span>
      </span>
      {isLocked ? <Icon of={lockIcon} size={20} /> : selected && <Icon of={checkIcon} size={20} />}
    </Pressable>
  );
}

/**
 * The locked text wins over any count. With 2 weak words and a minimum of 5, the English text is
 * "Only 2 words, and a session needs 5".
 */
function subtitleOf(source: ChosenSource, availability: SourceAvailability, count: number) {
  const { words } = looks[source];
  if (availability === 'locked') return both('Sign in to use this', 'Masuk untuk memakai ini');
  if (availability === 'tooSmall') {
    return both(
      `Only ${counted(count, 'word')}, and a session needs ${fewestWords}`,
      `Baru ada ${count} kata di sini, satu sesi butuh ${fewestWords}`,
    );
  }
  return both(`${formatCount(count, 'en')} ${words.en}`, `${formatCount(count, 'id')} ${words.id}`);
}
