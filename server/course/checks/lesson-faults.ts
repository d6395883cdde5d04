import { LessonPhase } from '../../../src/features/learn/data/text-blocks';
import { itemsIn, type AnnotatedText } from '../../content/text-tables';
import { wordNamed } from '../../content/word-names';
import type { BlockText } from '../lesson-text';
import type { Lesson } from '../outline';
import { exerciseFaults } from './exercise-faults';
import type { Taught } from './taught';

/** The columns of a block and of its items. */
const forms: { readonly [type: string]: readonly [block: number, item: number] } = {
  paragraph: [2, 0],
  callout: [2, 0],
  example: [3, 0],
  vocabulary_list: [3, 0],
  dialogue: [2, 3],
  pattern_matrix: [1, 4],
  persona_drill: [1, 4],
  comic_bubble_fill: [0, 3],
  listening_pick: [4, 0],
  true_false: [0, 3],
  self_intro_builder: [1, 4],
  kana_chart: [1, 0],
  kana_drill: [2, 0],
  kana_stroke: [1, 0],
  speaking: [1, 0],
  kanji_card: [1, 0],
  reading_drill: [1, 0],
};

/** What would puzzle a learner, or is simply wrong. The lesson itself must be among what is taught. */
export function faultsOf(lesson: Lesson, taught: Taught): readonly string[] {
  const blocks = lesson.steps.flatMap((step) => step.blocks);
  for (const { type, items } of blocks) {
    if (type !== 'dialogue') continue;
    for (const [line = ''] of items) taught.meet(line.split(':')[0] ?? '');
  }
  const phases = lesson.steps.filter(({ phase }) => !LessonPhase.fromWire(phase));
  return [
    ...phases.map(({ phase }) => `no phase: ${phase}`),
    ...blocks.flatMap((block) => [
      ...formFaults(block),
      ...wordFaults(block, taught),
      ...exerciseFaults(block),
      ...piecesIn(block).flatMap((text) => taught.faultsInPiece(text)),
      ...sentencesIn(block).flatMap((text) => taught.faultsInSentence(text)),
    ]),
  ];
}

function formFaults({ type, columns, items }: BlockText): readonly string[] {
  const [ownCount, itemCount] = forms[type] ?? [-1, 0];
  const isPlainLine = (item: readonly string[]) =>
    type === 'comic_bubble_fill' && item.length === 1;
  const badItems = items.filter(
    (item) => itemCount > 0 && item.length !== itemCount && !isPlainLine(item),
  );
  const isBare = type === 'dialogue' && columns.length === 0;
  return [
    ...(columns.length === ownCount || isBare ? [] : [`${type} with ${columns.length} columns`]),
    ...(itemCount > 0 && items.length === 0 ? [`${type} without items`] : []),
    ...badItems.map((item) => `${type} with an item of ${item.length} columns: ${item[0]}`),
    ...([columns, ...items].flat().includes('') ? [`${type} with an empty column`] : []),
  ];
}

function wordFaults({ type, columns }: BlockText, taught: Taught): readonly string[] {
  if (!['vocabulary_list', 'speaking', 'reading_drill'].includes(type)) return [];
  const words = itemsIn(columns.at(-1)).map(wordNamed);
  const early = words.filter((word) => !taught.knowsWord(word));
  const pieces = words.map(({ kana }) => kana).flatMap((kana) => taught.faultsInPiece(kana));
  return [...early.map(({ writing }) => `a word not taught yet: ${writing}`), ...pieces];
}

/** Japanese within explanations, and choices to hear. */
function piecesIn({ type, columns, items }: BlockText): readonly AnnotatedText[] {
  if (type === 'paragraph' || type === 'callout') {
    const texts = [columns, ...items].flat();
    return texts.flatMap(
      (text) =>
        text.match(/[ぁ-ゖァ-ヶー\p{Script=Han}々][ぁ-ゖァ-ヶー\p{Script=Han}々[\]]*/gu) ?? [],
    );
  }
  return type === 'listening_pick' ? columns.slice(0, 1) : [];
}

function sentencesIn({ type, columns, items }: BlockText): readonly AnnotatedText[] {
  switch (type) {
    case 'example':
      return columns.slice(0, 1);
    case 'dialogue':
      return items.map(([line = '']) => line.replace(/^.+?: /, ''));
    case 'pattern_matrix':
      return items.map(([, text = '']) => text);
    case 'persona_drill':
      return items.map(([cue = '', right = '']) => cue.replace('…', right));
    case 'true_false':
      return items.map(([statement = '']) => statement.slice(2));
    case 'comic_bubble_fill':
      // Only the first answer is ever shown. The others are for those who know more than was taught.
      return items.map(([line = '']) => line.replace(/\{([^/}]+).*\}/, '$1'));
    case 'self_intro_builder':
      return items.filter(([key]) => key !== 'name').flatMap((item) => itemsIn(item[3]));
    default:
      return [];
  }
}
