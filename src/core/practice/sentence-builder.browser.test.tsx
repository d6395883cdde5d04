import '../design/base.css';
import { useState } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import { render } from 'vitest-browser-react';
import { page, userEvent } from 'vitest/browser';

import { hapticsProvider } from '../senses/haptics';
import { Container } from '../state/container';
import { override } from '../state/provider';
import { ProviderScope } from '../state/react';
import { SentenceBuilder } from './sentence-builder';

const words = ['水', 'を', '飲む'].map((text) => ({ text }));
const submit = vi.fn();

function Question() {
  const [submitted, send] = useState<readonly string[] | null>(null);
  return (
    <SentenceBuilder
      words={words}
      enabled={!submitted}
      answered={submitted !== null}
      submitted={submitted}
      note={
        <>
          Sent.<span style={{ display: 'block', marginTop: 200 }}>The right order.</span>
        </>
      }
      onSubmit={(texts) => {
        submit(texts);
        send(texts);
      }}
    />
  );
}

beforeEach(async () => {
  submit.mockClear();
  const container = new Container([override(hapticsProvider, () => () => {})]);
  await render(
    <ProviderScope container={container}>
      <Question />
    </ProviderScope>,
  );
});

const offered = (text: string) =>
  page.getByRole('button', { name: `Add ${text} to your sentence`, exact: true });
const placed = (text: string) =>
  page.getByRole('button', { name: `Remove ${text} from your answer`, exact: true });
const send = page.getByRole('button', { name: 'Submit answer' });

test('words are placed by taps, taken back, and sent as they stand', async () => {
  await expect.element(send).toBeDisabled();
  for (const text of ['を', '水', '飲む']) await offered(text).click();
  await expect.element(page.getByText('Every word is placed.')).toBeVisible();
  await placed('を').click();
  await expect.poll(() => document.querySelector('[aria-live]')?.textContent).toBe('水飲む');
  await offered('を').click();
  await send.click();
  expect(submit).toHaveBeenCalledExactlyOnceWith(['水', '飲む', 'を']);
  await expect.element(page.getByText('水飲むを')).toBeVisible();
  await expect.element(page.getByText('Sent.')).toBeVisible();
  await expect.element(send).not.toBeInTheDocument();
});

test('a word that is held can be carried into a gap', async () => {
  await offered('水').click();
  await offered('飲む').click();
  const word = offered('を').element();
  const target = placed('飲む').element().getBoundingClientRect();
  const point = (type: string, clientX: number, clientY: number) =>
    word.dispatchEvent(
      new PointerEvent(type, { clientX, clientY, pointerId: 1, isPrimary: true, bubbles: true }),
    );
  const { x, y } = word.getBoundingClientRect();
  point('pointerdown', x + 9, y + 9);
  await expect.poll(() => document.querySelector('[class*=ghost]')?.textContent).toBe('を');
  point('pointermove', target.x, target.y + 9);
  await expect.element(page.getByText('Drop を at position 2')).toBeInTheDocument();
  point('pointerup', target.x, target.y + 9);
  await expect.element(placed('を')).toBeVisible();
  await send.click();
  expect(submit).toHaveBeenCalledExactlyOnceWith(['水', 'を', '飲む']);
});

test('a long note comes into sight as a whole', async () => {
  await page.viewport(400, 400);
  await offered('水').click();
  await send.click();
  const end = page.getByText('The right order.').element();
  await expect.poll(() => end.getBoundingClientRect().bottom).toBeLessThan(400);
  await page.viewport(400, 860);
});

test('by keyboard one goes from word to word, to the button, and to the right order', async () => {
  offered('水').element().focus();
  const focused = () => expect.poll(() => document.activeElement);
  for (const next of [offered('を'), offered('飲む'), send]) {
    await userEvent.keyboard('{Enter}');
    await focused().toBe(next.element());
  }
  for (const text of ['飲む', 'を', '水']) {
    placed(text).element().focus();
    await userEvent.keyboard('{Enter}');
    await focused().toBe(page.getByRole('button', { name: /^Add/ }).first().element());
  }
  for (const { text } of words) {
    await focused().toBe(offered(text).element());
    await userEvent.keyboard('{Enter}');
  }
  await focused().toBe(send.element());
  await userEvent.keyboard('{Enter}');
  await expect.poll(() => document.activeElement?.textContent).toContain('The right order.');
});
