import { writeFileSync } from 'node:fs';

import type {
  Browser,
  Page,
  PlaywrightTestArgs,
  PlaywrightWorkerArgs,
  PlaywrightWorkerOptions,
  TestInfo,
} from '@playwright/test';

type Printer = Pick<
  PlaywrightTestArgs & PlaywrightWorkerArgs & PlaywrightWorkerOptions,
  'page' | 'playwright' | 'launchOptions'
>;

/** A second browser, whose camera looks at a printed page. */
export async function openBefore(
  printed: readonly string[],
  { page, playwright, launchOptions }: Printer,
  testInfo: TestInfo,
): Promise<Browser> {
  const file = testInfo.outputPath('page.mjpeg');
  await page.goto('/');
  await film(page, file, printed);
  return playwright.chromium.launch({ ...launchOptions, args: cameraArgs(file) });
}

/** What a browser needs whose camera looks at that film. */
export const cameraArgs = (file: string): string[] => [
  '--use-fake-device-for-media-stream',
  `--use-file-for-fake-video-capture=${file}`,
];

/** Films a printed page. `page` shows the application, whose fonts are taken. */
export async function film(page: Page, file: string, printed: readonly string[]): Promise<void> {
  await page.setViewportSize({ width: 1280, height: 720 });
  const hasFont = () => Array.from(document.fonts).some(({ family }) => family.includes('Noto'));
  await page.waitForFunction(hasFont); // its list comes after the first page
  await page.evaluate(async (lines) => {
    document.body.innerHTML = `<p lang="ja">${lines.join('<br>')}</p>`;
    document.body.style.cssText =
      'padding: 40px; font-size: 44px; line-height: 1.9; background: #fff';
    await document.fonts.load("44px 'Noto Sans JP Variable'", lines.join(''));
  }, printed);
  const picture = await page.screenshot({ type: 'jpeg', quality: 90 });
  writeFileSync(file, Buffer.concat(Array.from({ length: 10 }, () => picture)));
}
