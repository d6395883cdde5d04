import { clockProvider, type Clock } from '../platform/clock';
import { prefsProvider, type Prefs } from '../platform/prefs';
import type { JsonObject } from '../records/json/values';
import type { Time } from '../records/time';
import { newUuid } from '../records/uuid';
import { provider } from '../state/provider';
import { choiceId } from './choice-id';

const deviceKey = 'velunkora_choices_of';
const lastKey = 'velunkora_last_choice';

/**
 * Knows in which order things were chosen on this device. Both texts are kept from the start and never
 * grow, so that a full device still has room.
 */
export class ChoiceOrder {
  private readonly device: string;
  private last: Time = 0;

  constructor(
    private readonly prefs: Prefs,
    private readonly clock: Clock,
  ) {
    this.device = prefs.read(deviceKey) ?? newUuid();
    if (prefs.read(deviceKey) === null) prefs.write(deviceKey, this.device);
    if (prefs.read(lastKey) === null) prefs.write(lastKey, String(clock.now()));
  }

  /** The id for a request with a new choice. */
  idFor(choice: JsonObject): string {
    const at = this.next();
    const times = Object.fromEntries(Object.keys(choice).map((name) => [name, at]));
    return choiceId({ device: this.device, times });
  }

  /** Later than any before, also when the clock was set back. */
  private next(): Time {
    const before = Math.max(this.last, Number(this.prefs.read(lastKey)) || 0);
    this.last = Math.max(this.clock.now(), before + 1);
    this.prefs.write(lastKey, String(this.last));
    return this.last;
  }
}

export const choiceOrderProvider = provider(
  'choiceOrderProvider',
  (ref) => new ChoiceOrder(ref.watch(prefsProvider), ref.watch(clockProvider)),
);
