import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { Container } from './container';
import { controller, Notifier } from './notifier';
import { family, override, provider, type Provider } from './provider';

interface Learner {
  readonly id: string | null;
  readonly locale: string;
}
class LearnerController extends Notifier<Learner> {
  build(): Learner {
    return { id: null, locale: 'en' };
  }
  become(next: Partial<Learner>) {
    this.state = { ...this.state, ...next };
  }
}
const learner = provider(
  'learner',
  controller(() => new LearnerController()),
);
const idOf = (now: Learner) => now.id;
const auto = { auto: true };

let container: Container;
beforeEach(() => {
  vi.useFakeTimers();
  container = new Container();
});
afterEach(() => void vi.useRealTimers());

test('builds when first read, once, and replaced where an override says so', () => {
  const build = vi.fn(() => ({ url: 'real' }));
  const server = provider('server', build);
  const url = provider('url', (ref) => ref.watch(server).url);
  expect(build).not.toHaveBeenCalled();
  expect(container.read(url)).toBe('real');
  expect(container.read(server)).toBe(container.read(server));
  expect(build).toHaveBeenCalledTimes(1);
  const test = new Container([override(server, () => ({ url: 'test' }))]);
  expect(test.read(url)).toBe('test');
});

test('a build that throws reaches the reader and the observers, with every provider on the way', () => {
  const failed = vi.fn();
  const broken = provider<string>('broken', () => {
    throw new Error('no such thing');
  });
  const above = provider('above', (ref) => ref.watch(broken));
  const observed = new Container([], [{ failed }]);
  expect(() => observed.read(above)).toThrow('no such thing');
  expect(failed.mock.calls.map(([of]) => of.label)).toEqual(['broken', 'above']);
});

test('what has failed is built again, with what failed because of it, and nothing else', () => {
  let isBroken = true;
  const work = vi.fn(() => {
    if (isBroken) throw new Error('not yet');
    return 'done';
  });
  const once = vi.fn(() => 'whole');
  const [below, whole] = [provider('below', work), provider('whole', once)];
  const above = provider('above', (ref) => ref.watch(below) + ref.watch(whole));
  expect(() => container.read(above)).toThrow('not yet');
  isBroken = false;
  expect(() => container.read(above)).toThrow('not yet');
  container.mend();
  expect(container.read(above)).toBe('donewhole');
  expect(once).toHaveBeenCalledTimes(1);
});

test('ends at once when the watched part changes, though nobody listens, and only then', () => {
  const log: string[] = [];
  const socket = provider('socket', (ref) => {
    const id = ref.watch(learner, idOf);
    log.push(`open ${id}`);
    ref.onDispose(() => log.push(`close ${id}`));
    return id;
  });
  container.read(socket);
  container.control(learner).become({ locale: 'id' });
  expect(log).toEqual(['open null']);
  container.control(learner).become({ id: 'ayu' });
  expect(log).toEqual(['open null', 'close null']);
  expect(container.read(socket)).toBe('ayu');
});

test('who stops listening hears nothing more, not even of the change being told', () => {
  const heard = vi.fn();
  container.subscribe(learner, () => stop());
  const stop = container.subscribe(learner, heard);
  container.control(learner).become({ id: 'ayu' });
  expect(heard).not.toHaveBeenCalled();
});

test('an auto provider ends with its last watcher, but not when one returns in the same turn', () => {
  const ended = vi.fn();
  const repository = provider(
    'repository',
    (ref) => {
      ref.onDispose(ended);
      return {};
    },
    auto,
  );
  const page = provider('page', (ref) => ({ repository: ref.watch(repository) }), auto);
  const leave = container.subscribe(page, () => {});
  const first = container.read(page).repository;
  leave();
  const leaveAgain = container.subscribe(page, () => {});
  vi.runAllTimers();
  expect(container.read(page).repository).toBe(first);
  leaveAgain();
  vi.runAllTimers();
  expect(ended).toHaveBeenCalledTimes(1);
  expect(container.read(page).repository).not.toBe(first);
});

test.each([
  [{ track: 'N5', page: 1 }, { page: 1, track: 'N5' }, true],
  [['class', 'pupil'], ['class', 'pupil'], true],
  ['7', 7, false],
  [{ status: undefined }, {}, true],
])('family members of %j and %j are the same one: %s', (one, other, isSame) => {
  const members = family('members', (_, key: typeof one | typeof other) => ({ key }));
  expect(container.read(members(one)) === container.read(members(other))).toBe(isSame);
});

test('a family member is named after its key', () => {
  const members = family('members', (_, key: string | string[]) => key);
  expect([members('ABC').label, members(['a', 'b']).label]).toEqual([
    'members(ABC)',
    'members(a, b)',
  ]);
});

test('a controller keeps its fields over builds; what an older build still does is dropped', async () => {
  class Match extends Notifier<{ id: string; learner: string | null; ticks: number }, string> {
    builds = 0;
    build() {
      this.builds++;
      return { id: this.key, learner: this.ref.watch(learner, idOf), ticks: 0 };
    }
    async tick() {
      const { ref } = this;
      await Promise.resolve();
      ref.set({ ...this.state, ticks: this.state.ticks + 1 });
    }
  }
  const match = family(
    'match',
    controller(() => new Match()),
  );
  container.subscribe(match('m1'), () => {});
  const control = container.control(match('m1'));
  await control.tick();
  expect(container.read(match('m1'))).toEqual({ id: 'm1', learner: null, ticks: 1 });
  const late = control.tick();
  container.control(learner).become({ id: 'ayu' });
  await late;
  expect(container.control(match('m1'))).toBe(control);
  expect(control.builds).toBe(2);
  expect(container.read(match('m1'))).toEqual({ id: 'm1', learner: 'ayu', ticks: 0 });
});

test('a value with two ways to a change is built once, never from old and new together', () => {
  const builds = vi.fn();
  const left = provider('left', (ref) => `${ref.watch(learner).locale}1`);
  const right = provider('right', (ref) => `${ref.watch(learner).locale}2`);
  const both = provider('both', (ref) => {
    builds();
    return ref.watch(left) + ref.watch(right);
  });
  const seen: string[] = [];
  container.listen(both, (now) => seen.push(now));
  container.control(learner).become({ locale: 'id' });
  expect(seen).toEqual(['id1id2']);
  expect(builds).toHaveBeenCalledTimes(2);
});

test('a circle is an error that names the provider', () => {
  const a: Provider<unknown> = provider('a', (ref) => ref.watch(b));
  const b: Provider<unknown> = provider('b', (ref) => ref.watch(a));
  expect(() => container.read(a)).toThrow('"a" needs itself');
});

test('invalidating a family builds its watched members again, once, after the caller has finished', async () => {
  const loads: string[] = [];
  const profile = family('profile', (_, name: string) => {
    loads.push(name);
    return {};
  });
  container.subscribe(profile('ann'), () => {});
  container.read(profile('bob'));
  container.invalidate(profile);
  container.invalidate(profile('ann'));
  expect(loads).toEqual(['ann', 'bob']);
  await Promise.resolve();
  expect(loads).toEqual(['ann', 'bob', 'ann']);
});

test('random changes on random graphs give what a plain computation gives', () => {
  let seed = 7;
  const random = (below: number) => {
    seed = (Math.imul(seed, 1103515245) + 12345) >>> 0;
    return Math.floor((seed / 2 ** 32) * below);
  };
  for (let graph = 0; graph < 20; graph++) {
    class Cell extends Notifier<number> {
      build() {
        return 0;
      }
    }
    const cells = Array.from({ length: 3 }, () =>
      provider(
        'cell',
        controller(() => new Cell()),
      ),
    );
    const values = [0, 0, 0];
    const sums: Provider<number>[] = [...cells];
    const plain: (() => number)[] = cells.map((_, at) => () => values[at] ?? 0);
    for (let n = 0; n < 8; n++) {
      const [one, other] = [random(sums.length), random(sums.length)];
      const [a, b] = [sums[one], sums[other]] as [Provider<number>, Provider<number>];
      const [c, d] = [plain[one], plain[other]] as [() => number, () => number];
      sums.push(provider('sum', (ref) => (ref.watch(a) + 2 * ref.watch(b)) % 5));
      plain.push(() => (c() + 2 * d()) % 5);
    }
    const scope = new Container();
    for (let step = 0; step < 100; step++) {
      const at = random(cells.length);
      const cell = cells[at];
      if (!cell) continue;
      values[at] = random(4);
      scope.control(cell as Provider<number, Cell>).state = values[at] ?? 0;
      const look = random(sums.length);
      const of = sums[look];
      if (of && step % 9 === 0) scope.subscribe(of, () => {});
      if (of) expect(scope.read(of)).toBe(plain[look]?.());
    }
  }
});
