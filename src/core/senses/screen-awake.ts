import { useEffect } from 'react';

import { onResume } from '../platform/lifecycle';
import { appLog } from '../platform/log';
import { touchedWithin } from '../platform/touched-within';
import { preferences } from '../preferences/definitions';
import { preferencesProvider, preferenceValueOf } from '../preferences/preferences';
import type { Duration } from '../records/time';
import { usePageShown } from '../router/context';
import { provider } from '../state/provider';
import { useWatch } from '../state/react';

/** Null when the learner does not want it. */
type RequestLock = () => Promise<Pick<WakeLockSentinel, 'release'> | null>;

/** Keeps the screen on as long as somebody holds it. A device that cannot do so goes on as it is. */
export class ScreenAwake {
  private holds = 0;
  private lock: ReturnType<RequestLock> | null = null;

  constructor(private readonly request: RequestLock) {}

  hold(): void {
    this.holds++;
    if (this.holds === 1) this.turnOn();
  }

  release(): void {
    if (this.holds === 0) return;
    this.holds--;
    if (this.holds === 0) this.turnOff();
  }

  /** The browser lets go when the page is put aside. */
  renew(): void {
    if (this.holds > 0) this.turnOn();
  }

  private turnOn(): void {
    this.turnOff();
    this.lock = new Promise((resolve) => resolve(this.request()));
    this.lock.catch((error: unknown) => appLog.fine(`the screen may go dark. ${String(error)}`));
  }

  private turnOff(): void {
    this.lock?.then((lock) => lock?.release()).catch(() => {});
    this.lock = null;
  }
}

const screenAwakeProvider = provider('screenAwake', (ref) => {
  const awake = new ScreenAwake(async () => {
    const state = ref.read(preferencesProvider);
    const isWanted = preferenceValueOf(state, preferences.keepScreenOnInSession);
    return isWanted ? navigator.wakeLock.request('screen') : null;
  });
  ref.onDispose(onResume(() => awake.renew()));
  return awake;
});

/** Nobody thinks about an answer for so long: they have fallen asleep, or put the phone down. */
const longestThought: Duration = 10 * 60_000;

/** Keeps the screen on as long as the page is shown: who thinks about an answer touches nothing. */
export function useScreenAwake(): void {
  const awake = useWatch(screenAwakeProvider);
  const isShown = usePageShown();
  const isUsed = useWatch(touchedWithin(longestThought));
  useEffect(() => {
    if (!isShown || !isUsed) return;
    awake.hold();
    return () => awake.release();
  }, [awake, isShown, isUsed]);
}
