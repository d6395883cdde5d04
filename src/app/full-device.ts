import { clockProvider } from '../core/platform/clock';
import { prefsProvider } from '../core/platform/prefs';
import type { Duration } from '../core/records/time';
import type { Container } from '../core/state/container';

/** So long a device that was full is spared what nobody has opened: the learner's cards need the room. */
const spared: Duration = 7 * 24 * 60 * 60_000;
const key = 'velunkora_was_full_at';

/** Once there is room for it. */
export function rememberFullDevice(scope: Container): void {
  scope.read(prefsProvider).write(key, String(scope.read(clockProvider).now()));
}

export function wasFullLately(scope: Container): boolean {
  const at = Number(scope.read(prefsProvider).read(key));
  return Math.abs(scope.read(clockProvider).now() - at) < spared; // the clock may have been set back
}
