/*
 * Checks the text styles from both sides: sizes and weights that a role does not allow throw with
 * a message naming the value, and allowed ones yield the role's line height and a size in rem.
 */
import { expect, test } from 'vitest';

import { japaneseStep, japaneseTextStyle, sansTextStyle } from './text-styles';

// Each style is wrapped in a function, so that it throws inside `expect` and not while the table
// is built.
test.each([
  ['too small', () => japaneseTextStyle('jp', { fontSize: 10 }), /^step 10: .*below 12\.0px/],
  [
    'a heavy teaching face',
    () => japaneseTextStyle('jpTeach', { fontSize: 16 }, { fontWeight: 700 }),
    /^fontWeight 700: .*weight 400 only/,
  ],
  [
    'a light teaching face',
    () => japaneseTextStyle('jpTeachRuby', { fontSize: 16 }, { fontWeight: 300 }),
    /^fontWeight 300/,
  ],
])('Japanese text refuses %s', (_, style, message) => {
  expect(style).toThrow(message);
});

// Sizes are divided by 16: 14 becomes 0.875rem. Step 9 comes out at 0.75rem, exactly the 12px
// minimum.
test.each([
  ['jp', japaneseStep(9), undefined, { fontSize: '0.75rem', lineHeight: 1.8 }],
  ['jpRuby', { fontSize: 14 }, 700, { fontSize: '0.875rem', lineHeight: 2.15, fontWeight: 700 }],
  ['jpTeach', { fontSize: 16 }, 400, { fontFamily: 'var(--teach)', lineHeight: 1.7 }],
] as const)('%s has the line height of its role', (role, step, fontWeight, expected) => {
  const options = fontWeight ? { fontWeight } : {};
  expect(japaneseTextStyle(role, step, options)).toMatchObject(expected);
});

test('what is not asked for is inherited', () => {
  // `toEqual` also fails on an extra property with a value, such as a line height.
  expect(sansTextStyle(14)).toEqual({ fontFamily: 'var(--sans)', fontSize: '0.875rem' });
});
