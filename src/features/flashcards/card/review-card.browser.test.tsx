import '../../../core/design/base.css';
import { useState } from 'react';
import { expect, test } from 'vitest';
import { render } from 'vitest-browser-react';
import { page, userEvent } from 'vitest/browser';

import { QuestionScope } from '../../../core/design/components/furigana';
import { FuriganaScope } from '../../../core/design/components/furigana-scope';
import { PracticeSquares } from '../../../core/design/components/practice-squares';
import { ReadAloud } from '../../../core/practice/read-aloud';
import { ReviewCard } from './review-card';

async function show(height = 100) {
  const told: string[] = [];
  function Card() {
    const [isRevealed, reveal] = useState(false);
    return (
      <div style={{ position: 'relative', width: 300, height: 400 }}>
        <ReviewCard
          front={
            <>
              <FuriganaScope preference="hover">
                <QuestionScope isAnswered={false}>
                  <PracticeSquares text="食べる" reading="たべる" size={36} />
                </QuestionScope>
              </FuriganaScope>
              <button type="button">を</button>
              <button type="button" onClick={() => reveal(true)}>
                Show answer
              </button>
            </>
          }
          back={
            <div style={{ height }}>
              <ReadAloud isNow={isRevealed}>the answer</ReadAloud>
            </div>
          }
          isRevealed={isRevealed}
          onReveal={() => reveal(true)}
          onLongPress={() => told.push('held')}
          onSwipe={(grade) => told.push(grade)}
        />
      </div>
    );
  }
  await render(<Card />);
  return told;
}

const side = (place: 'first' | 'last') => {
  const found = document.querySelector(`[data-revealed] > :${place}-child`);
  return page.elementLocator(found ?? expect.fail());
};
const front = () => side('first');
const back = () => side('last');

test.each(['Tap to see the answer', 'Show answer'])(
  'who turns the card by "%s" is led to the answer',
  async (name) => {
    await show();
    page.getByRole('button', { name, exact: true }).element().focus();
    await userEvent.keyboard('{Enter}');
    await expect.element(page.getByText('the answer')).toHaveFocus();
  },
);

test('holding the card is no tap, and holding what lies on it is left to that', async () => {
  const told = await show();
  await page.getByRole('button', { name: 'を' }).click({ delay: 700 });
  expect(told).toEqual([]);
  await front().click({ delay: 700, position: { x: 20, y: 20 } });
  expect(told).toEqual(['held']);
  await expect.element(back()).toHaveAttribute('inert');
});

test('the first touch of a word shows how it is read, the second turns the card', async () => {
  await show();
  const word = page.getByText('食', { exact: true }).element();
  const touch = () =>
    word.dispatchEvent(new PointerEvent('click', { pointerType: 'touch', bubbles: true }));
  touch();
  await expect.element(back()).toHaveAttribute('inert');
  touch();
  await expect.element(back()).not.toHaveAttribute('inert');
});

test('a second finger on the card grades nothing', async () => {
  const told = await show();
  await front().click({ position: { x: 20, y: 20 } });
  await expect.element(back()).not.toHaveAttribute('inert');
  const touch = (type: string, pointerId: number, clientX: number) =>
    back()
      .element()
      .dispatchEvent(
        new PointerEvent(type, { pointerId, isPrimary: pointerId === 1, clientX, bubbles: true }),
      );
  touch('pointerdown', 1, 100);
  touch('pointermove', 1, 130);
  touch('pointerdown', 2, 250);
  touch('pointermove', 2, 260);
  touch('pointerup', 2, 260);
  expect(told).toEqual([]);
  touch('pointermove', 1, 230);
  touch('pointerup', 1, 230);
  expect(told).toEqual(['good']);
});

test('a finger that moves while the page is busy does not hold the card', async () => {
  const told = await show();
  await front().click({ position: { x: 20, y: 20 } });
  await expect.element(back()).not.toHaveAttribute('inert');
  const touch = (type: string, clientX: number) => {
    const at = { pointerId: 1, isPrimary: true, clientX, bubbles: true };
    back().element().dispatchEvent(new PointerEvent(type, at));
  };
  touch('pointerdown', 100);
  for (const end = performance.now() + 600; performance.now() < end;);
  await new Promise((done) => setTimeout(done, 20)); // it hears of the time before it hears of the finger
  touch('pointermove', 230);
  touch('pointerup', 230);
  expect(told).toEqual(['good']);
});

test.each([
  [100, 'none', ['easy']],
  [600, 'pan-y', []],
])('what a finger may scroll in an answer of %i px: %s', async (height, touchAction, grades) => {
  const told = await show(height);
  await front().click({ position: { x: 20, y: 20 } });
  const content = back().element().querySelector(':scope > * > *') ?? expect.fail();
  await expect.element(page.elementLocator(content)).toHaveStyle({ touchAction });
  // A quick one has gone before a busy page hears that it has scrolled.
  for (const [type, clientY] of [
    ['pointerdown', 300],
    ['pointermove', 150],
    ['pointerup', 150],
  ] as const) {
    const at = { pointerId: 1, isPrimary: true, clientY, bubbles: true };
    content.dispatchEvent(new PointerEvent(type, at));
  }
  expect(told).toEqual(grades);
});
