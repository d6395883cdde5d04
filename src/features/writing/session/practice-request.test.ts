import { expect, test } from 'vitest';

import { practiceRequestOf } from './practice-request';

test.each([
  ['chars=あいあう&intent=new', ['あ', 'い', 'う'], 'learnNew'],
  ['chars=𠮷野𠮷&intent=review', ['𠮷', '野'], 'review'],
  ['chars=&intent=learnNew', [], 'custom'],
  ['', [], 'custom'],
])('"%s" asks for %j as %s', (query, chars, intent) => {
  expect(practiceRequestOf(new URLSearchParams(query))).toEqual({ chars, intent });
});
