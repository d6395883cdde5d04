import {
  articleIcon,
  boltIcon,
  drawIcon,
  exploreIcon,
  languageJapaneseKanaIcon,
  micIcon,
  quizIcon,
  translateIcon,
} from '../../../core/design/icons/catalogue';
import type { IconSource } from '../../../core/design/icons/icon';
import type { JlptLevel } from '../../../core/models/jlpt-level';
import { to } from '../../../core/places';
import { formatCount } from '../../../core/text/format';
import { both, type Both } from '../../../core/text/language';
import type { PracticeHub, PracticeHubPassages } from './practice-hub';

export interface PracticeTool {
  readonly route: string;
  /** Stands for it in its corner. */
  readonly glyph: string;
  readonly icon: IconSource;
  readonly title: Both;
  readonly description: Both;
  readonly count?: ToolCount | undefined;
}

export interface ToolCount {
  readonly text: Both;
  /** The same in words. */
  readonly label: Both;
  readonly kind: PracticeToolKind;
}

/** What there is to practise with, or work that waits. */
type PracticeToolKind = 'stock' | 'due';

/** Those with work that waits come first. Only beginners learn kana. */
export function practiceTools(
  hub: PracticeHub,
  level: JlptLevel,
  isBeginner: boolean,
): readonly PracticeTool[] {
  const tools = [...toolsForAll(hub, level), ...(isBeginner ? [kana] : [])];
  const isDue = ({ count }: PracticeTool) => count?.kind === 'due';
  return [...tools.filter(isDue), ...tools.filter((tool) => !isDue(tool))];
}

const kana: PracticeTool = {
  route: to('/kana'),
  glyph: '仮',
  icon: languageJapaneseKanaIcon,
  title: both('Kana', 'Kana'),
  description: both('Learn to read hiragana and katakana', 'Hafalkan hiragana dan katakana'),
};

const toolsForAll = (hub: PracticeHub, level: JlptLevel): readonly PracticeTool[] => [
  {
    route: to('/quiz'),
    glyph: '問',
    icon: quizIcon,
    title: both('Quiz', 'Kuis'),
    description: both('JLPT-style questions', 'Soal latihan bergaya JLPT'),
    count: questionsOf(hub, level),
  },
  {
    route: to('/reading'),
    glyph: '読',
    icon: articleIcon,
    title: both('Reading', 'Membaca'),
    description: both('Graded passages from N5 to N1', 'Bacaan bertingkat dari N5 sampai N1'),
    count: passagesOf(hub.reading, level),
  },
  {
    route: to('/translate'),
    glyph: '訳',
    icon: translateIcon,
    title: both('Translate', 'Terjemahan'),
    description: both(
      'Put short passages into Japanese',
      'Terjemahkan teks pendek ke bahasa Jepang',
    ),
    count: passagesOf(hub.translate, level),
  },
  {
    route: to('/word-practice'),
    glyph: '語',
    icon: boltIcon,
    title: both('Words', 'Kosakata'),
    description: both('Vocabulary drills in four modes', 'Uji kosakata dalam empat mode'),
  },
  {
    route: to('/discovery'),
    glyph: '探',
    icon: exploreIcon,
    title: both('Discover', 'Eksplorasi'),
    description: both(
      "Guess a new word's meaning to collect it",
      'Tebak arti kata baru untuk mengoleksinya',
    ),
  },
  {
    route: to('/draw'),
    glyph: '書',
    icon: drawIcon,
    title: both('Write', 'Menulis'),
    description: both('Stroke order for kana and kanji', 'Urutan goresan kana dan kanji'),
    count: workOf(hub.draw),
  },
  {
    route: to('/speak'),
    glyph: '話',
    icon: micIcon,
    title: both('Speak', 'Bicara'),
    description: both(
      'Record yourself and get a pronunciation score',
      'Rekam ucapanmu, lihat skor pelafalannya',
    ),
    count: workOf(hub.speaking),
  },
];

const counted = (count: number): Both => both(formatCount(count, 'en'), formatCount(count, 'id'));

function questionsOf({ quiz }: PracticeHub, level: JlptLevel): ToolCount | undefined {
  if (!quiz) return undefined;
  const count = quiz.levels.find((one) => one.level === level)?.available ?? 0;
  const text = counted(count);
  const label = both(`${text.en} questions ready`, `${text.id} soal siap`);
  return { text, label, kind: 'stock' };
}

function passagesOf(of: PracticeHubPassages | null, level: JlptLevel): ToolCount | undefined {
  if (!of) return undefined;
  const count = of.passages.filter((one) => one.level === level).length;
  const label = both(`${count} of ${count} open`, `${count} dari ${count} terbuka`);
  const text = `${count}/${count}`;
  return { text: both(text, text), label, kind: 'stock' };
}

function workOf(of: { readonly dueCount: number } | null): ToolCount | undefined {
  const count = of?.dueCount ?? 0;
  if (count <= 0) return undefined;
  const text = counted(count);
  return { text, label: both(`${text.en} due`, `${text.id} jatuh tempo`), kind: 'due' };
}
