import { expect, test } from 'vitest';

import { parseRichText, richInlineSpans } from './rich-text';

const paragraph = (text: string) => ({ is: 'RichParagraph', text });
const items = (ordered: boolean, ...texts: string[]) => ({ is: 'RichList', ordered, items: texts });

test.each([
  ['a\r\nb\n\n  \nc', [paragraph('a\nb'), paragraph('c')]],
  ['3) x\n7. y\n- z', [items(true, 'x', 'y'), items(false, 'z')]],
  ['- a\n* b\n+ c\nd', [items(false, 'a', 'b', 'c'), paragraph('d')]],
  ['| a | b |\n|:--|--:|\n| - 1 |', [{ is: 'RichTable', header: ['a', 'b'], rows: [['- 1']] }]],
  ['|--|\n|--|', []],
  ['\n \n', []],
])('%j', (text, expected) => {
  expect(parseRichText(text)).toEqual(expected);
});

test.each([
  ['a **b** c', 'a |bold:b| c'],
  ['***x***', 'bold:*x|*'],
  ['2 * 3 * 4', '2 |italic: 3 | 4'],
  ['~~a~~ `b*c*d`', 'strike:a| |code:b*c*d'],
  ['**open `too', '**open `too'],
])('%s', (text, expected) => {
  const spans = richInlineSpans(text).map((span) =>
    span.style === 'plain' ? span.text : `${span.style}:${span.text}`,
  );
  expect(spans.join('|')).toBe(expected);
});
