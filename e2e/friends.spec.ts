import type { Page } from '@playwright/test';

import { expect, seen, sendPassword, signIn, test } from './fixtures';

const button = (page: Page, name: string) =>
  seen(page).getByRole('button', { name, exact: true }).first();

test('two learners become friends, and one shuts the other out', async ({
  page: dewi,
  browser,
  world,
}) => {
  test.slow(); // two browsers
  const context = await browser.newContext({ extraHTTPHeaders: { 'x-world': world } });
  const rosa = await context.newPage();
  await signIn(dewi);
  await rosa.goto('/auth/login');
  await sendPassword(rosa, 'rosarina@velunkora.test');
  await expect(rosa.getByRole('navigation', { name: 'Main' })).toBeVisible();

  await rosa.goto('/friends');
  await expect(seen(rosa).getByText('No friends yet')).toBeVisible();
  await button(rosa, 'Find people').click();
  const sheet = rosa.getByRole('dialog', { name: 'Find people' });
  await sheet.getByRole('searchbox').fill('@dewi');
  await sheet.getByRole('button', { name: 'Add friend' }).click();
  await expect(sheet.getByText('Pending')).toBeVisible();
  await rosa.goBack();
  await expect(seen(rosa).getByRole('heading', { name: 'Waiting on a reply' })).toBeVisible();

  await dewi.goto('/friends');
  await expect(seen(dewi).getByRole('heading', { name: 'Waiting for you (3)' })).toBeVisible();
  await button(dewi, 'Rosarina H.').click();
  await expect(seen(dewi).getByRole('heading', { name: 'Rosarina H.' })).toBeVisible();
  await dewi.goBack();
  await button(dewi, 'Accept').click(); // the newest request comes first
  await expect(seen(dewi).getByRole('heading', { name: 'Waiting for you (2)' })).toBeVisible();
  await expect(button(dewi, 'Rosarina H.')).toBeVisible(); // now among her friends

  await rosa.goto('/friends');
  await button(rosa, 'Dewi').click();
  await expect(seen(rosa).getByText('Your friend', { exact: true })).toBeVisible();
  await button(rosa, 'More for Dewi').click();
  await rosa.getByRole('button', { name: 'Block', exact: true }).click();
  await rosa.getByRole('button', { name: 'Block Dewi' }).click();
  await expect(seen(rosa).getByText('No friends yet')).toBeVisible();

  await dewi.goto('/u/rosarina');
  await expect(seen(dewi).getByRole('heading', { name: "Can't open @rosarina" })).toBeVisible();
  await dewi.goto('/friends');
  await expect(seen(dewi).getByRole('heading', { name: 'Your friends' })).toBeVisible();
  await expect(button(dewi, 'Rosarina H.')).toBeHidden();
  await context.close();
});
