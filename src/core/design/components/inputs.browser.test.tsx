import '../base.css';
import { useState } from 'react';
import { expect, test } from 'vitest';
import { render } from 'vitest-browser-react';
import { page, userEvent } from 'vitest/browser';

import { Composer } from './composer';
import { RuledText } from './ruled-text';
import { SearchField } from './search-field';
import { Segments } from './segments';
import { Slider } from './slider';
import { TextArea } from './text-area';
import { TextField } from './text-field';

test('a message can be sent once there is something in it', async () => {
  const sent: string[] = [];
  function Message() {
    const [text, write] = useState('');
    const send = () => sent.push(text);
    return <Composer hint="Write" text={text} busy={false} onWrite={write} onSend={send} />;
  }
  await render(<Message />);
  const field = page.getByRole('textbox', { name: 'Write' });
  const send = page.getByRole('button', { name: 'Send' });
  await field.fill('  ');
  await expect.element(send).toBeDisabled();
  await field.fill('Hello');
  await send.click();
  expect(sent).toEqual(['Hello']);
});

test('segments are one group, in which the arrow keys choose', async () => {
  const options = ['kanji', 'furigana'].map((value) => ({ value, label: value }));
  function Display() {
    const [value, select] = useState('kanji');
    return <Segments label="Reading" options={options} value={value} onSelect={select} />;
  }
  await render(<Display />);
  await expect.element(page.getByRole('group', { name: 'Reading' })).toBeVisible();
  page.getByRole('radio', { name: 'kanji' }).element().focus();
  await userEvent.keyboard('{ArrowRight}');
  await expect.element(page.getByRole('radio', { name: 'furigana' })).toBeChecked();
});

test('the buttons of a slider move by one step and stop at its ends', async () => {
  function Volume() {
    const [value, change] = useState(5);
    return <Slider label="Volume" min={0} max={10} step={5} value={value} onChange={change} />;
  }
  await render(<Volume />);
  await page.getByRole('button', { name: 'More' }).click();
  await expect.element(page.getByRole('slider', { name: 'Volume' })).toHaveValue('10');
  await expect.element(page.getByRole('button', { name: 'More' })).toBeDisabled();
});

test('a search is cleared without losing the field', async () => {
  function Search() {
    const [value, change] = useState('taberu');
    return <SearchField hint="Search" value={value} onChange={change} />;
  }
  await render(<Search />);
  await page.getByRole('button', { name: 'Clear' }).click();
  await expect.element(page.getByRole('searchbox', { name: 'Search' })).toHaveFocus();
  await expect.element(page.getByRole('searchbox', { name: 'Search' })).toHaveValue('');
});

test('a tap on the last of the ruled lines begins to write', async () => {
  const { container } = await render(
    <RuledText lines={3}>
      <textarea aria-label="Words" />
    </RuledText>,
  );
  const paper = container.firstElementChild?.getBoundingClientRect() ?? new DOMRect();
  expect(document.elementFromPoint(paper.left + 20, paper.bottom - 8)?.tagName).toBe('TEXTAREA');
});

test('a long link does not widen the form in which it is written', async () => {
  const text = `https://velunkora.test/${'a'.repeat(300)}`;
  const { container } = await render(
    <div style={{ display: 'grid', width: 300 }}>
      <TextArea label="Message" value={text} onChange={() => {}} />
    </div>,
  );
  expect(container.firstElementChild?.scrollWidth).toBe(300);
});

test('a field in large text is no wider than its form', async () => {
  const { container } = await render(
    <div style={{ display: 'grid', width: 200 }}>
      <TextField label="Name" value="" onChange={() => {}} />
    </div>,
  );
  expect(container.firstElementChild?.scrollWidth).toBe(200);
});
