import { expect, test } from 'vitest';

import { dropWord } from './sentence-order';

test.each([
  ['a new word before the others', 7, null, 0, [7, 0, 1, 2]],
  ['a new word behind the others', 7, null, 3, [0, 1, 2, 7]],
  ['the first word to its own place', 0, 0, 0, [0, 1, 2]],
  ['the first word right behind itself', 0, 0, 1, [0, 1, 2]],
  ['the first word to the second place', 0, 0, 2, [1, 0, 2]],
  ['the first word to the end', 0, 0, 3, [1, 2, 0]],
  ['the last word to the front', 2, 2, 0, [2, 0, 1]],
])('dropping %s', (_, wordIndex, from, slot, order) => {
  expect(dropWord([0, 1, 2], { wordIndex, from }, slot)).toEqual(order);
});
