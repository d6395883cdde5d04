import type { UiLocale } from '../../src/core/models/account';
import type { Json } from '../reply';
import { exerciseBlocks } from './exercise-blocks';
import type { BlockText } from './lesson-text';
import type { Lesson } from './outline';
import { Page } from './page';
import { scriptBlocks } from './script-blocks';
import { textBlocks } from './text-blocks';

const writers = { ...textBlocks, ...exerciseBlocks, ...scriptBlocks };

/** The blocks of a lesson in the learner's language. Each step begins with a section marker. */
export function contentOfLesson({ steps, kanji }: Lesson, locale: UiLocale): readonly Json[] {
  const page = new Page(kanji, locale);
  return steps.flatMap(({ phase, title, blocks }) => [
    { type: 'section_marker', phase, ...(title ? { title: title[locale] } : {}) },
    ...blocks.map((block) => blockJson(block, page)),
  ]);
}

function blockJson(block: BlockText, page: Page): Json {
  const write = writers[block.type];
  if (!write) throw new Error(`No lesson has a block of the type ${block.type}`);
  return { type: block.type, ...write(block, page) };
}
