/*
 * Pins down how typed codes and pasted links are read: a link without a code gives null, yet a
 * bare "join" is itself a code.
 */
import { expect, test } from 'vitest';

import { parseClassCodeInput } from './class-code';

test.each([
  ['  kiku-482 ', 'KIKU-482'],
  ['kiku 482', null],
  ['https://velunkora.test/id/juku/join/abc12', 'ABC12'],
  ['/juku/join/abc12?from=chat', 'ABC12'],
  ['https://velunkora.test/juku/join', null],
  ['join', 'JOIN'],
  ['https://velunkora.test/join/100%', '100%'],
  ['a/b', null],
  ['', null],
  ['  ', null],
])('%j gives the code %s', (input, code) => {
  expect(parseClassCodeInput(input)).toBe(code);
});
