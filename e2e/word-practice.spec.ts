import type { Locator } from '@playwright/test';

import { expect, seen, signIn, test } from './fixtures';

const next = (practice: Locator) => practice.getByRole('button', { name: /^(Next|See results)$/ });

test('words are asked in every form, and the summary offers to keep them', async ({ page }) => {
  await signIn(page);
  for (const mode of ['Meaning', 'Word', 'Listening', 'Reading']) {
    await page.goto('/word-practice');
    const practice = seen(page);
    await practice.getByRole('button', { name: new RegExp(`^${mode}\\.`) }).click();
    await practice.getByRole('button', { name: '10', exact: true }).click();
    await practice.getByRole('switch', { name: 'Smart repeat' }).click();
    await practice.getByRole('button', { name: 'Start practicing' }).click();
    for (let question = 1; question <= 10; question++) {
      await expect(practice.getByRole('heading', { name: `${question} of 10` })).toBeVisible();
      if (mode === 'Reading') {
        await practice.getByRole('textbox').fill('zzz');
        await practice.getByRole('button', { name: 'Check' }).click();
        await expect(practice.getByText('Answer:')).toBeVisible();
      } else {
        const choices = practice.getByRole('group', { name: 'Answer choices' });
        await choices.getByRole('button').first().click();
        await expect(practice.getByRole('img', { name: /^Right/ })).toBeVisible();
      }
      await next(practice).click();
    }
    await expect(practice.getByText('XP earned')).toBeVisible();
  }
  await expect(seen(page).getByText('Words to review')).toBeVisible();
  await seen(page).getByRole('button', { name: 'Replay the 10 you missed' }).click();
  await expect(seen(page).getByText('Unscored replay')).toBeVisible();
});
