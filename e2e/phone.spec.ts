import { existsSync } from 'node:fs';

import type { Page } from '@playwright/test';

import { unknownCalls } from '../scripts/android/platform-calls.mjs';
import { declarations, hasAndroidTools } from '../scripts/android/tools.mjs';
import { seed } from '../server/shared/learners';
import { PhonePushService } from '../src/core/platform/phone/phone-push';
import { expect, seen, sendPassword, signIn, test } from './fixtures';
import { buildPhone, classes, impoverish, RunningPhone } from './phone';

const home = 'https://localhost';

async function hearCard(page: Page, address = ''): Promise<void> {
  await page.goto(`${address}/flashcard?deck=words`);
  await expect(seen(page).getByRole('heading', { name: /^0 of / })).toBeVisible();
  await page.keyboard.press('Space');
  await seen(page)
    .getByRole('button', { name: /^Play ./ })
    .last() // the other face has one too
    .click();
}

test.beforeEach(({ page }) => page.addInitScript(impoverish));

test('a learner reviews and looks up words in a browser as poor as a web view', async ({
  page,
}) => {
  const faults: string[] = [];
  page.on('pageerror', ({ message }) => faults.push(message));
  await signIn(page);
  await hearCard(page);
  await expect(page.getByText('This device has no Japanese voice')).toBeVisible();
  await page.goto('/dictionary?q=neko');
  await expect(seen(page).getByRole('button', { name: 'Open 猫', exact: true })).toBeVisible();
  expect(faults).toEqual([]);
});

test.describe('in the application for phones', () => {
  test.skip(!hasAndroidTools(), 'needs the Android tools, which npm run apk installs');
  test.describe.configure({ mode: 'default' });
  test.beforeAll(buildPhone);

  let phone: RunningPhone;
  const done = () => phone.done();
  const start = async (page: Page, launch: { readonly [key: string]: string } = {}) => {
    phone = await RunningPhone.start(launch);
    await phone.showIn(page);
  };
  // The tests' server is on this machine.
  test.beforeEach(({ context }) => context.grantPermissions(['local-network-access']));
  test.afterEach(() => phone?.stop());

  test('a tapped reminder opens its page, and texts sent before that are looked up once', async ({
    page,
  }) => {
    await start(page, { payload: 'link=%2Fdictionary%3Fq%3Dneko' });
    const long = { 'android.intent.extra.TEXT': `魚${'。'.repeat(100_000)}` };
    await phone.ask('intent', long);
    await phone.ask('intent', long);
    await page.goto(home);
    const sheet = page.getByRole('dialog', { name: 'Look up in Velunkora' });
    await expect(sheet.getByText('1 word found')).toBeVisible();
    await page.keyboard.press('Escape');
    await expect(sheet).toBeHidden();

    await expect(seen(page).getByRole('button', { name: 'Open 猫', exact: true })).toBeVisible();
    await phone.ask('intent', { 'android.intent.extra.PROCESS_TEXT': '鳥' });
    await expect(sheet.getByText('鳥').first()).toBeVisible();
  });

  test('the phone keeps the session, shows the figures, speaks and saves a file', async ({
    page,
  }) => {
    await start(page);
    await phone.ask('phone/drawReviewWidget', []);
    expect(await done()).toMatch(/widget \[\] \[text \d+\] \[\]/);
    await page.goto(`${home}/auth/login`);
    await sendPassword(page, seed.email);
    await expect.poll(done).toMatch(/widget \[\d+\]/);
    await hearCard(page, home);
    await expect.poll(done).toMatch(/said \S/);
    await page.goto(`${home}/settings`);
    await seen(page).getByRole('button', { name: 'Download', exact: true }).click();
    await expect.poll(done).toMatch(/saved \d{3,} bytes/);
  });

  test('a reminder comes without the page, and a refusal is respected', async ({ page }) => {
    await start(page);
    let planned = '';
    const planReminder = (reminder: string) => (planned = reminder);
    const shell = { planReminder } as never;
    const data = { title: '3 cards are waiting', kind: 'study_reminder', link: '/flashcard' };
    const card = { cardWord: '猫', cardReading: 'ねこ' };
    new PhonePushService(shell, shell).remind({ at: Date.now(), data: { ...data, ...card } });
    await phone.ask('phone/planReminder', [planned]);
    await phone.ask('alarm');
    await phone.ask('alarm');
    const shown = 'notification 1001 study_reminders: 3 cards are waiting | 猫（ねこ）';
    expect((await done()).split(shown)).toHaveLength(2);
    expect(await done()).toContain('channel competitive: Matches and tournaments, 4');

    expect(await phone.ask('phone/permissionToNotify', [])).toEqual(['default']);
    await phone.ask('phone/askToNotify', []);
    expect(await phone.ask('phone/permissionToNotify', [])).toEqual(['denied']);
  });

  test('Android has every method that is called, since its version 8', () => {
    test.skip(!existsSync(declarations), 'needs what declares the platform');
    expect(unknownCalls(classes, declarations, 26)).toEqual([]);
  });
});
