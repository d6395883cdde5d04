import { openBefore } from './film';
import { expect, keptOnDevice, seen, test } from './fixtures';

const printed = [
  '昨日、友達と京都へ行きました。',
  'とても楽しかったです。',
  'また行きたいと思います。',
];

test('a printed page is read, also without a connection, and looked up across its lines', async ({
  page: printer,
  playwright,
  launchOptions,
}, testInfo) => {
  test.slow(); // it starts a second browser, and reads a page twice
  const browser = await openBefore(printed, { page: printer, playwright, launchOptions }, testInfo);
  const context = await browser.newContext({ permissions: ['camera'] });
  const page = await context.newPage();
  const press = (name: string | RegExp) => seen(page).getByRole('button', { name }).click();

  await page.goto('/');
  await page.getByRole('button', { name: 'More' }).click();
  await page.getByRole('button', { name: 'Camera lookup' }).click();
  await press('Download text reader');
  await press('Freeze the frame');
  await expect(seen(page).getByText('3 lines read')).toBeVisible();
  await seen(page)
    .getByRole('button', { name: /^Line 1 of 3/ })
    .click({ button: 'right' });
  await press(`Line 2 of 3. ${printed[1]}`);
  await expect(seen(page).getByText('2 lines selected')).toBeVisible();
  await press('Look up');
  const sheet = page.getByRole('dialog', { name: 'In this text' });
  await expect(sheet.getByRole('button', { name: '友達' })).toBeVisible();
  await expect(sheet.getByRole('button', { name: 'とても' })).toBeVisible();

  await keptOnDevice(page);
  await context.setOffline(true);
  await page.reload();
  await expect(seen(page).getByText(printed.slice(0, 2).join(''))).toBeVisible();
  await press('Freeze the frame');
  await expect(seen(page).getByText('3 lines read')).toBeVisible();
  await browser.close();
});

test('the page of a book is read column by column, from right to left', async ({
  page: printer,
  playwright,
  launchOptions,
}, testInfo) => {
  test.slow();
  const device = { page: printer, playwright, launchOptions };
  const browser = await openBefore(printed, device, testInfo, 'vertical-rl');
  const context = await browser.newContext({ permissions: ['camera'] });
  const page = await context.newPage();
  await page.goto('/ocr');
  await seen(page).getByRole('button', { name: 'Download text reader' }).click();
  await seen(page).getByRole('button', { name: 'Freeze the frame' }).click();
  for (const [index, line] of printed.entries()) {
    await expect(
      seen(page).getByRole('button', { name: `Line ${index + 1} of 3. ${line}` }),
    ).toBeVisible();
  }
  await browser.close();
});

test('the camera is on only while somebody looks through it', async ({
  playwright,
  launchOptions,
}) => {
  const args = ['--use-fake-device-for-media-stream', '--use-fake-ui-for-media-stream'];
  const browser = await playwright.chromium.launch({ ...launchOptions, args });
  const context = await browser.newContext({ permissions: ['camera'] });
  const page = await context.newPage();
  const video = seen(page).locator('video');
  /** The stream that is seen now ends with what is done. */
  const endsWith = async (act: () => Promise<unknown>) => {
    const stream = await video.evaluateHandle((one) => (one as HTMLVideoElement).srcObject);
    const isOn = () => stream.evaluate((one) => (one as MediaStream).active);
    expect(await isOn()).toBe(true);
    await act();
    await expect.poll(isOn).toBe(false);
  };
  const comeToBe = (state: DocumentVisibilityState) =>
    page.evaluate((value) => {
      Object.defineProperty(document, 'visibilityState', { value, configurable: true });
      document.dispatchEvent(new Event('visibilitychange'));
    }, state);

  await page.goto('/ocr');
  await seen(page).getByRole('button', { name: 'Download text reader' }).click();
  await endsWith(() => comeToBe('hidden'));
  await comeToBe('visible');
  await endsWith(() => page.getByRole('button', { name: 'Learn' }).click());
  await page.getByRole('button', { name: 'Home', exact: true }).click();
  await endsWith(() => seen(page).getByRole('button', { name: 'Freeze the frame' }).click());
  await seen(page).getByRole('button', { name: 'Back to the camera' }).click();
  await expect(video).toBeVisible();
  await browser.close();
});
