import { StrictMode, useEffect, type ReactNode } from 'react';
import { expect, test, vi } from 'vitest';
import { render } from 'vitest-browser-react';

import { Container } from './container';
import { controller, Notifier } from './notifier';
import { provider } from './provider';
import { ProviderScope, useNotifier, useWatch } from './react';

class Home extends Notifier<{ readonly tags: readonly string[]; readonly points: number }> {
  build() {
    return { tags: ['a'], points: 0 };
  }
  gain() {
    this.state = { tags: [...this.state.tags], points: this.state.points + 1 };
  }
}

class Counter extends Notifier<number> {
  build() {
    return 0;
  }
  gain() {
    this.state++;
  }
}

test('a component renders again only when its part of the state differs by value', async () => {
  const home = provider(
    'home',
    controller(() => new Home()),
  );
  const tagsDrawn = vi.fn();
  const Tags = () => {
    const tags = useWatch(home, (now) => now.tags);
    tagsDrawn(tags);
    return <p>{tags.join()}</p>;
  };
  const Points = () => {
    const [now, control] = useNotifier(home);
    return <button onClick={() => control.gain()}>{now.points} points</button>;
  };
  const screen = await render(
    <ProviderScope container={new Container()}>
      <Tags />
      <Points />
    </ProviderScope>,
  );
  await expect.element(screen.getByText('0 points')).toBeVisible();
  const before = tagsDrawn.mock.calls.length;
  await screen.getByRole('button').click();
  await expect.element(screen.getByText('1 points')).toBeVisible();
  expect(tagsDrawn).toHaveBeenCalledTimes(before);
});

test('strict mode does not build an auto provider twice', async () => {
  const build = vi.fn(() => 'there');
  const item = provider('item', build, { auto: true });
  const Item = () => <p>{useWatch(item)}</p>;
  const screen = await render(
    <StrictMode>
      <ProviderScope container={new Container()}>
        <Item />
      </ProviderScope>
    </StrictMode>,
  );
  await expect.element(screen.getByText('there')).toBeVisible();
  expect(build).toHaveBeenCalledTimes(1);
});

const home = provider(
  'home',
  controller(() => new Counter()),
  { auto: true },
);

/** Draws the page beside something that takes so long (ms). */
async function drawSlowly(page: ReactNode, time: number) {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  const Slow = () => {
    vi.advanceTimersByTime(time);
    return null;
  };
  const screen = await render(
    <ProviderScope container={new Container()}>
      {page}
      <Slow />
    </ProviderScope>,
  );
  vi.useRealTimers();
  return screen;
}

test('a page that takes long to draw still reaches the controller', async () => {
  const Points = () => {
    const [points, control] = useNotifier(home);
    return <button onClick={() => control.gain()}>{points} points</button>;
  };
  const screen = await drawSlowly(<Points />, 60_000);
  await screen.getByRole('button').click();
  await expect.element(screen.getByText('1 points')).toBeVisible();
});

test('what a page begins when it comes is not lost when it takes long to draw', async () => {
  const Points = () => {
    const [points, control] = useNotifier(home);
    useEffect(() => control.gain(), []); // oxlint-disable-line react-hooks/exhaustive-deps -- once
    return <p>{points} points</p>;
  };
  const screen = await drawSlowly(<Points />, 5000);
  await expect.element(screen.getByText('1 points')).toBeVisible();
});
