import { listed } from '../content/text-tables';
import { wordNamed } from '../content/word-names';
import type { Json } from '../shared/reply';
import type { BlockText } from './lesson-text';
import type { Page } from './page';

export type BlockWriter = (block: BlockText, page: Page) => Json;

/** What is read, by the name of the block. */
export const textBlocks: { readonly [type: string]: BlockWriter } = {
  paragraph: ({ columns, items }, page) => {
    const rows = items.map((cells) => `| ${cells.map((cell) => cellOf(cell, page)).join(' | ')} |`);
    const [head, ...others] = rows;
    const table = head ? ['', head, head.replace(/[^|]+/g, ' - '), ...others] : [];
    return { text: [page.plain(page.text(columns, 0)), ...table].join('\n') };
  },
  callout: ({ variant, columns }, page) => ({ variant, text: page.plain(page.text(columns, 0)) }),
  example: ({ columns: [japanese = '', ...meaning] }, page) => ({
    ...page.japanese(japanese),
    translation: page.text(meaning, 0),
  }),
  vocabulary_list: ({ columns }, page) => {
    const words = listed(columns[2]).map(wordNamed);
    const items = words.map((word) => ({ ...page.word(word), translation: page.meaning(word) }));
    return { title: page.text(columns, 0), items };
  },
  dialogue: ({ columns, items }, page) => ({
    sceneNote: page.text(columns, 0),
    lines: items.map(([line = '', ...meaning]) => {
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
