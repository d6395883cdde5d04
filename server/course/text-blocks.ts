import type {
  LessonBlock,
  LessonBlockName,
  LessonBlockOf,
} from '../../src/features/learn/data/lesson-block';
import { itemsIn } from '../content/text-tables';
import { wordNamed } from '../content/word-names';
import type { Told } from '../shared/reply';
import type { BlockText } from './lesson-text';
import type { Page } from './page';

/** The device makes records of texts, and a chart of kana. */
export type ToldBlock<Name extends LessonBlockName> = Told<LessonBlockOf<Name>, 'text' | 'chars'>;

/** What stands in a list of the block. */
export type ToldItem<
  Name extends LessonBlockName,
  List extends keyof LessonBlockOf<Name>,
> = LessonBlockOf<Name>[List] extends readonly (infer Item)[] ? Told<Item> : never;

export type BlockWriter = (block: BlockText, page: Page) => Told<LessonBlock>;

/** What is read, by the name of the block. */
export const textBlocks: { readonly [type: string]: BlockWriter } = {
  paragraph: ({ columns, items }, page): ToldBlock<'ParagraphBlock'> => {
    const rows = items.map((cells) => `| ${cells.map((cell) => cellOf(cell, page)).join(' | ')} |`);
    const [head, ...others] = rows;
    const table = head ? ['', head, head.replace(/[^|]+/g, ' - '), ...others] : [];
    return { text: [page.plain(page.text(columns, 0)), ...table].join('\n') };
  },
  callout: ({ variant, columns }, page): ToldBlock<'CalloutBlock'> => ({
    variant,
    text: page.plain(page.text(columns, 0)),
  }),
  example: ({ columns: [japanese = '', ...meaning] }, page): ToldBlock<'ExampleBlock'> => ({
    ...page.japanese(japanese),
    translation: page.text(meaning, 0),
  }),
  vocabulary_list: ({ columns }, page): ToldBlock<'VocabularyListBlock'> => {
    const words = itemsIn(columns[2]).map(wordNamed);
    const items = words.map((word): ToldItem<'VocabularyListBlock', 'items'> => ({
      ...page.word(word),
      translation: page.meaning(word),
      wordId: word.id,
    }));
    return { title: page.text(columns, 0), items };
  },
  dialogue: ({ columns, items }, page): ToldBlock<'DialogueBlock'> => ({
    sceneNote: page.text(columns, 0),
    lines: items.map(([line = '', ...meaning]): ToldItem<'DialogueBlock', 'lines'> => {
      const [, speakerId = '', japanese = ''] = /^(.+?): (.+)$/.exec(line) ?? [];
      return { speakerId, ...page.japanese(japanese), translation: page.text(meaning, 0) };
    }),
  }),
};

/** A cell may be in both languages: get up / bangun. */
export function cellOf(cell: string, page: Page): string {
  const both = cell.split(' / ');
  return page.plain(both.length === 2 ? page.text(both, 0) : cell);
}
