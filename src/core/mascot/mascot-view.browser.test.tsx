/*
 * Checks in a real browser what can be seen, heard and counted of a mascot: its box, its pixels,
 * its label, and whether it goes on painting. `show` gives each view its own preferences, read
 * from the browser's storage, and a presence that tells whether its page is in front. Living
 * mascots are judged by counting the pictures their animator announces.
 */
import '../design/base.css';
import type { ReactNode } from 'react';
import { beforeEach, expect, test } from 'vitest';
import { render } from 'vitest-browser-react';
import { page } from 'vitest/browser';

import { Prefs, prefsProvider } from '../platform/prefs';
import { outsidePages, Presence, RouterScope } from '../router/context';
import { topPage } from '../router/page';
import { Router } from '../router/router';
import { Container } from '../state/container';
import { override } from '../state/provider';
import { ProviderScope } from '../state/react';
import { MascotAnimator } from './animator';
import { MascotLimitsScope } from './mascot-limits';
import { MascotView } from './mascot-view';

// The preferences live in real storage, so a mascot switched off in one test would stay hidden in
// the next.
beforeEach(() => localStorage.clear());

/**
 * By default the view counts as shown and as outside any page, so only the test of pages and
 * sheets needs a router.
 */
const show = (view: ReactNode, presence = { id: outsidePages, shown: true }) => (
  <ProviderScope
    container={new Container([override(prefsProvider, () => new Prefs(localStorage))])}
  >
    <Presence value={presence}>{view}</Presence>
  </ProviderScope>
);

/** How much of its box is painted. */
function painted(): number {
  // Looks at the first canvas in the document only.
  const canvas = document.querySelector('canvas')!;
  const { data } = canvas.getContext('2d')!.getImageData(0, 0, canvas.width, canvas.height);
  let count = 0;
  // Each pixel has four bytes, and the fourth is its opacity, hence the start at 3. If 20 of 100
  // pixels are not fully transparent, the result is 0.2.
  for (let at = 3; at < data.length; at += 4) if (data[at]! > 0) count += 1;
  return count / (data.length / 4);
}

test('a still mascot keeps its place free until it is drawn, and tells only what is worth telling', async () => {
  await render(
    show(
      <>
        <MascotView state="teachWarn" size={40} semanticLabel="Careful" />
        <MascotView state="winCorrect" size={40} semanticLabel="Right" />
      </>,
    ),
  );
  // Found by its role, so this also proves that the label is told.
  const mascot = page.getByRole('img', { name: 'Careful' });
  // Checked before waiting for any paint: the size comes from the style of the box, so the text
  // around it does not jump later.
  expect(mascot.element().getBoundingClientRect()).toMatchObject({ width: 40, height: 40 });
  await expect.poll(painted).toBeGreaterThan(0.1);
  // Both mascots have a label, but the second state is not one that informs, so it is hidden from
  // screen readers and does not count here.
  expect(page.getByRole('img').elements()).toHaveLength(1);
});

test('who hides the mascots sees none, and no gap', async () => {
  // Has to be stored before rendering, so that the mascot is missing from the start.
  localStorage.setItem('velunkora_mascot_enabled', 'off');
  const { container } = await render(show(<MascotView state="ambientIdle" />));
  expect(container.querySelector('canvas, span')).toBeNull();
});

test('nobody sees a mascot while the server hides them all', async () => {
  // Without `as const` the intensity would widen to a plain string and no longer fit the limits.
  const limits = { isShown: false, moves: true, jokes: true, liveliest: 'hype' } as const;
  const { container } = await render(
    <MascotLimitsScope limits={limits}>
      {show(<MascotView state="ambientIdle" instead="gone" />)}
    </MascotLimitsScope>,
  );
  // The whole markup is compared, so even an empty wrapper around the replacement would fail.
  expect(container.innerHTML).toBe('gone');
});

// Goes through both ways of being out of sight, and checks after each that the mascot starts
// again.
test('a living mascot moves in sight, and does nothing at all behind a page or a sheet', async () => {
  const animator = new MascotAnimator();
  let pictures = 0;
  // Watches from outside the component, so pictures are counted whether or not a canvas shows
  // them.
  animator.watch(() => (pictures += 1));
  const router = new Router({ places: { '/': { branch: 0 } }, roots: ['/'] });
  // The mascot has to carry the id of the router's top page, or a sheet above that page would mean
  // nothing to it.
  const id = topPage(router.state)!.id;
  const view = (shown = true) => (
    <RouterScope router={router}>
      {show(<MascotView animator={animator} />, { id, shown })}
    </RouterScope>
  );
  // Counts from where it stands now, so pictures from an earlier phase cannot pass for new ones.
  // More than 10 are asked for, so a last picture or two is not taken for life.
  const moves = async () => {
    const before = pictures;
    await expect.poll(() => pictures).toBeGreaterThan(before + 10);
  };
  const drawnInAWhile = async () => {
    const before = pictures;
    await new Promise((resolve) => setTimeout(resolve, 200));
    return pictures - before;
  };
  // Tries stretches of 200 ms until one passes without a picture, as one may still be on its way
  // when the mascot is told to stop.
  const rests = () => expect.poll(drawnInAWhile).toBe(0);
  const { rerender } = await render(view());
  await moves();
  await rerender(view(false));
  await rests();
  await rerender(view());
  await moves();
  // Not awaited, because the sheet has to stay open during the check and is closed by `pop` below.
  // `shown` is still true here, so it is the sheet alone that brings the mascot to rest.
  void router.present(() => null, 'sheet');
  await rests();
  router.pop();
  await moves();
});
