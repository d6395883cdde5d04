import { expect, signIn, test } from './fixtures';

declare global {
  interface Window {
    refused: string[];
  }
}

test('the page runs only its own scripts, and talks only to its own server', async ({ page }) => {
  await page.addInitScript(() => {
    window.refused = [];
    addEventListener('securitypolicyviolation', ({ effectiveDirective }) =>
      window.refused.push(effectiveDirective),
    );
  });
  await signIn(page);
  await page.goto('/flashcard');
  const words = page.getByRole('region', { name: 'Vocabulary' });
  await expect(words.getByText(/^\d+$/).first()).toBeVisible();
  const portrait = 'https://pictures.example/portrait.svg';
  await page.route(portrait, (route) =>
    route.fulfill({
      contentType: 'image/svg+xml',
      body: '<svg xmlns="http://www.w3.org/2000/svg"/>',
    }),
  );
  const load = (address: string) =>
    page.evaluate(async (src) => {
      const image = new Image();
      image.src = src;
      await image.decode();
    }, address);
  await load(portrait);
  await page.evaluate(async (port) => {
    const socket = new WebSocket(`ws://localhost:${port}/socket.io/`);
    await new Promise((done) => (socket.onerror = socket.onopen = done));
  }, process.env.API_PORT);
  expect(await page.evaluate(() => window.refused)).toEqual([]);

  const refused = await page.evaluate(async () => {
    document.body.insertAdjacentHTML('beforeend', '<img src="/none" onerror="document.title = 0">');
    const script = document.createElement('script');
    script.text = 'document.title = 0';
    document.body.append(script);
    await fetch('https://elsewhere.example/').catch(() => {});
    while (window.refused.length < 3) await new Promise((done) => setTimeout(done, 20));
    return window.refused.toSorted();
  });
  expect(refused).toEqual(['connect-src', 'script-src-attr', 'script-src-elem']);
  await expect(page).toHaveTitle(/Velunkora/);
});
