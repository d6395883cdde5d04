import type { Routes } from '../../../server/shared/routes';
import type { Dice } from '../../core/data/database/test-dice';
import type { Fetch } from '../../core/network/engine';
import type { SimulatedTime } from './simulated-time';

/** What can happen to a request, and how often. */
const fates = {
  arrives: { weight: 70 },
  isLost: { weight: 6 },
  answerIsLost: { weight: 8 },
  /** The device has given up when the server gets it. */
  arrivesLate: { weight: 6 },
  arrivesTwice: { weight: 4 },
  /** The server takes the first half of what was sent together, and fails. */
  arrivesInPart: { weight: 3 },
  findsServerFailing: { weight: 4 },
  findsServerBusy: { weight: 2 },
  findsSomethingElse: { weight: 3 },
};

/** Between the devices and the server. */
export class SimulatedLine {
  isFaulty = true;
  isMaintenance = false;

  constructor(
    private readonly server: Routes,
    private readonly time: SimulatedTime,
    private readonly dice: Dice,
  ) {}

  delay = (): Promise<void> => this.time.wait(this.dice.below(300));

  fetch: Fetch = async (address, init) => {
    const send = (changes?: RequestInit) =>
      this.time.standStillFor(this.server.fetch(new Request(address, { ...init, ...changes })));
    const fate = this.isFaulty ? this.dice.weighted(fates) : 'arrives';
    await this.delay();
    if (this.isMaintenance) return this.maintenance();
    if (fate === 'isLost') throw new Error(fate);
    if (fate === 'findsServerFailing') return reply(500, { ok: false, error: 'INTERNAL' });
    if (fate === 'findsServerBusy') return reply(429, { ok: false, error: 'RATE_LIMITED' });
    if (fate === 'findsSomethingElse') return this.somethingElse();
    if (fate === 'arrivesLate') {
      this.time.after(this.dice.below(120_000), () => void send());
      throw new Error(fate);
    }
    if (fate === 'arrivesInPart' && address.endsWith('/sync/push')) {
      await send({ body: firstHalfOf(init) });
      return reply(500, { ok: false, error: 'INTERNAL' });
    }
    const first = await send();
    const response = fate === 'arrivesTwice' ? await send() : first;
    await this.delay();
    if (fate === 'answerIsLost') throw new Error(fate);
    return response;
  };

  /** Whatever stands before the server answers in its place. */
  private somethingElse(): Response {
    const status = 206 + this.dice.below(300);
    const body = status === 304 ? null : '<h1>Who are you?</h1>';
    return new Response(body, { status });
  }

  /** Told by the server itself, or by whatever stands before it; or nobody has told anybody. */
  private maintenance(): Response {
    if (this.dice.chance(0.3)) return reply(500, { ok: false, error: 'INTERNAL' });
    return this.dice.chance(0.5)
      ? reply(503, { ok: false, error: 'MAINTENANCE' })
      : new Response('<h1>Back soon</h1>', { status: 503 });
  }
}

const reply = (status: number, body: object) => new Response(JSON.stringify(body), { status });

function firstHalfOf({ body }: RequestInit): string {
  const { entries } = JSON.parse(body as string) as { readonly entries: readonly unknown[] };
  return JSON.stringify({ entries: entries.slice(0, Math.ceil(entries.length / 2)) });
}
