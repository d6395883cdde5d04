import { beforeEach, expect, test } from 'vitest';

import { Container } from '../state/container';
import { override, provider } from '../state/provider';
import { clockProvider } from './clock';
import { delayed, type Delayed } from './delayed';
import { HeldClock } from './held-clock';

const draft = provider('draft', (ref) => delayed(ref, 500));
const search = provider('search', (ref) => delayed(ref, 500, { whenLeft: 'drop' }));

let clock: HeldClock;
let container: Container;
let done: string[];
const write = (into: Delayed, ...texts: readonly string[]) => {
  for (const text of texts) into.schedule(() => done.push(text));
};

beforeEach(() => {
  clock = new HeldClock();
  container = new Container([override(clockProvider, () => clock)]);
  done = [];
});

test('only the last of quick changes is done, once the learner rests', async () => {
  const work = container.read(draft);
  write(work, 'a');
  await clock.pass(400);
  write(work, 'ab', 'abc');
  await clock.pass(499);
  expect(done).toEqual([]);
  await clock.pass(1);
  expect(done).toEqual(['abc']);
  write(work, 'abcd');
  work.cancel();
  await clock.pass(500);
  expect(done).toEqual(['abc']);
});

test.each([
  ['the page is left', () => container.dispose()],
  ['the application is put aside', () => dispatchEvent(new Event('pagehide'))],
])('a draft is kept at once when %s', async (_, happens) => {
  write(container.read(draft), 'kept');
  happens();
  expect(done).toEqual(['kept']);
  await clock.pass(500);
  expect(done).toEqual(['kept']);
});

test('nobody waits for the search of a page that was left', async () => {
  write(container.read(search), 'neko');
  container.dispose();
  await clock.pass(500);
  expect(done).toEqual([]);
});
