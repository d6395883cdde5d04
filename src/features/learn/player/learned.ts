import { mostOnScroll, type ScrollWord } from '../../../core/design/components/word-scroll';
import { kanaPoolFor } from '../../../core/text/kana-table';
import type { LessonBlock } from '../data/lesson-block';
import type { LessonDetail } from '../data/lesson-detail';

/** What a lesson has taught: its words, or the characters where it has none. */
export function learnedIn({ steps }: LessonDetail): readonly ScrollWord[] {
  const blocks = steps.flatMap((step) => step.blocks.map(({ block }) => block));
  const words = blocks.flatMap(wordsIn);
  const learned = words.length > 0 ? words : blocks.flatMap(charactersIn);
  return [...new Map(learned.map((one) => [one.text, one])).values()].slice(0, mostOnScroll);
}

const wordsIn = (block: LessonBlock): readonly ScrollWord[] =>
  block.is === 'VocabularyListBlock'
    ? block.items.map(({ japanese, reading }) => ({ text: japanese, reading }))
    : [];

function charactersIn(block: LessonBlock): readonly ScrollWord[] {
  const characters =
    block.is === 'KanjiCardBlock'
      ? block.cards.map(({ char }) => char)
      : block.is === 'KanaChartBlock'
        ? kanaPoolFor(block.chart).map(({ kana }) => kana)
        : [];
  return characters.map((text) => ({ text, reading: null }));
}
