import type { Locator } from '@playwright/test';

import { expect, keptOnDevice, seen, signIn, test } from './fixtures';
import { Pen, touch } from './pen';

const practise = (characters: string) => `/draw/practice?chars=${characters}&intent=custom`;

test('a character that is written well is counted, and leads to the next', async ({ page }) => {
  await signIn(page);
  await page.goto('/draw');
  const hub = seen(page);
  await hub.getByRole('button', { name: 'Kanji', exact: true }).click();
  await hub.getByRole('button', { name: '木', exact: true }).click();
  await hub.getByRole('button', { name: /^Free practice/ }).click();
  const practice = seen(page);
  const paper = practice.getByRole('application', { name: 'Writing area for 木' });
  await expect(practice.getByText('Stroke 1 of 4')).toBeVisible();
  const pen = await Pen.over(page, paper, '木');
  await pen.write(pen.stroke(0));
  await expect(practice.getByText('Stroke 2 of 4')).toBeVisible();
  for (const stroke of [1, 2, 3]) await pen.write(pen.stroke(stroke));
  await expect(practice.getByText('Correct (+2 XP)')).toBeVisible();
  await expect(practice.getByText('1/10 correct traces')).toBeVisible();
  await practice.getByRole('button', { name: 'Finish' }).click();
  await expect(practice.getByText('XP earned')).toBeVisible();
});

test('wrong order and wrong direction are mistakes, and four are too many', async ({ page }) => {
  await signIn(page);
  await page.goto(practise('木'));
  const practice = seen(page);
  const paper = practice.getByRole('application');
  await expect(paper).toBeVisible();
  const pen = await Pen.over(page, paper, '木');
  await pen.write(pen.stroke(1));
  await expect(practice.getByText('Mistake count 1')).toBeVisible();
  await pen.write(pen.stroke(0).toReversed());
  await expect(practice.getByText('Wrong direction').last()).toBeVisible();
  await pen.write(pen.stroke(3));
  await expect(practice.getByText('Write bigger')).toBeVisible();
  await pen.write(pen.stroke(3));
  await pen.writeAll();
  await expect(practice.getByText('4 mistakes, try again')).toBeVisible();
  await practice.getByRole('button', { name: 'Try again' }).click();
  await expect(practice.getByText('Stroke 1 of 4')).toBeVisible();
  await pen.writeAll();
  await expect(practice.getByText('Correct (+2 XP)')).toBeVisible();
});

test('another try brings back all of the hub', async ({ page, server }) => {
  await signIn(page);
  await server.set('faults', { path: '/api/draw/', times: 2, status: 500 });
  await page.goto('/draw');
  await seen(page).getByRole('button', { name: 'Try again' }).click();
  await expect(seen(page).getByRole('button', { name: 'あ', exact: true })).toBeVisible();
  await expect(seen(page).getByRole('button', { name: /^Learn new/ })).toBeEnabled();
});

test.describe('on a small phone', () => {
  test.use({ viewport: { width: 320, height: 640 } });

  test('nothing has to be scrolled to write', async ({ page }) => {
    await signIn(page);
    await page.goto(practise('休'));
    const practice = seen(page);
    await expect(practice.getByRole('application')).toBeInViewport({ ratio: 1 });
    await expect(practice.getByText('0/10 correct traces')).toBeInViewport({ ratio: 0.9 });
  });

  test('the verdict is seen beside the paper, whichever way the phone is held', async ({
    page,
  }) => {
    await signIn(page);
    await page.goto(practise('生二')); // with a dozen readings
    const practice = seen(page);
    const paper = practice.getByRole('application');
    const expectInSight = async (thing: Locator) => {
      for (const [width, height] of [
        [844, 390],
        [568, 320],
        [320, 568],
      ] as const) {
        await page.setViewportSize({ width, height });
        await expect(paper).toBeInViewport({ ratio: 1 });
        await expect(thing).toBeInViewport({ ratio: 1 });
      }
    };
    await expect(paper).toBeVisible();
    const pen = await Pen.over(page, paper, '生');
    await pen.write(pen.stroke(1));
    await expectInSight(practice.getByText('Stroke 1 of 5'));
    await (await Pen.over(page, paper, '生')).writeAll();
    await expectInSight(practice.getByText('Correct (+2 XP)'));
    await expectInSight(practice.getByRole('button', { name: 'Next character' }));
  });

  test('a guest is invited to sign in, and has the paper under the hand all the same', async ({
    page,
  }) => {
    await page.goto(practise('休'));
    const practice = seen(page);
    await expect(practice.getByRole('button', { name: 'Sign in to save' })).toBeAttached();
    await expect(practice.getByRole('application')).toBeInViewport({ ratio: 1 });
  });
});

test.describe('with fingers', () => {
  test.use({ hasTouch: true });

  test('a second finger begins anew, and a stroke may leave the paper', async ({ page }) => {
    await page.goto(practise('二'));
    const practice = seen(page);
    const paper = practice.getByRole('application');
    await expect(paper).toBeVisible();
    await paper.scrollIntoViewIfNeeded();
    const pen = await Pen.over(page, paper, '二');
    const client = await page.context().newCDPSession(page);
    const [palm = [0, 0]] = pen.stroke(1);
    const line = pen.stroke(0);
    const [start = [0, 0]] = line;
    await touch(client, 'touchStart', palm);
    await touch(client, 'touchStart', palm, start);
    for (const place of line) await touch(client, 'touchMove', palm, place);
    await touch(client, 'touchEnd', palm);
    await touch(client, 'touchEnd');
    await expect(practice.getByText('Stroke 2 of 2')).toBeVisible();
    await expect(practice.getByText('Mistake count')).toHaveCount(0);

    const box = await paper.boundingBox();
    const [x, y] = pen.stroke(1).at(-1) ?? [0, 0];
    const outside = [(box?.x ?? 0) + (box?.width ?? 0) + 10, y] as const;
    expect(outside[0]).toBeGreaterThan(x);
    await pen.write([...pen.stroke(1), outside]);
    await expect(practice.getByText('Correct', { exact: true })).toBeVisible();
  });
});

test('what is written without a connection is not lost', async ({ page, context, server }) => {
  await signIn(page);
  await keptOnDevice(page);
  await page.goto(practise('二あ'));
  const practice = seen(page);
  const paper = practice.getByRole('application');
  await expect(paper).toBeVisible();
  const pen = await Pen.over(page, paper, '二');
  await context.setOffline(true);
  await pen.writeAll();
  await expect(practice.getByText('Correct, saved on this device')).toBeVisible();
  await practice.getByRole('button', { name: 'Next character' }).click();
  await expect(practice.getByRole('application', { name: 'Writing area for あ' })).toBeVisible();
  await context.setOffline(false);
  await expect
    .poll(async () => (await server.received('/api/draw/attempt')).map(({ body }) => body))
    .toMatchObject([{ character: '二', mistakes: 0, totalStrokes: 2 }]);
});
