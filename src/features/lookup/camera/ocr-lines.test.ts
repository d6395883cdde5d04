import { expect, test } from 'vitest';

import type { RecognizedBlock } from '../../../core/platform/text-recognition';
import {
  containsJapanese,
  lineNear,
  OcrSelection,
  orderRecognizedLines,
  selectedText,
} from './ocr-lines';

const box = (left: number, top: number, right: number, bottom: number) => ({
  left,
  top,
  right,
  bottom,
});
const block = (vertical: boolean, ...lines: [text: string, ...at: Parameters<typeof box>][]) => ({
  vertical,
  box: box(
    Math.min(...lines.map(([, left]) => left)),
    Math.min(...lines.map(([, , top]) => top)),
    Math.max(...lines.map(([, , , right]) => right)),
    Math.max(...lines.map(([, , , , bottom]) => bottom)),
  ),
  lines: lines.map(([text, ...at]) => ({ text, box: box(...at) })),
});
const read = (...blocks: RecognizedBlock[]) =>
  orderRecognizedLines({ blocks, imageBounds: box(0, 0, 1000, 1000) });
const texts = (...blocks: RecognizedBlock[]) =>
  read(...blocks)
    .map(({ text }) => text)
    .join('');

test('columns are read from the right, lines from above, and a block as it is written itself', () => {
  const [right, left] = [
    block(true, ['一', 880, 0, 900, 500]),
    block(true, ['二', 480, 0, 500, 500]),
  ];
  expect(texts(left, right)).toBe('一二');
  const title = block(
    false,
    ['ろ', 100, 40, 300, 60],
    ['は', 400, 40, 450, 60],
    ['い', 100, 0, 300, 20],
  );
  expect(texts(title)).toBe('いろは');
  const columns = ['四', '三', '二', '一'].map(
    (text, place) =>
      [text, place * 100, 300, place * 100 + 20, 900] as [string, ...Parameters<typeof box>],
  );
  expect(texts(title, block(true, ...columns))).toBe('いろは一二三四');
});

test('as many columns as lines make a page of lines', () => {
  const column = block(true, ['縦', 900, 100, 920, 900]);
  expect(texts(column, block(false, ['横', 0, 0, 300, 20]))).toBe('横縦');
});

test.each([
  ['ーー・', false],
  ['々', false],
  ['ｱ', true],
  ['Hello 猫', true],
  ['𠮷', false],
  ['', false],
])('whether "%s" is Japanese', (text, expected) => expect(containsJapanese(text)).toBe(expected));

test('a run of lines is one text, whichever end was held', () => {
  const lines = read(block(false, ['一', 0, 0, 9, 9], ['二 ', 0, 20, 9, 29], ['三', 0, 40, 9, 49]));
  const selection = new OcrSelection({ anchor: 2, extent: 1 });
  expect([selectedText(lines, selection), selection.count, String(selection)]).toEqual([
    '二 三',
    2,
    'OcrSelection(1..2)',
  ]);
  const half = new OcrSelection({ anchor: 1 });
  expect([selectedText(lines, half), half.count, String(half)]).toEqual([
    '',
    0,
    'OcrSelection.none',
  ]);
});

test('a press takes the nearest line, if one is near', () => {
  const lines = read(block(false, ['一', 0, 0, 100, 10], ['二', 0, 20, 100, 30]));
  const at = (x: number, y: number) => lineNear(lines, { x, y }, 24)?.text;
  expect([at(50, 12), at(50, 18), at(120, 25), at(50, 80)]).toEqual(['一', '二', '二', undefined]);
});
