/*
 * Holds the fixed table of places the menu can lead to and answers what one visitor may see of it.
 * Two tests decide on a destination: whether its path is closed to guests, and whether the device
 * has the capability it asks for. The sections and the account list go through the same filter, so
 * both follow the same rules. The lookup by path skips that filter and searches both tables whole.
 * The tables stay as they are after loading: callers pass a visitor in and get new arrays out.
 */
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
} from '../../core/design/icons/catalogue';
import type { IconSource } from '../../core/design/icons/icon';
import { both, type Both } from '../../core/text/language';
import { isProtectedPath } from './redirect';

type NavCapability = 'cameraLookup';

type NavCategoryId = 'learn' | 'practice' | 'play' | 'library';

export interface NavDestination {
  readonly path: string;
  readonly label: Both;
  readonly icon: IconSource;
  /**
   * Without it a destination depends on no capability and passes that half of the filter on any
   * device.
   */
  readonly capability?: NavCapability;
}

export interface NavSection {
  readonly category: NavCategoryId;
  readonly label: Both;
  readonly glyph: string;
  readonly icon: IconSource;
  readonly destinations: readonly NavDestination[];
}

/**
 * Sets no capability; a destination that needs one spreads the result and adds it, as the camera
 * lookup does.
 */
const place = (path: string, en: string, id: string, icon: IconSource): NavDestination => ({
  path,
  label: both(en, id),
  icon,
});

const sections: readonly NavSection[] = [
  {
    category: 'learn',
    label: both('Learn', 'Belajar'),
    glyph: '学ぶ',
    icon: lightbulbIcon,
    destinations: [
      place('/learn', 'Lessons', 'Pelajaran', schoolIcon),
      place('/learn/grammar', 'Grammar SRS', 'Tata bahasa SRS', menuBookIcon),
      place('/quiz', 'Quiz', 'Kuis', quizIcon),
      place('/discovery', 'Discover', 'Eksplorasi', exploreIcon),
      place('/reading', 'Reading', 'Membaca', articleIcon),
      place('/translate', 'Translate', 'Terjemahan', translateIcon),
      place('/juku', 'Juku', 'Juku', groupsIcon),
    ],
  },
  {
    category: 'practice',
    label: both('Practice', 'Latihan'),
    glyph: '練習',
    icon: boltIcon,
    destinations: [
      place('/practice', 'Practice hub', 'Pusat latihan', boltIcon),
      place('/kana', 'Kana', 'Kana', languageJapaneseKanaIcon),
      place('/word-practice', 'Words', 'Kosakata', recordVoiceOverIcon),
      place('/flashcard', 'Flashcards', 'Flashcard', styleIcon),
      place('/draw', 'Write', 'Menulis', editIcon),
      place('/speak', 'Speak', 'Bicara', micIcon),
    ],
  },
  {
    category: 'play',
    label: both('Play', 'Bermain'),
    glyph: '対戦',
    icon: sportsEsportsIcon,
    destinations: [
      place('/play', 'Play hub', 'Pusat Play', sportsEsportsIcon),
      place('/play/versus', 'Versus', 'Versus', boltIcon),
      place('/play/leaderboard', 'Leaderboard', 'Peringkat', trophyIcon),
      place('/friends', 'Friends', 'Teman', groupIcon),
    ],
  },
  {
    category: 'library',
    label: both('Library', 'Pustaka'),
    glyph: '書架',
    icon: libraryBooksIcon,
    destinations: [
      place('/dictionary', 'Dictionary', 'Kamus', menuBookIcon),
      place('/collection', 'Collection', 'Koleksi', bookmarkIcon),
      {
        ...place('/ocr', 'Camera lookup', 'Baca lewat kamera', centerFocusWeakIcon),
        capability: 'cameraLookup',
      },
    ],
  },
];

/**
 * These belong to no section, so visibleSections does not return them; a menu that wants them has
 * to ask accountDestinations too.
 */
const account: readonly NavDestination[] = [
  place('/daily-claim', 'Daily claim', 'Klaim harian', redeemIcon),
  place('/settings', 'Settings', 'Pengaturan', settingsIcon),
  place('/help', 'Help & guide', 'Bantuan & panduan', helpIcon),
  place('/about', 'About Velunkora', 'Tentang Velunkora', infoIcon),
];

export interface Visitor {
  readonly signedIn: boolean;
  readonly capabilities: ReadonlySet<NavCapability>;
}

function visibleDestinations(
  destinations: readonly NavDestination[],
  { signedIn, capabilities }: Visitor,
): readonly NavDestination[] {
  // Both halves must hold. A guest whose device has cameraLookup still misses the paths
  // isProtectedPath closes, and a signed-in learner with an empty set still misses /ocr.
  return destinations.filter(
    ({ path, capability }) =>
      (signedIn || !isProtectedPath(path)) && (!capability || capabilities.has(capability)),
  );
}

/**
 * Sections are copied with their filtered list, so the shared table stays whole for the next
 * visitor. Empty ones are dropped after the map, since what counts is what is left for this
 * visitor.
 */
export const visibleSections = (visitor: Visitor): readonly NavSection[] =>
  sections
    .map((section) => ({
      ...section,
      destinations: visibleDestinations(section.destinations, visitor),
    }))
    .filter(({ destinations }) => destinations.length > 0);

export const accountDestinations = (visitor: Visitor): readonly NavDestination[] =>
  visibleDestinations(account, visitor);

/**
 * Compares whole paths, not prefixes: /play/versus is found, /play/versus/m1 gives null.
 * Visibility is not checked, so the result may be a place the present visitor cannot open.
 */
export const destinationForPath = (path: string): NavDestination | null =>
  [...sections.flatMap(({ destinations }) => destinations), ...account].find(
    (destination) => destination.path === path,
  ) ?? null;
