import { useEffect, useState, type ComponentType } from 'react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { render } from 'vitest-browser-react';
import { page as screen, userEvent } from 'vitest/browser';

import { BackHandlerRegistry, BackHandlerRegistryScope, BackHandlerScope } from './back-handlers';
import { bindBrowser } from './browser';
import { RouterScope, useRouter } from './context';
import { lazyScreen } from './lazy-screen';
import type { Page } from './page';
import { Router } from './router';
import { RouterView } from './view';

const places = {
  '/words': { branch: 0 },
  '/words/:id': { branch: 0 },
  '/words/:id/examples': { branch: 0 },
  '/games': { branch: 1 },
  '/games/:id': { branch: 1 },
  '/later': { branch: 1 },
};
const registry = new BackHandlerRegistry();
let router: Router;
let unbind: () => void;
let ended: string[];
let loadLater: () => Promise<ComponentType>;

const start = location.href;
const title = (text: string) => screen.getByRole('heading', { name: text, exact: true });
/** A press while the history is still moving would only stop that move: no finger is so fast. */
async function back(): Promise<void> {
  await atRest();
  history.back();
}

const atRest = () =>
  expect.poll(() => history.state).toEqual({ position: router.depth + (router.isGuarded ? 1 : 0) });

/** Shows where it is, and has something to lose. */
function Plain({ page: { path } }: { page: Page }) {
  const router = useRouter();
  useEffect(() => () => void ended.push(path), [path]);
  return (
    <main>
      <h1>{path}</h1>
      <input aria-label={`Note on ${path}`} />
      <button type="button" onClick={() => void router.push(`${path}/examples`)}>
        Examples
      </button>
      {path.startsWith('/games/') && <BackHandlerScope onBack={() => router.pop()} />}
    </main>
  );
}

async function open(location: string, whileDrawn = () => {}): Promise<void> {
  router = new Router({ places, roots: ['/words', '/games'] }, location);
  unbind = bindBrowser(router);
  const Later = lazyScreen(() => loadLater());
  await render(
    <RouterScope router={router}>
      <BackHandlerRegistryScope registry={registry}>
        <RouterView
          shell={({ children }) => children}
          screen={(page) => {
            whileDrawn();
            return page.pattern === '/later' ? <Later /> : <Plain page={page} />;
          }}
        />
      </BackHandlerRegistryScope>
    </RouterScope>,
  );
}

beforeEach(() => {
  ended = [];
});

afterEach(async () => {
  // A move of the history that is still under way would be a back press in the next test.
  await atRest();
  unbind();
  history.replaceState(null, '', start);
});

test('back presses go down the pages below a link, and the address follows', async () => {
  await open('/words/7/examples');
  for (const path of ['/words/7', '/words']) {
    await back();
    await expect.element(title(path)).toBeVisible();
    await expect.poll(() => location.pathname).toBe(path);
  }
});

test('a move made while the first page is still being drawn is not missed', async () => {
  await open('/words/7', () => {
    if (router.location === '/words/7') router.go('/games');
  });
  await expect.element(title('/games')).toBeVisible();
});

test('a branch that is shown again is as it was left', async () => {
  await open('/words/7');
  await screen.getByLabelText('Note on /words/7').fill('mizu');
  router.show(1);
  await expect.element(title('/games')).toBeVisible();
  await expect.element(title('/words/7')).not.toBeInTheDocument();
  router.show(0);
  await expect.element(screen.getByLabelText('Note on /words/7')).toHaveValue('mizu');
  expect(ended).toEqual([]);
});

test('a guard holds every back press until it lets go', async () => {
  await open('/words/7');
  const pressed = vi.fn();
  const remove = router.setGuard({ holds: () => true, pressed });
  for (const times of [1, 2, 3]) {
    await back();
    await expect.poll(() => pressed).toHaveBeenCalledTimes(times);
  }
  await expect.element(title('/words/7')).toBeVisible();
  await atRest();
  remove();
  await back();
  await expect.element(title('/words')).toBeVisible();
});

test('the focus goes to the title of a new page, and back to where it was', async () => {
  await open('/words/7');
  await screen.getByRole('button', { name: 'Examples' }).click();
  await expect.element(title('/words/7/examples')).toHaveFocus();
  await userEvent.keyboard('{Tab}');
  await expect.element(screen.getByLabelText('Note on /words/7/examples')).toHaveFocus();
  router.back();
  await expect.element(screen.getByRole('button', { name: 'Examples' })).toHaveFocus();
});

test('the focus of a page that is still loading goes to its title when that is there', async () => {
  let arrive = () => {};
  loadLater = async () => () => {
    const [isLoading, load] = useState(true);
    arrive = () => load(false);
    return isLoading ? <p>Loading</p> : <h1>Arrived</h1>;
  };
  await open('/games');
  router.go('/later');
  await expect.element(screen.getByText('Loading')).toBeVisible();
  arrive();
  await expect.element(title('Arrived')).toHaveFocus();
});

test('the browser calls each page by its heading, also when it is shown again', async () => {
  await open('/words/7');
  const called = (name: string) => expect.poll(() => document.title).toBe(`${name} · Velunkora`);
  await called('/words/7');
  router.show(1);
  await called('/games');
  router.show(0);
  await called('/words/7');
});

test('only the page that is shown is asked about a back press', async () => {
  await open('/games/3');
  await expect.poll(() => registry.hasEntries).toBe(true);
  void router.push('/words/7');
  await expect.poll(() => registry.hasEntries).toBe(false);
  router.back();
  await expect.poll(() => registry.hasEntries).toBe(true);
  expect(registry.dispatchBackPress()).toBe(true);
  expect(router.location).toBe('/games');
});

test('a page stays until the code of the next has arrived', async () => {
  let arrive!: (screen: ComponentType) => void;
  const code = new Promise<ComponentType>((resolve) => (arrive = resolve));
  loadLater = () => code;
  await open('/games');
  void router.push('/later');
  await new Promise((resolve) => setTimeout(resolve, 100));
  await expect.element(title('/games')).toBeVisible();
  arrive(() => <h1>Arrived</h1>);
  await expect.element(title('Arrived')).toBeVisible();
});
