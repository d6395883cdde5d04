import '../design/base.css';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { render } from 'vitest-browser-react';
import { page as screen } from 'vitest/browser';

import { StaggeredColumn } from '../design/motion/staggered-column';
import { RouterScope } from './context';
import { heldMove } from './held-move';
import { SharedHero } from './hero';
import { Router } from './router';
import { RouterView } from './view';

const places = {
  '/words': { branch: 0, motion: 'hub' },
  '/words/:id': { branch: 0 },
  '/words/:id/lesson': { branch: 0, motion: 'immersive' },
  '/games': { branch: 1, motion: 'hub' },
} as const;

let router: Router;
const root = document.documentElement;

beforeEach(async () => {
  router = new Router({ places, roots: ['/words', '/games'] }, '/words');
  await render(
    <RouterScope router={router}>
      <RouterView
        shell={({ children }) => children}
        screen={({ path }) => (
          <StaggeredColumn>
            <h1>{path}</h1>
            {path !== '/games' && (
              <SharedHero pair="kanjiGlyph" id="水">
                <b>水</b>
              </SharedHero>
            )}
          </StaggeredColumn>
        )}
      />
    </RouterScope>,
  );
});

afterEach(() => {
  delete root.dataset.motion;
  root.removeAttribute('style');
  vi.restoreAllMocks();
});

const title = (path: string) => screen.getByRole('heading', { name: path, exact: true });
const arrived = (path: string) => expect.element(title(path)).toBeVisible();

/** What the browser moves for a page or a hero now. */
const moving = (part: string) =>
  document
    .getAnimations()
    .filter((animation) => animation instanceof CSSAnimation)
    .find(({ effect }) => (effect as KeyframeEffect).pseudoElement === `::view-transition-${part}`);

function motionOf(part: string): string {
  const animation = moving(`image-pair(${part})`);
  const { duration, direction } = animation?.effect?.getTiming() ?? {};
  return `${animation?.animationName} ${String(duration)} ${direction}`;
}

test.each([
  ['/words', '/words/7', 'detail-enter 380 normal', 'hub-cover 380 normal'],
  ['/words/7', '/words', 'detail-enter 380 reverse', 'hub-cover 380 reverse'],
  ['/words/7', '/words/7/lesson', 'immersive-enter 380 normal', 'detail-cover 380 normal'],
  ['/words/7/lesson', '/words/7', 'immersive-enter 220 reverse', 'detail-cover 220 reverse'],
  ['/words/7', '/games', 'hub-enter 380 normal', 'hub-cover 380 normal'],
  ['/games', '/words/7/lesson', 'immersive-enter 380 normal', 'hub-cover 380 normal'],
])('from %s to %s each page moves in its own way', async (from, to, upper, lower) => {
  root.dataset.motion = 'reduced';
  router.go(from);
  await arrived(from);
  delete root.dataset.motion;
  const held = heldMove();
  router.go(to);
  const move = await held;
  expect([motionOf('upper'), motionOf('lower')]).toEqual([upper, lower]);
  move.skipTransition();
  await arrived(to);
});

test('what stands on both pages flies, without being laid out anew', async () => {
  const toWord = heldMove();
  router.go('/words/7');
  const move = await toWord;
  const flight = moving('group(hero-0)')?.effect;
  const [start] = flight instanceof KeyframeEffect ? flight.getKeyframes() : [];
  expect(start).toHaveProperty('transform');
  expect(start).not.toHaveProperty('width');
  move.skipTransition();
  await arrived('/words/7');
  const toGames = heldMove();
  router.go('/games');
  const next = await toGames;
  expect(moving('image-pair(upper)')).toBeDefined();
  expect(moving('group(hero-0)')).toBeUndefined();
  next.skipTransition();
});

test('where motion is reduced the next page is there at once', async () => {
  const start = vi.spyOn(document, 'startViewTransition');
  root.dataset.motion = 'reduced';
  router.go('/words/7');
  await arrived('/words/7');
  expect(start).not.toHaveBeenCalled();
});

test('what has entered does not enter again when its page is uncovered', async () => {
  root.style.setProperty('--standard', '10s');
  const entering = () => title('/words/7').element().parentElement?.getAnimations();
  router.go('/words/7');
  await arrived('/words/7');
  expect(entering()).toHaveLength(1);
  router.go('/words/7/lesson');
  await arrived('/words/7/lesson');
  router.back();
  await arrived('/words/7');
  expect(entering()).toEqual([]);
});
