import type { UiLocale } from '../../src/core/models/account';
import { both, type Both } from '../../src/core/text/language';
import type { LessonBlock, LessonBlockOf } from '../../src/features/learn/data/lesson-block';
import type { Told } from '../shared/reply';
import { exerciseBlocks } from './exercise-blocks';
import type { BlockText, StepText } from './lesson-text';
import { kanjiKnownAt, type Lesson } from './outline';
import { Page } from './page';
import { scriptBlocks } from './script-blocks';
import { textBlocks } from './text-blocks';

type ToldBlock = Told<LessonBlock, 'type'>;

const writers = { ...textBlocks, ...exerciseBlocks, ...scriptBlocks };

/** The blocks of a lesson in the learner's language. Each step begins with a section marker. */
export function contentOfLesson(lesson: Lesson, locale: UiLocale): readonly ToldBlock[] {
  return lesson.steps.flatMap((step, index) => {
    const page = new Page(kanjiKnownAt(lesson, index), locale);
    return [sectionMarker(step, locale), ...step.blocks.map((block) => blockJson(block, page))];
  });
}

function sectionMarker(
  { phase, title, blocks }: StepText,
  locale: UiLocale,
): Told<LessonBlockOf<'SectionMarkerBlock'>, 'type'> {
  const intro = blocks.map((block) => intros[`${phase} ${kindOf(block)}`]).find(Boolean);
  return {
    type: 'section_marker',
    phase,
    title: title?.[locale],
    intro: intro?.[locale],
  };
}

/** Most lines of such a drill lack something; to the others the learner answers. */
const kindOf = ({ type, items }: BlockText): string =>
  type === 'persona_drill' && items.some(([line]) => line?.includes('…')) ? 'gap' : type;

/** Where a client's own words about such a section do not fit what it holds here. */
const intros: { readonly [section: string]: Both } = {
  'donyuu vocabulary_list': both(
    'Listen to each word and say it after the voice.',
    'Dengarkan tiap kata, lalu tirukan pengucapannya.',
  ),
  'hitsujun kana_stroke': both(
    'Take pen and paper. Write each letter a few times, and say it as you write.',
    'Ambil pena dan kertas. Tulis tiap huruf beberapa kali sambil mengucapkannya.',
  ),
  'renshuu_b gap': both(
    'Something is missing at “…”. Pick what belongs there.',
    'Ada yang hilang di tanda “…”. Pilih yang pas.',
  ),
  'ninshiki kana_drill': both(
    'Look at each letter, then pick or type its sound in Latin letters.',
    'Lihat tiap huruf, lalu pilih atau ketik bunyinya dengan huruf Latin.',
  ),
  'ninshiki kanji_card': both(
    'Meet the new kanji, then read words that use them.',
    'Kenali kanji barunya, lalu baca kata yang memakainya.',
  ),
  'ninshiki reading_drill': both(
    'Read each word by yourself first, then check it.',
    'Baca tiap kata sendiri dulu, baru periksa.',
  ),
  'hatsuon speaking': both(
    'Repeat each word a few times, until it comes easily.',
    'Ulangi tiap kata beberapa kali sampai lancar di lidah.',
  ),
};

function blockJson(block: BlockText, page: Page): ToldBlock {
  const write = writers[block.type];
  if (!write) throw new Error(`No lesson has a block of the type ${block.type}`);
  return { type: block.type, ...write(block, page) };
}
