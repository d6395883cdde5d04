import {
  articleIcon,
  bookmarkIcon,
  boltIcon,
  centerFocusWeakIcon,
  editIcon,
  exploreIcon,
  groupIcon,
  groupsIcon,
  helpIcon,
  homeIcon,
  infoIcon,
  languageJapaneseKanaIcon,
  libraryBooksIcon,
  lightbulbIcon,
  menuBookIcon,
  micIcon,
  quizIcon,
  recordVoiceOverIcon,
  redeemIcon,
  schoolIcon,
  settingsIcon,
  sportsEsportsIcon,
  styleIcon,
  translateIcon,
  trophyIcon,
  workspacePremiumIcon,
} from '../../core/design/icons/catalogue';
import type { IconSource } from '../../core/design/icons/icon';
import type { NavCapability, NavCategoryId, TabId } from '../../core/models/foundation';
import { both, type Both } from '../../core/text/language';
import { matchesPathPrefix } from './paths';

/** One of the main places. The index of its branch is its place in `branchRoots`. */
export interface ShellDestination {
  readonly id: TabId;
  readonly path: string;
  readonly branch: number;
  readonly label: Both;
  readonly icon: IconSource;
  /** Lit only at exactly its path. */
  readonly exact?: true;
}

const home: ShellDestination = {
  id: 'home',
  path: '/',
  branch: 0,
  label: both('Home', 'Beranda'),
  icon: homeIcon,
  exact: true,
};
const learn: ShellDestination = {
  id: 'learn',
  path: '/learn',
  branch: 1,
  label: both('Learn', 'Belajar'),
  icon: lightbulbIcon,
};
const review: ShellDestination = {
  id: 'review',
  path: '/flashcard',
  branch: 2,
  label: both('Review', 'Review'),
  icon: styleIcon,
};
const kana: ShellDestination = {
  id: 'kana',
  path: '/kana',
  branch: 3,
  label: both('Kana', 'Kana'),
  icon: languageJapaneseKanaIcon,
};
const play: ShellDestination = {
  id: 'play',
  path: '/play',
  branch: 4,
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

export interface PlayTab {
  readonly path: string;
  readonly label: Both;
  readonly icon: IconSource;
  readonly aliases: readonly string[];
}

export const playTabs: readonly PlayTab[] = [
  { path: '/play', label: both('Play hub', 'Pusat Play'), icon: sportsEsportsIcon, aliases: [] },
  {
    path: '/play/versus',
    label: both('Versus', 'Tanding'),
    icon: boltIcon,
    aliases: ['/play/calibration'],
  },
  {
    path: '/play/leaderboard',
    label: both('Leaderboard', 'Papan peringkat'),
    icon: trophyIcon,
    aliases: [],
  },
  {
    path: '/play/tournament',
    label: both('Tournament', 'Turnamen'),
    icon: workspacePremiumIcon,
    aliases: [],
  },
];

/** The tab with the longest path that the location lies under. The hub is lit only by itself. */
export function activePlayTab(path: string): PlayTab | null {
  const [hub, ...others] = playTabs;
  if (path === '/play' || path === '/play/') return hub ?? null;
  const matches = others.flatMap((tab) =>
    [tab.path, ...tab.aliases]
      .filter((prefix) => matchesPathPrefix(path, prefix))
      .map((prefix) => ({ tab, length: prefix.length })),
  );
  return matches.sort((a, b) => b.length - a.length)[0]?.tab ?? null;
}

export interface NavDestination {
  readonly path: string;
  readonly label: Both;
  readonly icon: IconSource;
  readonly signedInOnly?: true;
  readonly capability?: NavCapability;
}

export interface NavSection {
  readonly category: NavCategoryId;
  readonly label: Both;
  readonly glyph: string;
  readonly icon: IconSource;
  readonly destinations: readonly NavDestination[];
}

const open = (path: string, en: string, id: string, icon: IconSource): NavDestination => ({
  path,
  label: both(en, id),
  icon,
});
const closed = (path: string, en: string, id: string, icon: IconSource): NavDestination => ({
  ...open(path, en, id, icon),
  signedInOnly: true,
});

const sections: readonly NavSection[] = [
  {
    category: 'learn',
    label: both('Learn', 'Belajar'),
    glyph: '学ぶ',
    icon: lightbulbIcon,
    destinations: [
      open('/learn', 'Lessons', 'Pelajaran', schoolIcon),
      closed('/learn/grammar', 'Grammar SRS', 'Tata bahasa SRS', menuBookIcon),
      open('/quiz', 'Quiz', 'Kuis', quizIcon),
      open('/discovery', 'Discover', 'Eksplorasi', exploreIcon),
      open('/reading', 'Reading', 'Membaca', articleIcon),
      open('/translate', 'Translate', 'Terjemahan', translateIcon),
      closed('/juku', 'Juku', 'Juku', groupsIcon),
    ],
  },
  {
    category: 'practice',
    label: both('Practice', 'Latihan'),
    glyph: '練習',
    icon: boltIcon,
    destinations: [
      open('/practice', 'Practice hub', 'Pusat latihan', boltIcon),
      open('/kana', 'Kana', 'Kana', languageJapaneseKanaIcon),
      open('/word-practice', 'Words', 'Kosakata', recordVoiceOverIcon),
      open('/flashcard', 'Flashcards', 'Flashcard', styleIcon),
      open('/draw', 'Write', 'Menulis', editIcon),
      open('/speak', 'Speak', 'Bicara', micIcon),
    ],
  },
  {
    category: 'play',
    label: both('Play', 'Bermain'),
    glyph: '対戦',
    icon: sportsEsportsIcon,
    destinations: [
      open('/play', 'Play hub', 'Pusat Play', sportsEsportsIcon),
      open('/play/versus', 'Versus', 'Versus', boltIcon),
      open('/play/leaderboard', 'Leaderboard', 'Peringkat', trophyIcon),
      closed('/friends', 'Friends', 'Teman', groupIcon),
    ],
  },
  {
    category: 'library',
    label: both('Library', 'Pustaka'),
    glyph: '書架',
    icon: libraryBooksIcon,
    destinations: [
      open('/dictionary', 'Dictionary', 'Kamus', menuBookIcon),
      closed('/collection', 'Collection', 'Koleksi', bookmarkIcon),
      {
        ...open('/ocr', 'Camera lookup', 'Baca lewat kamera', centerFocusWeakIcon),
        capability: 'cameraLookup',
      },
    ],
  },
];

const account: readonly NavDestination[] = [
  closed('/daily-claim', 'Daily claim', 'Klaim harian', redeemIcon),
  closed('/settings', 'Settings', 'Pengaturan', settingsIcon),
  open('/help', 'Help & guide', 'Bantuan & panduan', helpIcon),
  open('/about', 'About Velunkora', 'Tentang Velunkora', infoIcon),
];

export interface Visitor {
  readonly signedIn: boolean;
  readonly capabilities: ReadonlySet<NavCapability>;
}

export function visibleDestinations(
  destinations: readonly NavDestination[],
  { signedIn, capabilities }: Visitor,
): readonly NavDestination[] {
  return destinations.filter(
    ({ signedInOnly, capability }) =>
      (signedIn || !signedInOnly) && (!capability || capabilities.has(capability)),
  );
}

export const visibleSections = (visitor: Visitor): readonly NavSection[] =>
  sections
    .map((section) => ({
      ...section,
      destinations: visibleDestinations(section.destinations, visitor),
    }))
    .filter(({ destinations }) => destinations.length > 0);

export const accountDestinations = (visitor: Visitor): readonly NavDestination[] =>
  visibleDestinations(account, visitor);

export const destinationForPath = (path: string): NavDestination | null =>
  [...sections.flatMap(({ destinations }) => destinations), ...account].find(
    (destination) => destination.path === path,
  ) ?? null;
