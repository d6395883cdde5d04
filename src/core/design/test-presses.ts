import { vi } from 'vitest';

/** From the first of these presses on, time passes slowly: they are quick on a busy machine, too. */
export async function quickly(presses: () => Promise<void>): Promise<void> {
  const now = performance.now.bind(performance);
  const slowDown = () => {
    const start = now();
    const slowly = () => start + (now() - start) / 50;
    vi.spyOn(performance, 'now').mockImplementation(slowly);
    vi.spyOn(Event.prototype, 'timeStamp', 'get').mockImplementation(slowly);
  };
  addEventListener('pointerdown', slowDown, { capture: true, once: true });
  try {
    await presses();
  } finally {
    vi.restoreAllMocks();
  }
}
