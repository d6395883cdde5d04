import {
  homeIcon,
  languageJapaneseKanaIcon,
  lightbulbIcon,
  sportsEsportsIcon,
  styleIcon,
} from '../../core/design/icons/catalogue';
import type { IconSource } from '../../core/design/icons/icon';
import type { branchRoots } from '../../core/places';
import { both, type Both } from '../../core/text/language';

type TabId = 'home' | 'learn' | 'review' | 'kana' | 'play';

/** One of the main places: the first page of a branch. */
export interface ShellDestination {
  readonly id: TabId;
  readonly path: (typeof branchRoots)[number];
  readonly label: Both;
  readonly icon: IconSource;
  /** Lit only at exactly its path. */
  readonly exact?: true;
}

const home: ShellDestination = {
  id: 'home',
  path: '/',
  label: both('Home', 'Beranda'),
  icon: homeIcon,
  exact: true,
};
const learn: ShellDestination = {
  id: 'learn',
  path: '/learn',
  label: both('Learn', 'Belajar'),
  icon: lightbulbIcon,
};
const review: ShellDestination = {
  id: 'review',
  path: '/flashcard',
  label: both('Review', 'Review'),
  icon: styleIcon,
};
const kana: ShellDestination = {
  id: 'kana',
  path: '/kana',
  label: both('Kana', 'Kana'),
  icon: languageJapaneseKanaIcon,
};
const play: ShellDestination = {
  id: 'play',
  path: '/play',
  label: both('Play', 'Bermain'),
  icon: sportsEsportsIcon,
};

/** A guest has no reviews yet, and begins with the kana. */
export const mainDestinations = (signedIn: boolean): readonly ShellDestination[] => [
  home,
  learn,
  signedIn ? review : kana,
  play,
];
