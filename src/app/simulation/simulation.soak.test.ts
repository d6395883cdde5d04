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

/** SEED=7 plays that life again; SOAK=600 plays new ones for ten minutes. */
const { SEED, SOAK } = process.env;
const time = SEED ? 0 : Number(SOAK ?? 0) * 1000;

test(
  'in the end the server has what each learner did, once, and the devices agree',
  { timeout: 180_000 + time },
  async () => {
    const end = performance.now() + time;
    const first = Number(SEED ?? (SOAK ? Math.floor(Math.random() * 1e9) : 1));
    const least = SEED ? 1 : 4;
    let lives = 0;
    while (lives < least || performance.now() < end) await expectAgreement(first + lives++);
    if (SOAK) console.log(`${lives} lives from seed ${first} on`);
  },
);
