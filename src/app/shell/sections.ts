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
import type { NavCapability, NavCategoryId } from '../../core/models/foundation';
import { both, type Both } from '../../core/text/language';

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
