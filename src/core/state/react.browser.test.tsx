import { StrictMode, useEffect } from 'react';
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

test('a page that takes long to draw still reaches the controller', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  const home = provider(
    'home',
    controller(() => new Counter()),
    { auto: true },
  );
  const Points = () => {
    const [points, control] = useNotifier(home);
    return <button onClick={() => control.gain()}>{points} points</button>;
  };
  const Slow = () => {
    vi.advanceTimersByTime(60_000);
    return null;
  };
  const screen = await render(
    <ProviderScope container={new Container()}>
      <Points />
      <Slow />
    </ProviderScope>,
  );
  vi.useRealTimers();
  await screen.getByRole('button').click();
  await expect.element(screen.getByText('1 points')).toBeVisible();
});

test('what a page begins when it comes is not lost when it takes long to draw', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  const home = provider(
    'home',
    controller(() => new Counter()),
    { auto: true },
  );
  const Points = () => {
    const [points, control] = useNotifier(home);
    useEffect(() => control.gain(), []); // oxlint-disable-line react-hooks/exhaustive-deps -- once
    return <p>{points} points</p>;
  };
  const Slow = () => {
    vi.advanceTimersByTime(5000);
    return null;
  };
  const screen = await render(
    <ProviderScope container={new Container()}>
      <Points />
      <Slow />
    </ProviderScope>,
  );
  vi.useRealTimers();
  await expect.element(screen.getByText('1 points')).toBeVisible();
});
