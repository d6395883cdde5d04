import { beforeEach, expect, test } from 'vitest';

import { Container } from '../state/container';
import { override, provider } from '../state/provider';
import { clockProvider } from './clock';
import { networkClassProvider } from './connectivity';
import { HeldClock } from './held-clock';
import { connectionProvider, whenOnline } from './online';

let clock: HeldClock;
let network: 'none' | 'wifi';
let container: Container;
let tries: number;

beforeEach(() => {
  clock = new HeldClock();
  [network, tries] = ['wifi', 0];
  container = new Container([
    override(clockProvider, () => clock),
    override(networkClassProvider, () => network),
  ]);
  container.subscribe(
    provider('page', (ref) => whenOnline(ref, () => tries++)),
    () => {},
  );
});

const exchange = async (hasReached: boolean) => {
  container.control(connectionProvider).tell(hasReached);
  await clock.pass(0);
};
async function goTo(next: typeof network) {
  network = next;
  container.invalidate(networkClassProvider);
  await clock.pass(0);
}

test('all is tried again once there is a connection, and once the server is reached', async () => {
  await exchange(true);
  await goTo('none');
  await exchange(false);
  expect(tries).toBe(0);
  await goTo('wifi');
  await exchange(true);
  expect(tries).toBe(1);
  await clock.pass(20_000);
  await exchange(false); // the sign-in page of the wifi
  await exchange(true);
  expect(tries).toBe(2);
});

test('what alone fails each time, while all else is answered, is not asked for without end', async () => {
  for (let times = 0; times < 100; times++) {
    await exchange(false);
    await exchange(true);
  }
  expect(tries).toBe(1);
  await clock.pass(15_000);
  expect(tries).toBe(2);
});

test('a clock that was set back keeps nobody waiting for the time that it had told', async () => {
  await exchange(false);
  await exchange(true);
  clock.set(0);
  await exchange(false);
  await exchange(true);
  await clock.pass(15_000);
  expect(tries).toBe(2);
});
