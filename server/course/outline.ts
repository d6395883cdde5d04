import type { Both } from '../../src/core/text/language';
import { grammarPoints, type GrammarPoint } from '../content/grammar';
import { columnsOf, itemsIn, linesOf, partsOf } from '../content/text-tables';
import { wordNamed } from '../content/word-names';
import type { Word } from '../content/words';
import { bothOf, isItem, readLessonText, type LessonText } from './lesson-text';

export interface Track {
  readonly code: string;
  readonly kind: string;
  readonly title: Both;
  readonly units: readonly Unit[];
}

export interface Unit {
  readonly code: string;
  readonly slug: string;
  readonly title: Both;
  readonly lessons: readonly Lesson[];
  /** Of no lesson. They follow as cards when the unit is done. */
  readonly words: readonly Word[];
}

export interface Lesson extends LessonText {
  /** As in N1.2: its unit and its place there. */
  readonly code: string;
  readonly id: string;
  readonly slug: string;
  readonly grammar: readonly GrammarPoint[];
  /** What the learner has met by the end of it. Null before the first one: all is in kana. */
  readonly kanji: ReadonlySet<string> | null;
}

const file = (name: string) => new URL(`texts/${name}.txt`, import.meta.url);

/** The whole course, in the order in which it is learned. The form stands at the head of the file. */
export const tracks: readonly Track[] = partsOf(linesOf(file('index')), (line) =>
  line.startsWith('track '),
).map(trackOf);

/** Each lesson, with where it stands. */
export interface Place {
  readonly track: Track;
  readonly unit: Unit;
  readonly lesson: Lesson;
}
export const places: readonly Place[] = tracks.flatMap((track) =>
  track.units.flatMap((unit) => unit.lessons.map((lesson) => ({ track, unit, lesson }))),
);

function trackOf([head, ...lines]: readonly [string, ...string[]]): Track {
  const [kind = '', code = '', ...title] = columnsOf(head.slice('track '.length));
  const kanji = new Set<string>();
  const units = partsOf(lines, (line) => !isItem(line)).map((part) => unitOf(part, kanji));
  return { kind, code, title: bothOf(title), units };
}

/** Adds to the kanji those that its lessons teach. */
function unitOf([head, ...lines]: readonly [string, ...string[]], kanji: Set<string>): Unit {
  const [code = '', en = '', id = '', slug = ''] = columnsOf(head);
  const rows = lines.map(columnsOf);
  const words = rows
    .filter(([first]) => first === 'cards')
    .flatMap(([, names]) => itemsIn(names, '、'));
  return {
    code,
    slug,
    title: { en, id },
    lessons: rows.filter(([first]) => first !== 'cards').map((row) => lessonOf(code, row, kanji)),
    words: words.map(wordNamed),
  };
}

function lessonOf(unit: string, row: readonly string[], kanji: Set<string>): Lesson {
  const [code = '', , , slug = '', points] = row;
  const text = readLessonText(file(`${unit}/${slug}`));
  for (const one of kanjiIn(text.steps)) kanji.add(one);
  const known = kanji.size > 0 ? new Set(kanji) : null;
  const grammar = itemsIn(points, '、').map(pointNamed);
  return { ...text, code, id: `lesson-${slug}`, slug, grammar, kanji: known };
}

/** Before the step with its card, a kanji is as new as those of later lessons. */
export function kanjiKnownAt({ kanji, steps }: Lesson, step: number): Lesson['kanji'] {
  const later = new Set(kanjiIn(steps.slice(step + 1)));
  return kanji && new Set([...kanji].filter((one) => !later.has(one)));
}

function kanjiIn(steps: LessonText['steps']): readonly string[] {
  const cards = steps.flatMap(({ blocks }) => blocks.filter(({ type }) => type === 'kanji_card'));
  return cards.flatMap(({ columns }) => Array.from(columns[0] ?? ''));
}

function pointNamed(title: string): GrammarPoint {
  const point = grammarPoints.find((one) => one.title === title);
  if (!point) throw new Error(`No grammar point is named ${title}`);
  return point;
}
