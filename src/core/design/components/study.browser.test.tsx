import '../base.css';
import { expect, test } from 'vitest';
import { render } from 'vitest-browser-react';
import { page } from 'vitest/browser';

import { AnswerChoiceGroup } from './answer-choice-group';
import { PracticeSquares } from './practice-squares';
import { StudySheet } from './study-sheet';
import { Verdict } from './verdict';

test('practice squares stay on one line in a narrow place, and are read aloud as one word', async () => {
  await render(
    <button type="button" style={{ display: 'flex', width: 150 }}>
      <PracticeSquares text="懐かしい" reading="なつかしい" size={60} />
    </button>,
  );
  const word = page.getByRole('button', { name: '懐かしい (なつかしい)', exact: true }).element();
  const squares = [...word.querySelectorAll('i')].map((square) => square.getBoundingClientRect());
  expect(new Set(squares.map(({ bottom }) => bottom)).size).toBe(1);
  expect(Math.max(...squares.map(({ right }) => right))).toBeLessThanOrEqual(
    word.getBoundingClientRect().right,
  );
});

test('a verdict is announced, and moves nothing when it comes', async () => {
  const verdict = (result: 'danger' | null) => (
    <>
      <Verdict result={result} title="Not quite" note="あした is tomorrow." />
      <p>below</p>
    </>
  );
  const { rerender } = await render(verdict(null));
  const below = () => page.getByText('below').element().getBoundingClientRect().top;
  const before = below();
  await expect.element(page.getByRole('status')).toHaveTextContent(/^$/);
  await rerender(verdict('danger'));
  await expect.element(page.getByRole('status')).toHaveTextContent('Not quiteあした is tomorrow.');
  expect(below()).toBe(before);
});

test('every answer at the foot of a low sheet can be reached', async () => {
  const choices = ['a', 'b', 'c', 'd'].map((value) => ({ value, label: value }));
  const chosen: string[] = [];
  await render(
    <div style={{ display: 'flex', height: 200 }}>
      <StudySheet
        head="How is it read?"
        foot={<AnswerChoiceGroup choices={choices} onSelect={(value) => chosen.push(value)} />}
      >
        切符
      </StudySheet>
    </div>,
  );
  await page.getByRole('button', { name: 'd' }).click();
  await page.getByRole('button', { name: 'a' }).click();
  expect(chosen).toEqual(['d', 'a']);
});

test('the right answer comes into sight when another one was pressed', async () => {
  const choices = [1, 2, 3, 4, 5, 6].map((value) => ({ value, label: `answer ${value}` }));
  const answers = (selected: number | null) => (
    <div data-testid="page" style={{ height: 150, overflow: 'auto' }}>
      <AnswerChoiceGroup
        choices={choices}
        selected={selected}
        correct={6}
        revealed={selected !== null}
        isOnlyQuestion
        onSelect={() => {}}
      />
    </div>
  );
  const { rerender } = await render(answers(null));
  const right = () => page.getByText('answer 6').element().getBoundingClientRect();
  const edge = page.getByTestId('page').element().getBoundingClientRect().bottom;
  expect(right().top).toBeGreaterThan(edge);
  await rerender(answers(1));
  await expect.poll(() => right().bottom).toBeLessThan(edge);
});
