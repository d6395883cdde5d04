import { expect, seen, signIn, test } from './fixtures';

test('a profile as a guest and as its owner sees it', async ({ page, server }) => {
  await page.goto('/u/nobody');
  const shown = seen(page);
  await expect(shown.getByRole('heading', { name: "Can't open @nobody" })).toBeVisible();

  await server.set('faults', { path: '/api/user/profile', status: 500 });
  await page.goto('/u/dewi');
  await shown.getByRole('button', { name: 'Try again' }).click();
  await expect(shown.getByRole('heading', { name: 'Dewi', exact: true })).toBeVisible();
  await expect(shown.getByText('Words collected')).toBeVisible();
  await expect(shown.getByText('Anyone with the link')).toBeHidden();
  await shown.getByRole('button', { name: 'Sign in' }).click();
  await expect(page).toHaveURL(/\/auth\/login$/);

  await signIn(page);
  await page.goto('/u/dewi');
  await expect(shown.getByText('Anyone with the link can open this page')).toBeVisible();
  await expect(shown.getByRole('button', { name: 'Sign in' })).toBeHidden();
  await shown.getByRole('button', { name: 'Change who sees it' }).click();
  await expect(page).toHaveURL(/\/settings\/privacy$/);
});
