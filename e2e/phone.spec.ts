import { existsSync, readFileSync } from 'node:fs';
import { join } from 'node:path';

import type { Page } from '@playwright/test';

import { filesIn } from '../scripts/android/pack.mjs';
import { unknownCalls } from '../scripts/android/platform-calls.mjs';
import { declarations, hasAndroidTools } from '../scripts/android/tools.mjs';
import { seed } from '../server/shared/learners';
import { PhonePushService } from '../src/core/platform/phone/phone-push';
import { openBefore } from './film';
import { expect, holdTime, seen, sendPassword, signIn, test } from './fixtures';
import { buildPhone, classes, RunningPhone } from './phone';
import { impoverish } from './web-view';

/** To a page of the tests' server, as another application opens it. */
const linkTo = (place: string) => ({ link: `http://localhost${place}` });

const words = '/flashcard?deck=words';

async function turnCard(page: Page): Promise<void> {
  await expect(seen(page).getByRole('heading', { name: /^0 of / })).toBeVisible();
  await page.keyboard.press('Space');
}

/** The other face, and the card below, have such a button too. */
const play = (page: Page) =>
  seen(page)
    .getByRole('button', { name: /^Play ./ })
    .and(page.locator(':not([inert] *)'))
    .last()
    .click();

const playInVain = (page: Page) =>
  holdTime(page, async () => {
    await play(page);
    await expect(page.getByText('This device has no Japanese voice')).toBeVisible();
  });

test.beforeEach(({ page }) => page.addInitScript(impoverish));

test('a learner reviews and looks up words in a browser as poor as a web view', async ({
  page,
}) => {
  const faults: string[] = [];
  page.on('pageerror', ({ message }) => faults.push(message));
  await signIn(page);
  await page.goto(words);
  await turnCard(page);
  await playInVain(page);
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
  const start = async (launch: { readonly [key: string]: string } = {}) => {
    phone = await RunningPhone.start(launch);
  };
  const beginReview = async (page: Page) => {
    await start(linkTo('/auth/login'));
    await phone.showIn(page);
    await sendPassword(page, seed.email);
    await expect(page.getByRole('navigation', { name: 'Main' })).toBeVisible();
    await phone.ask('intent', linkTo(words));
    await turnCard(page);
    await play(page);
  };
  // The tests' server is on this machine.
  test.beforeEach(({ context }) => context.grantPermissions(['local-network-access']));
  test.afterEach(() => phone?.stop());

  test('a tapped reminder opens its page, and texts sent before that are looked up once', async ({
    page,
  }) => {
    await start({ payload: 'link=%2Fdictionary%3Fq%3Dneko' });
    const long = { 'android.intent.extra.TEXT': `魚${'。'.repeat(100_000)}` };
    await phone.ask('intent', long);
    await phone.ask('intent', long);
    await phone.showIn(page);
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
    await start(linkTo('/auth/login'));
    await phone.ask('phone/drawReviewWidget', []);
    expect(await done()).toMatch(/widget \[\] \[text \d+\] \[\]/);
    await phone.showIn(page);
    await sendPassword(page, seed.email);
    await expect.poll(done).toMatch(/widget \[\d+\]/);
    await phone.ask('has', ['dark colours']);
    await expect.poll(done).toMatch(/status bar #\w+,light buttons/);
    await phone.ask('lacks', ['voice']);
    await phone.ask('intent', linkTo(words));
    await turnCard(page);
    await playInVain(page);
    await phone.ask('has', ['voice']);
    await play(page);
    await expect.poll(done).toMatch(/said \S/);
    await phone.ask('intent', linkTo('/settings'));
    await seen(page).getByRole('button', { name: 'Download', exact: true }).click();
    await expect.poll(done).toMatch(/saved \d{3,6} bytes/); // an older file there is longer
  });

  test('links lead to their page, and out of the application', async ({ page }) => {
    await start(linkTo('/help/glossary'));
    await phone.showIn(page);
    await expect(seen(page).getByRole('heading', { level: 1 })).toContainText('Glossary');
    await phone.ask('intent', linkTo('/dictionary?q=neko'));
    await expect(seen(page).getByRole('button', { name: 'Open 猫', exact: true })).toBeVisible();

    const license = seen(page).getByRole('link', { name: /^License/ });
    await license.click();
    await expect.poll(done).toContain('open https://www.edrdg.org/');
    await phone.ask('lacks', ['browser']);
    await license.click();
    await expect(page.getByText('That link would not open on this device.')).toBeVisible();
  });

  test('the way to a new version opens in the browser, or can be copied', async ({
    page,
    server,
  }) => {
    const updateUrl = 'http://localhost/';
    const config = { 'mobile.minSupportedVersion': '9.0.0', 'mobile.updateUrl': updateUrl };
    await server.set('config', config);
    await start();
    await phone.showIn(page);
    const download = page.getByRole('button', { name: 'Download the latest version' });
    await download.click();
    await expect.poll(done).toContain(`open ${updateUrl} in the browser`);
    await phone.ask('lacks', ['browser']);
    await download.click();
    await holdTime(page, async () => {
      await page.getByRole('button', { name: 'Copy link' }).click();
      await expect(page.getByText('Copied')).toBeVisible();
    });
    expect(await done()).toContain(`copy ${updateUrl}`);
  });

  test('reviews of a tunnel are sent at its end, and not minutes later', async ({
    page,
    context,
    server,
  }) => {
    await page.clock.install();
    await beginReview(page);
    await context.setOffline(true);
    await page.getByRole('button', { name: /^Good/ }).click();
    await expect(page.getByText('1 review is waiting for a connection')).toBeVisible();
    // Whatever is tried without a connection is tried less and less often.
    for (let minute = 0; minute < 8; minute++) {
      await page.clock.runFor(60_000);
      await page.waitForTimeout(100);
    }
    expect(await server.received('/api/sync/push')).toEqual([]);
    await context.setOffline(false);
    await expect.poll(() => server.received('/api/sync/push')).toHaveLength(1);
  });

  test('a page that Android has ended opens again where it was', async ({ page }) => {
    const isGlossary = (shown: Page) =>
      expect(seen(shown).getByRole('heading', { level: 1 })).toContainText('Glossary');
    await start(linkTo('/help/glossary'));
    await phone.showIn(page);
    await isGlossary(page);
    await isGlossary(await phone.endPage('memory'));
    const glossary = await phone.reopen();
    await isGlossary(glossary);
    await phone.ask('intent', linkTo('/u/dewi.s')); // no file, though it looks like one
    await expect(glossary).toHaveURL('https://localhost/u/dewi.s');
    const profile = await phone.reopen();
    await expect(profile.getByRole('navigation', { name: 'Main' })).toBeVisible();
    // What has crashed there could do so again and again.
    await expect(await phone.endPage('crash')).toHaveURL('https://localhost/');
  });

  test('who has refused the camera finds the way to the settings, and then reads with it', async ({
    page: printer,
    playwright,
    launchOptions,
  }, testInfo) => {
    test.slow(); // it starts a second browser
    const browser = await openBefore(
      ['友達と京都へ行きました。'],
      { page: printer, playwright, launchOptions },
      testInfo,
    );
    const context = await browser.newContext({ permissions: ['camera', 'local-network-access'] });
    const page = await context.newPage();
    await page.addInitScript(impoverish);
    await start(linkTo('/ocr'));
    await phone.showIn(page);
    const press = (name: string) => seen(page).getByRole('button', { name }).click();
    await press('Allow the camera');
    await expect(seen(page).getByText('You can allow it')).toBeVisible();
    await press('Allow the camera');
    await press('Open system settings');
    await expect.poll(done).toContain('open package:com.velunkora.app');
    await phone.ask('has', ['android.permission.CAMERA']);
    await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
    await press('Freeze the frame');
    await expect(seen(page).getByText('1 line read')).toBeVisible();
    await browser.close();
  });

  test('the widget shows no figures that are no longer true', async () => {
    await start();
    const keep = (name: string, text: string) => phone.ask('phone/saveWidgetText', [name, text]);
    const hour = 3_600_000;
    await keep('due_count', '5');
    await keep('valid_until', new Date(Date.now() + hour).toISOString());
    await phone.ask('phone/drawReviewWidget', []);
    expect(await done()).toMatch(/widget \[5\][^,]*,ReviewWidgetProvider at \d+$/);
    await phone.ask('time/passes', [String(Date.now() + 2 * hour)]);
    expect(await done()).toMatch(/widget \[\][^,]*$/);
  });

  test('reminders come without the page, each evening, with what holds then', async () => {
    await start();
    await phone.ask('back');
    const noon = (date: number) => Date.UTC(2030, 0, date, 5); // in Jakarta
    const passes = (date: number) => phone.ask('time/passes', [String(noon(date))]);
    await phone.ask('time/zone', ['Asia/Jakarta']);
    await phone.ask('time/clock', [String(noon(1))]);
    let planned = '';
    const planReminders = (plan: string) => (planned = plan);
    const reminderOf = (title: string, from: number) => ({
      from,
      data: { title, kind: 'study_reminder', link: '/', cardWord: '猫', cardReading: 'ねこ' },
    });
    const reminders = [
      reminderOf('3 cards', noon(2)),
      reminderOf('5 cards', noon(6)),
      { from: noon(9), data: null },
    ];
    const shell = { planReminders } as never;
    new PhonePushService(shell, shell).remind({ hour: 19, until: noon(11), reminders });
    await phone.ask('phone/planReminders', [planned]);
    const told = async () =>
      (await done()).match(/(?<=notification 1001 study_reminders: )\d cards[^,]*/g);

    await passes(2);
    expect(await told()).toBeNull();
    await passes(3);
    expect(await told()).toEqual(['3 cards | 猫（ねこ）']);
    expect(await done()).toContain('channel competitive: Matches and tournaments, 4');
    await phone.ask('time/restart', ['']);
    await passes(4);
    expect(await told()).toHaveLength(2);
    await phone.ask('time/zone', ['Asia/Tokyo']);
    expect(await done()).toMatch(new RegExp(`Reminder at ${Date.UTC(2030, 0, 4, 10)}$`));
    await phone.ask('time/passes', [String(Date.UTC(2030, 0, 4, 11))]);
    expect(await told()).toHaveLength(3);
    await phone.ask('time/zone', ['Asia/Jakarta']); // where that evening comes again
    await passes(5);
    expect(await told()).toHaveLength(3);
    await phone.ask('time/clock', [String(noon(6))]); // it was a day late
    await passes(7);
    expect(await told()).toEqual([
      ...Array<string>(3).fill('3 cards | 猫（ねこ）'),
      '5 cards | 猫（ねこ）',
    ]);
    await phone.ask('reopen');
    await passes(8);
    expect(await told()).toHaveLength(4);
    await phone.ask('back');
    await passes(12);
    expect(await told()).toHaveLength(5);
  });

  test('who has studied and wants to be reminded is so from the next day on', async ({ page }) => {
    await beginReview(page);
    await page.getByRole('button', { name: /^Good/ }).click();
    await expect(seen(page).getByRole('heading', { name: /^1 of / })).toBeVisible();
    await phone.ask('intent', linkTo('/'));
    await phone.ask('has', ['consent']);
    await page.getByRole('button', { name: 'Remind me' }).click();
    await phone.ask('back');
    await expect.poll(done).toContain('Reminder at ');
    await phone.ask('time/passes', [String(Date.now() + 2 * 86_400_000)]);
    expect(await done()).toMatch(/study_reminders: \d+ cards are waiting/);
  });

  test('who has refused notifications is not asked again, and finds at the switch how to allow them', async ({
    page,
  }) => {
    await start(linkTo('/auth/login'));
    await phone.showIn(page);
    await sendPassword(page, seed.email);
    await expect(page.getByRole('navigation', { name: 'Main' })).toBeVisible();
    await phone.ask('intent', linkTo('/settings'));
    await seen(page).getByRole('button', { name: 'Allow notifications' }).click();
    expect(await phone.ask('phone/permissionToNotify', [])).toEqual(['denied']);

    const reminder = seen(page).getByRole('switch', { name: 'Study reminder' });
    const warning = seen(page).getByText('No reminder will come');
    await reminder.click();
    await expect(warning).toBeHidden();
    await reminder.click();
    await expect(warning).toBeVisible();
    await seen(page).getByRole('button', { name: 'Open system settings' }).click();
    await expect.poll(done).toContain('open package:com.velunkora.app');
    await phone.ask('has', ['android.permission.POST_NOTIFICATIONS']);
    await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
    await expect(warning).toBeHidden();
  });

  test('the package holds every file of the page under its name', async () => {
    await start();
    const web = String(process.env.BUILD_DIR);
    for (const file of filesIn(web)) {
      const packed = await phone.read(file);
      expect(packed.equals(readFileSync(join(web, file))), file).toBe(true);
    }
  });

  test('Android has every method that is called, since its version 8', () => {
    test.skip(!existsSync(declarations), 'needs what declares the platform');
    expect(unknownCalls(classes, declarations, 26)).toEqual([]);
  });
});
