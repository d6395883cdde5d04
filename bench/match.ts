/*
 * Plays one race between a learner in a browser page and a rival on a bare socket, and measures
 * how soon the rival's answers show on the page and how many frames drop meanwhile. The rival
 * joins by the invite code read from the page, and the kana list from its start event serves both
 * players. `watchRival` goes into the page before the first answer and collects times in the
 * global `seen`, which is read once both have finished. Moments of sending and drawing both come
 * from Date.now, since they are compared between two processes.
 */
import type { Page } from '@playwright/test';
import { io, type Socket } from 'socket.io-client';

import { seed } from '../server/shared/learners';
import { kanaTable } from '../src/core/text/kana-table';
import { median, server, signIn, type Bench } from './bench';

const romaji = new Map(kanaTable().map((entry) => [entry.kana, entry.romaji]));

/** Two race through kana: a learner on a slow phone, and a rival who knows them all. */
export const bench: Bench = async ({ address, openPhone }) => {
  const page = await openPhone();
  await signIn(page, address);
  await page.goto(`${address}/play/versus`);
  await page.getByRole('button', { name: 'Kana Blitz' }).click();
  await page.getByRole('button', { name: /^Custom Room/ }).click();
  const inviteCode = await page.getByText(/^[A-Z2-9]{6}$/).textContent();

  const rival = await signedInSocket('budi@velunkora.test');
  // Starts to listen before the rival joins, and is awaited only after both are ready. A listener
  // added later could miss the start, which brings the questions.
  const questions = begun(rival);
  rival.emit('versus:join', { inviteCode });
  // `nth` counts from zero, so this waits for a second player who is not ready.
  await page.getByText('Not ready').nth(1).waitFor();
  rival.emit('versus:ready');
  await page.getByRole('button', { name: 'Ready up' }).click();
  const kana = await questions;
  await page.getByRole('heading', { name: /^Question 1 / }).waitFor();

  await page.evaluate(watchRival);
  // Both play side by side; only the rival's sending times are kept.
  const [sentAt] = await Promise.all([answerAll(rival, kana), type(page, kana)]);
  const { drawnAt, frames } = await page.evaluate(() => (globalThis as unknown as Watched).seen);
  rival.emit('versus:forfeit');
  rival.close();
  await page.close();
  // Takes the first drawing at or after each answer: sent at 1000 with drawings at 990 and 1032
  // gives 32 ms. An answer that no drawing follows counts as Infinity.
  const delays = sentAt.map((sent) => (drawnAt.find((drawn) => drawn >= sent) ?? Infinity) - sent);
  // A gap of 50 ms spans three frames at 60 Hz, so two were missed; one of 16.7 ms gives none. The
  // lower bound of 0 keeps very short gaps from counting as -1.
  const missed = frames.reduce(
    (sum, gap) => sum + Math.max(0, Math.round(gap / (1000 / 60)) - 1),
    0,
  );
  return [
    ["from the rival's answer to its score on the screen (at most 50)", median(delays), 'ms'],
    ['dropped frames while both play', (missed / (missed + frames.length)) * 100, '%'],
  ];
};

async function signedInSocket(email: string): Promise<Socket> {
  // The address comes after the spread, so it replaces the one in `seed` while the other fields
  // stay.
  const body = JSON.stringify({ ...seed, email });
  const headers = { 'content-type': 'application/json' };
  const reply = await fetch(`${server}/auth/login`, { method: 'POST', headers, body });
  const { data } = (await reply.json()) as { readonly data: { readonly token: string } };
  return io(server, { transports: ['websocket'], auth: { token: data.token } });
}

const begun = (socket: Socket) =>
  new Promise<readonly string[]>((done) => {
    socket.once('versus:start', ({ questions }: { questions: readonly { kana: string }[] }) =>
      done(questions.map(({ kana }) => kana)),
    );
  });

/** Gives when each answer left. */
async function answerAll(rival: Socket, kana: readonly string[]): Promise<readonly number[]> {
  const sentAt: number[] = [];
  for (const [questionIndex, one] of kana.entries()) {
    await new Promise((done) => setTimeout(done, 400));
    sentAt.push(Date.now());
    rival.emit('versus:answer', { questionIndex, answer: romaji.get(one), timeMs: 400 });
  }
  // Leaves the last answer time to be drawn before `seen` is read.
  await new Promise((done) => setTimeout(done, 400));
  return sentAt;
}

/** The learner knows them as well, and answers at another pace. */
async function type(page: Page, kana: readonly string[]): Promise<void> {
  for (const one of kana.slice(0, 30)) {
    // A kana that the table lacks types nothing, but Enter is still pressed.
    await page.keyboard.type(romaji.get(one) ?? '', { delay: 60 });
    await page.keyboard.press('Enter');
    await page.waitForTimeout(300);
  }
}

interface Watched {
  seen: { readonly drawnAt: number[]; readonly frames: number[] };
}

/** Runs in the page: notes when the rival's figures change, and how long each frame takes. */
function watchRival(): void {
  const seen: Watched['seen'] = { drawnAt: [], frames: [] };
  (globalThis as unknown as Watched).seen = seen;
  // Takes an entry that is really visible, as the page may hold hidden ones with the same name.
  const chip = [...document.querySelectorAll('li')].find(
    (one) => one.checkVisibility() && one.textContent.startsWith('Budi'),
  );
  if (!chip) throw new Error('The rival is not on the page.');
  const changes = new MutationObserver(() => {
    // The timer set inside the frame callback fires after that frame has been rendered, so the
    // time noted is that of the picture and not of the change in the document.
    requestAnimationFrame(() => setTimeout(() => seen.drawnAt.push(Date.now())));
  });
  changes.observe(chip, { childList: true, characterData: true, subtree: true, attributes: true });
  let last = performance.now();
  const next = (now: number) => {
    seen.frames.push(now - last);
    last = now;
    requestAnimationFrame(next);
  };
  requestAnimationFrame(next);
}
