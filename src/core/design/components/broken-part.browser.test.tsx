import { Suspense, type ComponentType } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import { render } from 'vitest-browser-react';
import { page } from 'vitest/browser';

import { lazyScreen } from '../../router/lazy-screen';
import { PartBoundary } from './broken-part';

const Broken = () => {
  throw new Error('This test breaks a part.');
};
const Missing = lazyScreen<object>(() => Promise.reject(new Error('No line.')));

const notice = page.getByText('This part could not be shown.');

const show = (Part: ComponentType, isOptional: boolean) =>
  render(
    <PartBoundary>
      <h1>Home</h1>
      <PartBoundary isOptional={isOptional}>
        <Suspense fallback="On its way">
          <Part />
        </Suspense>
      </PartBoundary>
    </PartBoundary>,
  );

beforeEach(() => {
  vi.spyOn(console, 'error').mockImplementation(() => {}); // React tells of the fault as well
});

test('a part that fails says so where it stands', async () => {
  await show(Broken, false);
  await expect.element(notice).toBeVisible();
  await expect.element(page.getByRole('heading', { name: 'Home' })).toBeVisible();
});

test.each([
  ['fails', Broken],
  ['does not arrive', Missing],
])('an ornament that %s is not missed', async (_, Part) => {
  await show(Part, true);
  await expect.element(page.getByText('On its way')).not.toBeInTheDocument();
  await expect.element(page.getByRole('heading', { name: 'Home' })).toBeVisible();
  await expect.element(notice).not.toBeInTheDocument();
});
