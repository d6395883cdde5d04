import '../base.css';
import { expect, test } from 'vitest';
import { render } from 'vitest-browser-react';
import { page } from 'vitest/browser';

import { volumeUpIcon } from '../icons/catalogue';
import { IconButton } from './button';
import { JpText } from './jp-text';
import { MixedText } from './mixed-text';
import { Pressable } from './pressable';

test('a word is copied as it is written and read aloud once, with its reading', async () => {
  await render(
    <button type="button">
      <JpText text="引き出し" reading="ひきだし" slot="isolated" />
    </button>,
  );
  const word = page.getByRole('button', { name: '引き出し (ひきだし)', exact: true });
  await expect.element(word).toBeVisible();
  const selection = getSelection();
  selection?.selectAllChildren(word.element());
  expect(selection?.toString()).toBe('引き出し');
});

test('Japanese in the name of a button is heard as Japanese, and takes no room', async () => {
  const name = 'Play 学校';
  await render(
    <div style={{ display: 'flex' }}>
      <IconButton icon={volumeUpIcon} label={name} />
      <Pressable aria-label={name} style={{ display: 'flex', gap: 8 }}>
        <span style={{ width: 100 }}>school</span>
      </Pressable>
    </div>,
  );
  const buttons = page.getByRole('button', { name, exact: true }).elements();
  const voices = buttons.map((one) => one.querySelector('[lang=ja]')?.textContent);
  expect(voices).toEqual(['学校', '学校']);
  expect(buttons.map(({ clientWidth }) => clientWidth)).toEqual([48, 100]);
  getSelection()?.selectAllChildren(document.body);
  expect(getSelection()?.toString().trim()).toBe('school');
});

test('lines are as high with readings as without, and nothing reaches over the edge', async () => {
  const sentence = {
    text: '毎日図書館で勉強します',
    reading: 'まいにちとしょかんでべんきょうします',
  };
  const misfit = { text: sentence.text.repeat(9), reading: 'べつ'.repeat(200) };
  await render(
    <div style={{ display: 'grid', width: 200 }}>
      <JpText {...sentence} slot="carrier" maxLines={1} />
      <JpText {...misfit} slot="carrier" />
    </div>,
  );
  const [fitting, other] = [...document.querySelectorAll<HTMLElement>('[lang=ja]')].filter(
    ({ parentElement }) => parentElement?.style.width,
  );
  const [top = 0, next = 0] = [fitting?.parentElement, other].map(
    (element) => element?.getBoundingClientRect().top,
  );
  expect(next - top).toBeCloseTo(16 * 2.15, 0);
  expect(other?.scrollWidth).toBeLessThanOrEqual(200);
});

test.each([12, 16, 20, 33])('a reading over text of %i px is not cut off', async (size) => {
  await render(
    <JpText text="両親" reading="りょうしん" slot="isolated" size={size} maxLines={1} />,
  );
  const word = document.querySelector('[data-reading]');
  const line = word?.closest('[style]');
  const above = (element?: Element | null) => element?.getBoundingClientRect().top ?? 0;
  expect(above(word) - above(line)).toBeGreaterThanOrEqual(0);
});

test('a word that has one line does not begin a second', async () => {
  await render(
    <div style={{ width: 80 }}>
      <JpText text="先に失礼" reading="さきにしつれい" slot="isolated" size={24} maxLines={1} />
    </div>,
  );
  const [first, last] = Array.from(document.querySelectorAll('[data-reading]'), (part) =>
    part.getBoundingClientRect(),
  );
  expect(last?.top).toBe(first?.top);
  expect(last?.left).toBeGreaterThan(first?.right ?? Infinity);
});

test('a gap never breaks, and quoted Japanese makes no line higher', async () => {
  await render(
    <div style={{ width: 110 }}>
      <JpText text="毎日駅で＿＿＿＿を待つ" slot="carrier" />
      <p data-testid="plain">one two</p>
      <p data-testid="mixed">
        <MixedText text="one 休" />
      </p>
    </div>,
  );
  const gap = page.getByText('＿＿＿＿', { exact: true }).element();
  expect(gap.getClientRects()).toHaveLength(1);
  const height = (id: string) => page.getByTestId(id).element().getBoundingClientRect().height;
  expect(height('mixed')).toBe(height('plain'));
});
