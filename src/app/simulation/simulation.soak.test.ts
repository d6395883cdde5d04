import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { SimulatedWorld } from './simulated-world';

beforeEach(() => void vi.useFakeTimers({ toFake: ['Date', 'setTimeout', 'clearTimeout'] }));
afterEach(() => void vi.useRealTimers());

async function expectAgreement(seed: number): Promise<void> {
  const world = await SimulatedWorld.make(seed);
  await world.live(300);
  const faults = await world.faults();
  world.end();
  if (faults.length === 0) return;
  const last = world.trace.slice(-50).join('\n');
  expect.fail(
    `SEED=${seed} npx vitest run simulation plays it again:\n${last}\n\n${faults.join('\n')}`,
  );
}

/** SEED=7 plays that life again; SOAK=600 plays new ones for ten minutes. Else there are a few seconds. */
const { SEED, SOAK } = process.env;
const time = SEED ? 0 : Number(SOAK ?? 4) * 1000;

test(
  'in the end the server has what each learner did, once, and the devices agree',
  { timeout: 180_000 + time },
  async () => {
    const end = performance.now() + time;
    const first = Number(SEED ?? (SOAK ? Math.floor(Math.random() * 1e9) : 1));
    let lives = 0;
    // At least one, however busy the machine is.
    do await expectAgreement(first + lives++);
    while (performance.now() < end);
    if (SOAK) console.log(`${lives} lives from seed ${first} on`);
  },
);
