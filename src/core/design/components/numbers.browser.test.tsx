/*
 * Checks the visible digits of both number components, found by `aria-hidden`, apart from the text
 * that is read aloud. The first test records what is shown as it changes, the second compares the
 * separators of two locales.
 */
import { expect, test } from 'vitest';
import { render } from 'vitest-browser-react';

import { LanguageScope } from '../../text/language';
import { CountUpNumber, RollingNumber } from './numbers';

test('a number runs from what it was to what it is', async () => {
  const shown: string[] = [];
  const look = () => {
    const digits = document.querySelector('[aria-hidden]')?.textContent;
    // The span is empty until the first number is drawn into it.
    if (digits) shown.push(digits);
  };
  const watch = new MutationObserver(look);
  // Watching starts before the render, so that the starting value is caught as well.
  watch.observe(document.body, { subtree: true, childList: true, characterData: true });
  const { rerender } = await render(<CountUpNumber start={1200} value={1300} />);
  await expect.poll(() => shown.at(-1)).toBe('1,300');
  expect(shown[0]).toBe('1,200');
  await rerender(<CountUpNumber value={1100} />);
  await expect.poll(() => shown.at(-1)).toBe('1,100');
  watch.disconnect();
});

test.each([
  ['en', '17,343 XP', '1,204'],
  ['id', '17.343 XP', '1.204'],
] as const)('thousands are set apart as %s writes them', async (locale, xp, due) => {
  const { container } = await render(
    <LanguageScope locale={locale}>
      <CountUpNumber value={17343} suffix=" XP" />
      <RollingNumber value={1204} semanticValue="" />
    </LanguageScope>,
  );
  // A rolling number has one span per character; `textContent` joins them again.
  const seen = Array.from(container.querySelectorAll('[aria-hidden]'), (one) => one.textContent);
  expect(seen).toEqual([xp, due]);
});
