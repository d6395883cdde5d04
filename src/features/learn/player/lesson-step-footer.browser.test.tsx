import { expect, test, vi } from 'vitest';
import { render } from 'vitest-browser-react';
import { page } from 'vitest/browser';

import { LessonStepFooter } from './lesson-step-footer';

test('a second press on what checks an answer does not go on, where the keyboard had taken the footer', async () => {
  const goOn = vi.fn();
  const step = (isBlocked: boolean) => (
    <>
      <input aria-label="Answer" />
      <LessonStepFooter current={1} isLast={false} isBlocked={isBlocked} onContinue={goOn} />
    </>
  );
  const button = page.getByRole('button', { name: 'Continue' });
  await page.viewport(360, 700);
  const { rerender } = await render(step(true));
  await expect.element(button).toBeVisible();
  await page.getByLabelText('Answer').click();
  await page.viewport(360, 400);
  await expect.element(button).not.toBeInTheDocument();
  await rerender(step(false));
  const { x, y } = button.element().getBoundingClientRect();
  expect(button.element().contains(document.elementFromPoint(x + 20, y + 20))).toBe(false);
  await button.click();
  expect(goOn).toHaveBeenCalledOnce();
});
