import { apiClientProvider } from '../core/account/api';
import { syncStatus } from '../core/data/sync/providers';
import { waitingIn } from '../core/data/sync/sync-status';
import { loadPart } from '../core/platform/load-part';
import { utcDayWindow } from '../core/records/utc-day';
import type { Container } from '../core/state/container';
import { useListen, useScope } from '../core/state/react';

/** Home begins with the last figures, and has to know of what was done since, also while it was not open. */
export function HomeChangeHost() {
  const scope = useScope();
  useListen(syncStatus, (waiting) => void (waiting > 0 && noteChange(scope)), waitingIn);
  return null;
}

async function noteChange(scope: Container): Promise<void> {
  const home = await loadPart(() => import('../features/home/data/home-repository'));
  const { start: today } = utcDayWindow(scope.read(apiClientProvider).serverNow());
  if (home) scope.read(home.homeRepositoryProvider).noteChange(today);
}
