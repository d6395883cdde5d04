/*
 * Drives the app in a browser through getting into an account and out of it: by password, through
 * an outside provider's popup, by a link from a mail, and against a suspension or an ended
 * session. Where a test needs the server in a special state, it sets that through `server.set`
 * before the step that meets it. A visible main navigation counts as being signed in, and the
 * heading "Sign in", matched exactly, as being signed out. The last two tests go on from there, to
 * what is left for the next learner on the device and to changing a username.
 */
import { seed } from '../server/shared/learners';
import { expect, holdTime, keptOnDevice, seen, sendPassword, signIn, test } from './fixtures';

const navigation = { name: 'Main' };

test('a password that is wrong, then right; the next start needs no connection', async ({
  page,
  context,
}) => {
  await page.goto('/settings');
  const form = seen(page);
  // The address goes in with a space on either side, and after the refused try the field must hold
  // it without them.
  await form.getByLabel('Email').fill(` ${seed.email} `);
  // Enter comes here while the password is still empty. It must leave the form standing, because
  // the password is filled in right after.
  await form.getByLabel('Email').press('Enter');
  const password = form.getByRole('textbox', { name: 'Password' });
  await password.fill('something');
  await password.press('Enter');
  await expect(form.getByRole('alert')).toContainText("That email and password don't match.");
  await expect(form.getByLabel('Email')).toHaveValue(seed.email);
  await expect(password).toBeFocused(); // the next try begins there

  await password.fill(seed.password);
  await form.getByRole('button', { name: 'Sign in', exact: true }).click();
  // The form was met at /settings, not at an address of its own, so signing in has to leave the
  // learner on the page first asked for.
  await expect(page).toHaveURL(/\/settings$/);

  // This has to finish before the connection goes: the reload below can be answered only from what
  // the browser already holds.
  await keptOnDevice(page);
  await context.setOffline(true);
  await page.reload();
  await expect(page.getByRole('navigation', navigation)).toBeVisible();
  await expect(page).toHaveURL(/\/settings$/);
});

test('an outside account, refused and then allowed', async ({ page }) => {
  await page.goto('/auth/login');
  // The wait for the popup begins before the click and is awaited after it. Begun afterwards, it
  // could miss a popup that is already open.
  const refusing = page.waitForEvent('popup');
  await page.getByRole('button', { name: 'Continue with GitHub' }).click();
  await (await refusing).getByRole('link', { name: 'Refuse' }).click();
  await expect(page.getByRole('alert')).toContainText('Nothing on your account changed.');

  const allowing = page.waitForEvent('popup');
  await page.getByRole('button', { name: 'Continue with Google' }).click();
  const popup = await allowing;
  await popup.getByRole('link', { name: 'Allow' }).click();
  await page.getByRole('button', { name: 'Skip' }).click();
  await expect(page.getByRole('navigation', navigation)).toBeVisible();
  // `isClosed` answers at once without waiting, so it is asked again until the popup has gone.
  await expect.poll(() => popup.isClosed()).toBe(true);
});

test('a link that nobody here has asked for leads to another try, which leads on', async ({
  page,
}) => {
  // Opens the API's own address with no sign-in begun in the app, and has to end on the app's
  // error page, from which a normal sign-in must still work.
  await page.goto(`http://localhost:${process.env.API_PORT}/auth/github/grant`);
  await expect(page).toHaveURL(/\/auth\/error$/);
  const allowing = page.waitForEvent('popup');
  await page.getByRole('button', { name: 'Continue with Google' }).click();
  await (await allowing).getByRole('link', { name: 'Allow' }).click();
  await page.getByRole('button', { name: 'Skip' }).click();
  await expect(page.getByText('Welcome, Sari')).toBeVisible();
});

test('the page of a sign-in that is over leads back to the form', async ({ page, server }) => {
  await page.goto('/auth/callback');
  await expect(page.getByRole('heading', { name: 'Sign in', exact: true })).toBeVisible();

  const body = { ok: false, error: 'ACCOUNT_SUSPENDED' };
  // Set before the popup is allowed to go on, so that the question who has signed in is answered
  // with 403 and this body.
  await server.set('faults', { path: '/auth/me', status: 403, body });
  const allowing = page.waitForEvent('popup');
  await page.getByRole('button', { name: 'Continue with GitHub' }).click();
  const popup = await allowing;
  // With the page that opened it gone, the popup has nobody to hand the result to and must show
  // the outcome itself.
  await page.close();
  await popup.getByRole('link', { name: 'Allow' }).click();
  await expect(popup.getByRole('heading', { name: 'This account is suspended' })).toBeVisible();
});

test('a forgotten password is replaced through the link in the mail', async ({ page }) => {
  await page.goto('/auth/forgot-password');
  await page.getByLabel('Email').fill(seed.email);
  await page.getByRole('button', { name: 'Send reset link' }).click();
  // `innerText` keeps the line breaks as they are shown, and the split below relies on them: the
  // link is the last line of the notice.
  const notice = await page.getByRole('status').filter({ hasText: 'http' }).innerText();

  // `split` gives at least one piece, so the empty fallback merely satisfies the type of `at`.
  await page.goto(notice.split('\n').at(-1) ?? '');
  await page.getByLabel('New password').fill('kucing-hitam');
  await page.getByLabel('Confirm password').fill('kucing-putih');
  await page.getByRole('button', { name: 'Save password' }).click();
  await expect(page.getByRole('alert')).toContainText("The two passwords don't match.");
  // Just the confirmation is typed again, so the first field must have kept its value through the
  // refused try.
  await page.getByLabel('Confirm password').fill('kucing-hitam');
  await page.getByRole('button', { name: 'Save password' }).click();
  await page.getByRole('button', { name: 'Sign in now' }).click();

  // Getting in with the new password is the proof that the replacement reached the server.
  await sendPassword(page, seed.email, 'kucing-hitam');
  await expect(page.getByRole('navigation', navigation)).toBeVisible();
});

test('a blocked learner is told why, and can leave the account', async ({ page }) => {
  await page.goto('/auth/login');
  await sendPassword(page, 'suspended@velunkora.test');
  await expect(page.getByRole('heading', { name: 'This account is suspended' })).toBeVisible();
  await expect(page.getByText('Reason recorded: Unkind messages')).toBeVisible();
  await page.getByRole('button', { name: 'Sign out' }).click();
  await expect(page.getByRole('heading', { name: 'Sign in', exact: true })).toBeVisible();
});

test('a session that has ended leads back to sign-in, and on to the page', async ({
  page,
  server,
}) => {
  await signIn(page);
  // The change is made on the server alone. The browser still holds what it got at sign-in and
  // learns that it no longer counts when the next page loads.
  await server.set('learner', { email: seed.email, tokenNumber: 9 });
  await page.goto('/settings/study');
  await expect(page.getByRole('heading', { name: 'Sign in', exact: true })).toBeVisible();
  await sendPassword(page, seed.email);
  // The address asked for before the form came up must have been remembered across the sign-in.
  await expect(page).toHaveURL(/\/settings\/study$/);
});

test('the next learner on the device finds nothing of the one before', async ({ page, server }) => {
  // Two buttons carry the same name, one on the page and one in the dialog that confirms, so the
  // second is looked up inside the dialog. It returns once the form is shown, when the next
  // learner can begin.
  const signOut = async () => {
    await page.goto('/settings/account');
    await page.getByRole('button', { name: 'Sign out' }).click();
    await page.getByRole('dialog').getByRole('button', { name: 'Sign out' }).click();
    await expect(page.getByRole('heading', { name: 'Sign in', exact: true })).toBeVisible();
  };
  await signIn(page);
  await expect(page.getByText('Welcome back, Dewi')).toBeVisible();
  // Keys and values are joined into one text, so the two checks hold for whatever key something
  // might be kept under.
  const kept = await page.evaluate(() => JSON.stringify(Object.entries(localStorage)));
  expect(kept).not.toContain(seed.email);
  expect(kept).not.toContain('eyJ'); // how every token begins

  // An answer that is still on its way when its learner leaves.
  await server.set('faults', { path: '/api/flashcard/hub', delay: 1500 });
  await signOut();
  await page.goto('/auth/login');
  await sendPassword(page, 'budi@velunkora.test');
  await page.getByRole('button', { name: 'Skip' }).click();
  await expect(page.getByText('Welcome, Budi')).toBeVisible();
  const tour = page.getByRole('dialog', { name: /^Step 1 of/ });
  await tour.getByRole('button', { name: 'Skip' }).click();
  // Questions and tour take their history entries with them; a page opened meanwhile would be cut short.
  const position = () => page.evaluate(() => (history.state as { position: number }).position);
  await expect.poll(position).toBe(0);
  await page.goto('/flashcard');
  const words = page.getByRole('region', { name: 'Vocabulary' });
  // One digit means 0 to 9. A count such as 24, left over from the learner before, would not
  // match.
  await expect(words.getByRole('definition').last()).toHaveText(/^\d$/); // a day's new words, and none of hers
  await signOut();
});

test('a learner chooses another username', async ({ page }) => {
  await signIn(page);
  await page.goto('/settings/account');
  await page.getByRole('button', { name: '@dewi' }).click();
  const sheet = page.getByRole('dialog');
  // A locator looks its element up anew at each use, so `sheet` and `name` also serve when the
  // sheet is opened a second time below.
  const name = sheet.getByRole('textbox', { name: 'Username' });
  await expect(name).toBeFocused();
  await name.fill('admin');
  await sheet.getByRole('button', { name: 'Save username' }).click();
  await expect(sheet.getByRole('alert')).toHaveText(/^That username isn't available/);
  // Typing is corrected in the field itself: capitals become small, the space and the exclamation
  // mark go, the underscore and the digit stay.
  await name.fill('De Wi_7!');
  await expect(name).toHaveValue('dewi_7');
  await holdTime(page, async () => {
    await sheet.getByRole('button', { name: 'Save username' }).click();
    await expect(page.getByText('Username updated')).toBeVisible();
  });
  await expect(sheet).toBeHidden();

  await page.getByRole('button', { name: '@dewi_7' }).click();
  await name.fill('dewi');
  await name.press('Enter');
  // Going back to the old name straight after a change is refused until a date. `\s` also accepts
  // a non-breaking space, which formatted dates may contain.
  await expect(sheet.getByRole('alert')).toHaveText(/^Locked until \w{3}\s\d+,\s\d{4}$/);
});
