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

/** Japanese books are printed in columns. */
type Writing = 'horizontal-tb' | 'vertical-rl';

/** A second browser, whose camera looks at a printed page. */
export async function openBefore(
  printed: readonly string[],
  { page, playwright, launchOptions }: Printer,
  testInfo: TestInfo,
  writing?: Writing,
): Promise<Browser> {
  const file = testInfo.outputPath('page.mjpeg');
  await page.goto('/');
  await film(page, file, printed, writing);
  return playwright.chromium.launch({ ...launchOptions, args: cameraArgs(file) });
}

/** What a browser needs whose camera looks at that film. */
export const cameraArgs = (file: string): string[] => [
  '--use-fake-device-for-media-stream',
  '--use-fake-ui-for-media-stream',
  `--use-file-for-fake-video-capture=${file}`,
];

/** Films a printed page. `page` shows the application, whose fonts are taken. */
export async function film(
  page: Page,
  file: string,
  printed: readonly string[],
  writing: Writing = 'horizontal-tb',
): Promise<void> {
  await page.setViewportSize({ width: 1280, height: 720 });
  const hasFont = () => Array.from(document.fonts).some(({ family }) => family.includes('Noto'));
  await page.waitForFunction(hasFont); // its list comes after the first page
  await page.evaluate(
    async ([mode, ...lines]) => {
      document.body.innerHTML = `<p lang="ja">${lines.join('<br>')}</p>`;
      document.body.style.cssText = `padding: 20px 40px; font-size: 44px; line-height: 1.9; background: #fff; writing-mode: ${mode}`;
      await document.fonts.load("44px 'Noto Sans JP Variable'", lines.join(''));
    },
    [writing, ...printed],
  );
  const picture = await page.screenshot({ type: 'jpeg', quality: 90 });
  writeFileSync(file, Buffer.concat(Array.from({ length: 10 }, () => picture)));
}
