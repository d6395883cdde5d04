import type { UiLocale } from '../../src/core/models/account';
import { both, type Both } from '../../src/core/text/language';
import type { Json } from '../reply';
import { exerciseBlocks } from './exercise-blocks';
import type { BlockText, StepText } from './lesson-text';
import type { Lesson } from './outline';
import { Page } from './page';
import { scriptBlocks } from './script-blocks';
import { textBlocks } from './text-blocks';

const writers = { ...textBlocks, ...exerciseBlocks, ...scriptBlocks };

/** The blocks of a lesson in the learner's language. Each step begins with a section marker. */
export function contentOfLesson({ steps, kanji }: Lesson, locale: UiLocale): readonly Json[] {
  const page = new Page(kanji, locale);
  return steps.flatMap((step) => [
    sectionMarker(step, locale),
    ...step.blocks.map((block) => blockJson(block, page)),
  ]);
}

function sectionMarker({ phase, title, blocks }: StepText, locale: UiLocale): Json {
  const intro = blocks.map(({ type }) => intros[`${phase} ${type}`]).find(Boolean);
  return {
    type: 'section_marker',
    phase,
    ...(title && { title: title[locale] }),
    ...(intro && { intro: intro[locale] }),
  };
}

/** Where a client's own words about such a section would speak of kana, or of a microphone. */
const intros: { readonly [section: string]: Both } = {
  'donyuu vocabulary_list': both(
    'Listen to each word and say it after the voice.',
    'Dengarkan tiap kata, lalu tirukan pengucapannya.',
  ),
  'ninshiki kanji_card': both(
    'Meet the new kanji, then read words that use them.',
    'Kenali kanji barunya, lalu baca kata yang memakainya.',
  ),
  'hatsuon speaking': both(
    'Tap a word, listen, and say it the same way.',
    'Ketuk satu kata, dengarkan, lalu tirukan.',
  ),
};

function blockJson(block: BlockText, page: Page): Json {
  const write = writers[block.type];
  if (!write) throw new Error(`No lesson has a block of the type ${block.type}`);
  return { type: block.type, ...write(block, page) };
}
