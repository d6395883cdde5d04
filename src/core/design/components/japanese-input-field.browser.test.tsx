import { useState } from 'react';
import { expect, test } from 'vitest';
import { render } from 'vitest-browser-react';
import { cdp, userEvent } from 'vitest/browser';

import { JapaneseInputField } from './japanese-input-field';

function Field() {
  const [text, type] = useState('');
  return (
    <>
      <JapaneseInputField hint="Reading" value={text} onChange={type} convertRomaji />
      <output>{text}</output>
    </>
  );
}

test('romaji becomes kana at the cursor, and only when the keyboard has composed it', async () => {
  const screen = await render(<Field />);
  const field = screen.getByRole('textbox', { name: 'Reading' });
  const typed = screen.getByRole('status');
  await userEvent.type(field, 'tako{ArrowLeft}ba');
  await expect.element(field).toHaveValue('たばこ');
  await userEvent.clear(field);
  const keyboard = cdp();
  await keyboard.send('Input.imeSetComposition', {
    text: 'neko',
    selectionStart: 4,
    selectionEnd: 4,
  });
  await expect.element(typed).toHaveTextContent('neko');
  await keyboard.send('Input.insertText', { text: 'neko' });
  await expect.element(typed).toHaveTextContent('ねこ');
  await expect.element(field).toHaveValue('ねこ');
});

test('an n at the end waits for what may follow, until the field is left', async () => {
  const screen = await render(<Field />);
  const field = screen.getByRole('textbox', { name: 'Reading' });
  await userEvent.type(field, 'juusan');
  await expect.element(field).toHaveValue('じゅうさn');
  // Another window comes to the front: the browser takes the focus from the page, not from the field.
  field.element().dispatchEvent(new FocusEvent('focusout', { bubbles: true }));
  await expect.element(field).toHaveValue('じゅうさn');
  await userEvent.tab();
  await expect.element(field).toHaveValue('じゅうさん');
});
