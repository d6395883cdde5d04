/*
 * Measures one line of text in each web font and again in its fallback, so that swapping one for
 * the other hardly moves the layout: under 5% in width and at most 1px in height.
 */
import '../base.css';
import { expect, test } from 'vitest';

const text =
  'Continue where you left off: 12 lessons, 340 cards. Ulasan hari ini mengembalikan kata-kata yang hampir kamu lupakan.';

function sizeOf(font: string, weight: number): readonly [width: number, height: number] {
  const line = document.createElement('span');
  line.textContent = text;
  line.style.cssText = `position:absolute;white-space:nowrap;font:${weight} 16px/normal ${font}`;
  document.body.append(line);
  // Absolute and unwrapped, the span is as wide as its text, whatever the window's width.
  const { width, height } = line.getBoundingClientRect();
  line.remove();
  return [width, height];
}

test.each([
  ['Figtree', 400],
  ['Figtree', 700],
  ['Gabarito', 700],
])('text does not jump when %s %d arrives', async (family, weight) => {
  const loaded = await document.fonts.load(`${weight} 16px "${family} Variable"`, text);
  // Loading resolves with an empty list when no face matches, which would leave the comparison
  // without its web font.
  expect(loaded).not.toHaveLength(0);
  const [width, height] = sizeOf(`"${family} Variable"`, weight);
  const [before, heightBefore] = sizeOf(`"${family} fallback", monospace`, weight);
  expect(Math.abs(before / width - 1)).toBeLessThan(0.05);
  expect(Math.abs(heightBefore - height)).toBeLessThanOrEqual(1);
});
