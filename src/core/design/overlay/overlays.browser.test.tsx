/*
 * Draws a small app in a real browser and checks how an open sheet gets on with focus, router,
 * theme and notices. Before a test, the setup builds a new router and container and taps Choose,
 * so the test begins with the sheet Decks open. Results come back through variables of the module:
 * choose writes to answer, Device hands out turnDark, and undo counts presses. The clock stands
 * still until a test moves it, which makes the four seconds of a notice exact.
 */
import '../base.css';
import { useEffect, useState, type ReactNode } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import { render } from 'vitest-browser-react';
import { page, userEvent } from 'vitest/browser';

import { defaultPalette } from '../../models/palettes';
import { clockProvider } from '../../platform/clock';
import { HeldClock } from '../../platform/held-clock';
import { RouterScope } from '../../router/context';
import { Router } from '../../router/router';
import { RouterView } from '../../router/view';
import { Container } from '../../state/container';
import { override } from '../../state/provider';
import { ProviderScope } from '../../state/react';
import { both } from '../../text/language';
import { Button } from '../components/button';
import { ThemeScope } from '../theme/theme-scope';
import { buildThemeTokens } from '../theme/tokens';
import { NoticeHost, noticeProvider } from './notices';
import { useOverlays, type Overlays } from './overlays';

const clock = new HeldClock();
let router: Router;
let container: Container;
let answer: string | undefined;
let turnDark: () => void;
/**
 * Nothing here clears its count, so the test that expects a single call holds as long as no other
 * test presses Undo.
 */
const undo = vi.fn();

const Home = () => {
  const overlays = useOverlays();
  return <Button onTap={() => void choose(overlays)}>Choose</Button>;
};

/** Speaks as soon as it is drawn, as what follows a deleted account does. */
function Next() {
  const overlays = useOverlays();
  useEffect(() => overlays.notice(both('Done', 'Selesai')), [overlays]);
  return null;
}

function Device({ children }: { children: ReactNode }) {
  const [mode, turn] = useState<'light' | 'dark'>('light');
  useEffect(() => {
    turnDark = () => turn('dark');
  }, []);
  return <ThemeScope tokens={buildThemeTokens(defaultPalette, mode)}>{children}</ThemeScope>;
}

function Broken(): never {
  throw new Error('This test breaks a sheet.');
}

async function choose(overlays: Overlays) {
  // A sheet closed without a result gives undefined. Starting from another value tells that apart
  // from a sheet whose promise has not ended yet.
  answer = 'none yet';
  answer = await overlays.sheet<string>('Decks', (close) => (
    <>
      <Button
        onTap={() => {
          close('words');
          // The first result counts: the row that expects 'words' would fail if this call could
          // still change it.
          close('twice');
        }}
      >
        Words
      </Button>
      <Button
        onTap={() => {
          overlays.notice(both('First', 'Pertama'));
          overlays.notice(both('Second', 'Kedua'), { label: both('Undo', 'Urungkan'), run: undo });
        }}
      >
        Tell
      </Button>
      <Button onTap={() => void overlays.sheet('Words', () => <Broken />)}>Look up</Button>
    </>
  ));
}

const sheet = page.getByRole('dialog', { name: 'Decks' });

beforeEach(async () => {
  // The sheet of the test before may still be on its way out.
  await expect.poll(() => document.querySelector('[data-leaving]')).toBeNull();
  router = new Router({
    places: { '/': { branch: 0 }, '/next': { branch: 1 } },
    roots: ['/', '/next'],
  });
  container = new Container([override(clockProvider, () => clock)]);
  await render(
    <ProviderScope container={container}>
      <RouterScope router={router}>
        <Device>
          <RouterView
            shell={({ children }) => children}
            screen={({ path }) => (path === '/' ? <Home /> : <Next />)}
          />
          <NoticeHost />
        </Device>
      </RouterScope>
    </ProviderScope>,
  );
  await page.getByRole('button', { name: 'Choose' }).click();
  await expect.element(sheet).toBeVisible();
});

test.each([
  ['its answer', 'words', () => page.getByRole('button', { name: 'Words' }).click()],
  ['Escape', undefined, () => userEvent.keyboard('{Escape}')],
  ['a press outside', undefined, () => sheet.click({ position: { x: 200, y: 20 } })],
  ['a back press', undefined, async () => void router.back()],
  ['a pull downward', undefined, pullDown],
])('%s closes a sheet and gives the focus back', async (_, expected, close) => {
  // Without this, focus that never left Choose would pass the check at the end as well.
  await expect.element(sheet).toContainElement(document.activeElement as HTMLElement);
  await close();
  await expect.element(sheet).not.toBeInTheDocument();
  expect(answer).toBe(expected);
  await expect.element(page.getByRole('button', { name: 'Choose' })).toHaveFocus();
  // An open sheet counts as a step that back can take, as the row with router.back() shows.
  // However the sheet was closed, that step must be gone.
  expect(router.canPop).toBe(false);
});

test('a sheet that comes before anybody has touched the page wears no ring', async () => {
  await userEvent.keyboard('{Escape}');
  await expect.element(sheet).not.toBeInTheDocument();
  const untouched = { hasBeenActive: false, isActive: false };
  vi.spyOn(navigator, 'userActivation', 'get').mockReturnValue(untouched);
  // The click comes from script, with no pointer or key, so the page stays as untouched as the
  // mocked value says.
  (page.getByRole('button', { name: 'Choose' }).element() as HTMLElement).click();
  await expect.element(sheet).toBeVisible();
  expect(getComputedStyle(document.activeElement!).outlineStyle).toBe('none');
  await userEvent.keyboard('{Tab}');
  await expect.element(page.getByRole('button', { name: 'Words' })).toHaveFocus();
});

test('a fault in a sheet costs nothing but that sheet', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {}); // React tells of the fault as well
  await page.getByRole('button', { name: 'Look up' }).click();
  const broken = page.getByRole('dialog', { name: 'Words' });
  await expect.element(broken.getByText('This part could not be shown.')).toBeVisible();
  // Two sheets are open here, and Escape may close just the upper one. Its label differs from
  // Decks because useOverlays opens no second box under a label it still has open.
  await userEvent.keyboard('{Escape}');
  await expect.element(broken).not.toBeInTheDocument();
  await expect.element(sheet).toBeVisible();
});

test('an open sheet turns dark with the device', async () => {
  const mode = () => sheet.element().closest<HTMLElement>('[data-mode]')?.dataset.mode;
  expect(mode()).toBe('light');
  turnDark();
  await expect.poll(mode).toBe('dark');
});

test('on a wide screen a sheet stands in the middle', async () => {
  await page.viewport(1000, 800);
  const { top, bottom, left, right } = sheet.element().firstElementChild!.getBoundingClientRect();
  // Opposite edges add up to the full length exactly when the panel is centred: from 250 to 550 in
  // a height of 800 gives 800.
  expect([top + bottom, left + right].map(Math.round)).toEqual([800, 1000]);
  await page.viewport(400, 860);
});

async function pullDown() {
  const grip = sheet.element().querySelector('[class*=grip]');
  // The events have to bubble, since the handler sits on the element around the grip.
  const event = (type: string, clientY: number) =>
    grip?.dispatchEvent(new PointerEvent(type, { clientY, pointerId: 1, bubbles: true }));
  // The pull is 200 pixels. Sheet closes when that is more than 0.3 of its panel's height, which
  // for a panel of 500 is anything over 150, or when the finger leaves faster than 600 pixels a
  // second.
  event('pointerdown', 600);
  event('pointermove', 800);
  event('pointerup', 800);
}

test('a notice can be read above an open sheet, one at a time and for four seconds', async () => {
  await page.getByRole('button', { name: 'Tell' }).click();
  await expect.element(page.getByText('Second')).toBeVisible();
  await expect.element(page.getByText('First')).not.toBeInTheDocument();
  // One millisecond short of the four seconds, and then that last one, so both a shorter and a
  // longer time would fail.
  await clock.pass(3999);
  await expect.element(page.getByText('Second')).toBeVisible();
  await clock.pass(1);
  await expect.element(page.getByText('Second')).not.toBeInTheDocument();
});

test('a notice that comes in the moment in which a sheet closes can be read', async () => {
  router.go('/next');
  await expect.element(page.getByText('Done')).toBeVisible();
  await expect.element(sheet).not.toBeInTheDocument();
});

test('a notice stays while it has the focus', async () => {
  await page.getByRole('button', { name: 'Tell' }).click();
  const action = page.getByRole('button', { name: 'Undo' });
  (action.element() as HTMLElement).focus();
  // Fifteen times the usual four seconds. After the blur, four more must be enough to end the
  // notice.
  await clock.pass(60_000);
  await expect.element(action).toHaveFocus();
  (action.element() as HTMLElement).blur();
  await clock.pass(4000);
  await expect.element(action).not.toBeInTheDocument();
});

test('the action of a notice can be pressed while a sheet is open', async () => {
  await page.getByRole('button', { name: 'Tell' }).click();
  await page.getByRole('button', { name: 'Undo' }).click();
  expect(undo).toHaveBeenCalledOnce();
  // The notice lies outside the sheet, yet a press on it must not count as a press beside the
  // sheet, which would close it.
  await expect.element(sheet).toBeVisible();
});

test('a call can be read beside its long answer on the smallest phone', async () => {
  await page.viewport(320, 640);
  const text = 'Rosarina sudah datang untuk bertanding';
  const label = 'Mulai pertandinganmu';
  const action = { label: both(label, label), run: undo };
  container.control(noticeProvider).call(both(text, text), action);
  // Counts in steps of 20 pixels, so fewer than 4 means that the text stays under 80 pixels high.
  const lines = () => page.getByText(text).element().getBoundingClientRect().height / 20;
  await expect.poll(lines).toBeLessThan(4);
  await page.viewport(400, 860);
});
