import '../../../core/design/base.css';
import { expect, test } from 'vitest';
import { page, userEvent } from 'vitest/browser';

import { showBlock } from './test-block';

const button = (name: string) => page.getByRole('button', { name, exact: true });

test('typed answers need no finger: the cursor stands in each field, and Enter goes on', async () => {
  const prompts = ['です', 'OK'].map((expected) => ({ cue: `${expected}？`, expected }));
  await showBlock({ type: 'persona_drill', checkType: 'fill', prompts });
  const field = page.getByRole('textbox');
  await expect.element(field).not.toHaveFocus(); // who reads what stands above needs no keyboard yet
  await field.click();
  await userEvent.keyboard('desu');
  await button('Check').click();
  await expect.element(field).toHaveFocus(); // else a phone would put its keyboard away
  await userEvent.keyboard('ka{Enter}');
  await expect.element(field).toHaveValue('');
  await userEvent.keyboard('ok{Enter}');
  await expect.element(field).toHaveValue('ok');
  await userEvent.keyboard('{Enter}');
  await expect.element(page.getByText('All done, 2/2')).toBeVisible();
});

test('the cursor goes from gap to gap of a scene', async () => {
  const panels = ['はい', 'いいえ', 'OK'].map((one) => ({
    japanese: '＿＿。',
    acceptedAnswers: [one],
  }));
  await showBlock({ type: 'comic_bubble_fill', panels });
  const gap = (index: number) => page.getByRole('textbox').nth(index);
  await expect.element(gap(0)).not.toHaveFocus();
  await gap(0).click();
  await userEvent.keyboard('iie{Enter}');
  await expect.element(gap(0)).toHaveFocus(); // a wrong answer is mended first
  await gap(0).fill('はい');
  await button('Check').first().click();
  await expect.element(gap(1)).toHaveFocus();
  await button('Show answer').first().click();
  await expect.element(gap(2)).toHaveFocus();
  await expect.element(page.getByRole('status').nth(1)).toHaveTextContent('いいえ'); // read aloud
  await userEvent.keyboard('ok{Enter}');
  await expect.element(gap(2)).toBeDisabled();
});

const statement = (japanese: string) => ({ japanese, isTrue: true });
const word = (jp: string) => ({ id: jp, meaning: 'a number', segments: [{ jp }] });

test.each([
  ['true_false', { statements: ['一', '二'].map(statement) }, '一', 'True, Continue', '二'],
  ['reading_drill', { items: ['一', '二'].map(word) }, '一', 'Show answer, I knew it', '二'],
  ['kana_drill', { chars: ['し'] }, 'Answer 1 quick questions', 'Start drill', 'し'],
])(
  '%s: those who hear the page are told the next question',
  async (type, block, first, way, next) => {
    await showBlock({ type, ...block });
    const before = page.getByText(first).first();
    await expect.element(before).toBeInTheDocument();
    const told = before.element().closest('[aria-live]');
    for (const name of way.split(', ')) await button(name).click();
    await expect.poll(() => told?.textContent).toContain(next);
    expect(told?.isConnected).toBe(true); // only what changes is read aloud, not what is new
  },
);
