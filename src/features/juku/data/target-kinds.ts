/*
 * Lists what a practice target can count and, for each kind, its label, the unit after the number,
 * the upper limit and whether it takes a level or can be chosen. The enumeration covers the wire
 * values, and the map adds what the screens need. 'unknown' has no entry in the map, so looking it
 * up gives undefined and callers must allow for that.
 */
import { enumeration } from '../../../core/records/enumeration';
import type { OneOf } from '../../../core/records/kinds';
import { both, type Both } from '../../../core/text/language';

/** What a practice-target assignment counts. */
export const AssignmentTargetKind = enumeration('AssignmentTargetKind', {
  srsWordsMastered: 'SRS_WORDS_MASTERED',
  srsKanaMastered: 'SRS_KANA_MASTERED',
  wordsCollected: 'WORDS_COLLECTED',
  conquestStars: 'CONQUEST_STARS',
  quizPass: 'QUIZ_PASS',
  readingPassages: 'READING_PASSAGES',
  translatePassages: 'TRANSLATE_PASSAGES',
  drawKanji: 'DRAW_KANJI',
  lessonsCompleted: 'LESSONS_COMPLETED',
  unknown: '',
});
export type AssignmentTargetKind = OneOf<typeof AssignmentTargetKind>;

interface TargetKindMeta {
  readonly label: Both;
  /** Follows the number. */
  readonly unit: (count: number) => Both;
  /**
   * The upper end of the range that starts at 1. For `quizPass` the number is a percentage, hence
   * 100.
   */
  readonly max: number;
  /** The task may count only what is of one JLPT level. */
  readonly hasLevel: boolean;
  /** A Sensei can choose it for a new task. */
  readonly isOffered: boolean;
}

/**
 * Makes a unit whose English follows the number: with 'star' and 'stars', 1 gives 'star' while 0
 * and 3 give 'stars'. The Indonesian stays the same for every count. Kinds whose English does not
 * change either, such as kana and kanji, pass a plain function instead.
 */
const counted = (one: string, many: string, id: string) => (count: number) =>
  both(count === 1 ? one : many, id);

/**
 * The options can be left out whole or in part: `{ hasLevel: false }` alone still leaves the kind
 * on offer. A kind that is not offered stays in the map, so that its label and unit can still be
 * looked up.
 */
const kind = (
  label: Both,
  unit: TargetKindMeta['unit'],
  max: number,
  { hasLevel = true, isOffered = true } = {},
): TargetKindMeta => ({ label, unit, max, hasLevel, isOffered });

/** What a task can ask for, in the order in which it is offered. The least is always 1. */
export const targetKinds: ReadonlyMap<AssignmentTargetKind, TargetKindMeta> = new Map([
  [
    'srsWordsMastered',
    kind(
      both('Master SRS words', 'Kuasai kata (SRS)'),
      counted('word mastered', 'words mastered', 'kata dikuasai'),
      500,
    ),
  ],
  [
    'srsKanaMastered',
    kind(both('Master kana', 'Kuasai kana'), () => both('kana mastered', 'kana dikuasai'), 200, {
      hasLevel: false,
    }),
  ],
  [
    'wordsCollected',
    kind(
      both('Collect words', 'Koleksi kata'),
      counted('word collected', 'words collected', 'kata dikoleksi'),
      1000,
    ),
  ],
  [
    'conquestStars',
    kind(
      both('Earn Conquest stars', 'Raih bintang Conquest'),
      counted('star', 'stars', 'bintang'),
      3,
      {
        hasLevel: false,
        isOffered: false,
      },
    ),
  ],
  [
    'quizPass',
    kind(both('Pass a quiz', 'Lulus kuis'), () => both('% best score', '% skor terbaik'), 100),
  ],
  [
    'readingPassages',
    kind(
      both('Read passages', 'Baca teks'),
      counted('passage read', 'passages read', 'bacaan selesai'),
      200,
    ),
  ],
  [
    'translatePassages',
    kind(
      both('Translate passages', 'Terjemahkan teks'),
      counted('passage translated', 'passages translated', 'terjemahan selesai'),
      200,
    ),
  ],
  [
    'drawKanji',
    kind(both('Draw kanji', 'Tulis kanji'), () => both('kanji drawn', 'kanji ditulis'), 300),
  ],
  [
    'lessonsCompleted',
    kind(
      both('Complete lessons', 'Selesaikan pelajaran'),
      counted('lesson completed', 'lessons completed', 'pelajaran selesai'),
      100,
    ),
  ],
]);
