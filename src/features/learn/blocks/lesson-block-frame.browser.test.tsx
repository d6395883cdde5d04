import { expect, test, vi } from 'vitest';
import { render } from 'vitest-browser-react';
import { page } from 'vitest/browser';

import { CopyDensityScope } from '../../../core/design/density';
import type { CopyDensity } from '../../../core/models/design';
import { readLessonBlock } from '../data/lesson-block';
import { LessonBlockFrame } from './lesson-block-frame';
import { testContext } from './test-block';

const show = (density: CopyDensity, json: object, context = testContext) =>
  render(
    <CopyDensityScope density={density}>
      <LessonBlockFrame
        block={readLessonBlock(json)}
        blockIndex={0}
        context={context}
        stepNumber={1}
        stepCount={1}
        note="My note"
      />
    </CopyDensityScope>,
  );

test('a block of another version says so, with the note that belongs to it', async () => {
  await show('standard', { type: 'hologram' });
  await expect.element(page.getByText("This part can't be shown. Carry on below")).toBeVisible();
  await expect.element(page.getByText('My note')).toBeVisible();
});

test('a block that fails does not take the lesson away', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {}); // React tells of the fault as well
  const broken = {
    ...testContext,
    get online(): never {
      throw new Error('This test breaks a block.');
    },
  };
  await show('standard', { type: 'image' }, broken);
  await expect.element(page.getByText('This part could not be shown.')).toBeVisible();
  await expect.element(page.getByText('My note')).toBeVisible();
});

test.each([
  ['lean', 'essential', true],
  ['lean', 'helpful', false],
  ['standard', 'helpful', true],
  ['standard', 'ambient', false],
  ['guided', 'ambient', true],
] as const)(
  'where texts are %s, a paragraph that is %s is shown: %s',
  async (scope, density, isShown) => {
    const { container } = await show(scope, { type: 'paragraph', text: 'Hello', density });
    await expect.element(page.getByText('My note')).toBeVisible();
    expect(container.querySelector('div')?.childElementCount).toBe(isShown ? 2 : 1);
  },
);
