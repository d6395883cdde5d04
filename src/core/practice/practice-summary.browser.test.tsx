/*
 * Renders the summary panel in a real browser and checks what a learner can see and press. The
 * first tests look at wording: score, band, counts, and what guests are not shown. The last two
 * depend on true layout, namely the size of the window and how far a box has scrolled, so the base
 * styles are loaded as well.
 */
import '../design/base.css';
import { expect, test, vi } from 'vitest';
import { render } from 'vitest-browser-react';
import { page } from 'vitest/browser';

import { PracticeSummaryPanel, type PracticeSummaryProps } from './practice-summary-panel';

/**
 * Both mocks are shared by the tests through `show`. Each is expected to be called exactly once,
 * so another test that presses the same button would add to that count.
 */
const retry = vi.fn();
const signIn = vi.fn();
const show = (props: Partial<PracticeSummaryProps>) =>
  render(
    <PracticeSummaryPanel
      fraction={0.8}
      guest={false}
      onRetry={retry}
      onSignIn={signIn}
      {...props}
    />,
  );

// The seal goes by the rounded percent: 0.795 becomes 80 and is cleared, 0.79 stays at 79 and is
// not. A fraction above 1 is held at 100, and `0 / 0`, which is NaN, reads as 0.
test.each([
  [0.8, 'Score 80 percent', 'Most answers correct', true],
  [0.795, 'Score 80 percent', 'Most answers correct', true],
  [0.79, 'Score 79 percent', 'Most answers correct', false],
  [0.99, 'Score 99 percent', 'Almost all correct', true],
  [1.2, 'Score 100 percent', 'All correct', true],
  [0 / 0, 'Score 0 percent', 'Fewer than half correct', false],
])('a score of %d', async (fraction, score, band, isCleared) => {
  await show({ fraction });
  await expect.element(page.getByText(score)).toBeInTheDocument();
  await expect.element(page.getByRole('heading', { name: band })).toBeVisible();
  const seal = page.getByRole('img', { name: 'Cleared' });
  if (isCleared) await expect.element(seal).toBeVisible();
  // Without a stamp the sheet shows at once that it ends here.
  else await expect.element(page.getByText('結')).toBeVisible();
});

// 299 of 300 is 99.67 percent and rounds to 100, so the heading cannot be chosen by the rounded
// figure.
test('who has missed one of very many has not got all of them', async () => {
  await show({ fraction: 299 / 300, correctCount: 299, totalCount: 300 });
  await expect.element(page.getByText('Score 100 percent')).toBeInTheDocument();
  await expect.element(page.getByRole('heading', { name: 'Almost all correct' })).toBeVisible();
});

test('learners see what they have earned, and how many were right', async () => {
  await show({
    correctCount: 8,
    totalCount: 10,
    unit: 'word',
    xp: 45,
    streakDays: 12,
    elapsed: 61_000,
  });
  await expect.element(page.getByText('8 of 10 words correct')).toBeInTheDocument();
  await expect.element(page.getByText('XP earned')).toBeVisible();
  await expect.element(page.getByText('1 min 1 sec')).toBeVisible();
  await page.getByRole('button', { name: 'Try again' }).click();
  expect(retry).toHaveBeenCalledOnce();
});

test('guests are told that nothing was kept, and see no XP', async () => {
  // XP and streak are passed on purpose, to show that `guest` holds them back. An elapsed time of
  // 0 counts as none, which leaves the strip of figures nothing to show.
  await show({ guest: true, xp: 45, streakDays: 12, elapsed: 0 });
  await page.getByRole('button', { name: 'Sign in to save' }).click();
  expect(signIn).toHaveBeenCalledOnce();
  await expect.element(page.getByText('XP earned')).not.toBeInTheDocument();
  await expect.element(page.getByText('Streak', { exact: true })).not.toBeInTheDocument();
});

test('on its side a phone shows what comes next beside the score', async () => {
  await page.viewport(568, 320);
  await render(
    <div style={{ height: '100dvh', overflow: 'auto' }}>
      <PracticeSummaryPanel fraction={0.5} xp={5} guest={false} onRetry={retry} onHome={vi.fn()}>
        <p style={{ height: 900 }}>What went wrong.</p>
      </PracticeSummaryPanel>
    </div>,
  );
  // A ratio of 1 asks for the whole button in view. The tall paragraph would push the buttons out
  // of sight if they came after it.
  for (const name of ['Try again', 'Home'])
    await expect.element(page.getByRole('button', { name })).toBeInViewport({ ratio: 1 });
  // The size of the window outlasts the test, so it is set back for the next one.
  await page.viewport(400, 860);
});

test.each([
  ['below a text comes into sight', true],
  ['on a page of its own leaves it at its top', false],
])('a score %s', async (_, isBelow) => {
  const box = { height: 300, overflow: 'auto' };
  const { container } = await render(
    <div style={box}>
      <p style={{ height: 200 }}>What comes before.</p>
      <PracticeSummaryPanel fraction={0.5} guest={false} isBelow={isBelow} />
    </div>,
  );
  // The first child is the box that scrolls, not the page.
  const place = () => container.firstElementChild?.scrollTop;
  // Scrolling may come some time after rendering, so the position is polled. The other case has to
  // wait before it looks, because 0 is also where the box begins.
  if (isBelow) return expect.poll(place).toBeGreaterThan(100);
  await new Promise((resolve) => setTimeout(resolve, 700)); // longer than a page needs to come in
  expect(place()).toBe(0);
});
