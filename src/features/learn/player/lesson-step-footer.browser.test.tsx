import { useState } from 'react';
import { beforeAll, expect, test, vi } from 'vitest';
import { render } from 'vitest-browser-react';
import { page, userEvent } from 'vitest/browser';

import { ignoreLatePresses } from '../../../core/design/late-presses';
import { quickly } from '../../../core/design/test-presses';
import { LessonStepFooter } from './lesson-step-footer';

beforeAll(ignoreLatePresses);

const goOn = vi.fn();

/** What checks the answer stands where the footer was, until the keyboard took its room. */
function Step() {
  const [isBlocked, block] = useState(true);
  return (
    <div style={{ position: 'absolute', inset: '250px 0 auto' }}>
      {isBlocked && (
        <div style={{ display: 'flex', height: 60 }}>
          <input aria-label="Answer" />
          <button type="button" onClick={() => block(false)}>
            Check
          </button>
        </div>
      )}
      <LessonStepFooter current={1} isLast={false} isBlocked={isBlocked} onContinue={goOn} />
    </div>
  );
}

test('a second press on what checks an answer does not go on, where the keyboard had taken the footer', async () => {
  goOn.mockClear();
  const button = page.getByRole('button', { name: 'Continue' });
  await page.viewport(360, 700);
  await render(<Step />);
  await expect.element(button).toBeVisible();
  await page.getByLabelText('Answer').click();
  await page.viewport(360, 400);
  await expect.element(button).not.toBeInTheDocument();
  const check = page.getByRole('button', { name: 'Check' });
  const { x, y } = check.element().getBoundingClientRect();
  await quickly(async () => {
    await check.click({ position: { x: 5, y: 10 } });
    await userEvent.click(document.body, { position: { x: x + 5, y: y + 10 }, force: true });
  });
  await expect.element(button).toBeEnabled();
  expect(goOn).not.toHaveBeenCalled();
  await button.click();
  expect(goOn).toHaveBeenCalledOnce();
});
