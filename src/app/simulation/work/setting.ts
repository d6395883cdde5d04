import { outboxEntries } from '../../../core/data/tables/schema';
import { settingsSyncControllerProvider } from '../../../core/settings/settings-sync';
import type { Done } from '../simulated-world';
import type { Scene, Work } from './work';

const least = 1000;

/** Only the last choice is to be found. Of two devices that is the one that is heard last: here one chooses. */
export const setting: Work = {
  weight: 8,
  async do(scene) {
    const { world, device, window } = scene;
    if (window.learnerId === null || device !== world.devices[0]) return;
    const dailyGoal = least + world.trace.length;
    const earlier = world.done.filter(
      ({ work, learnerId }) => work === setting && learnerId === window.learnerId,
    );
    for (const one of earlier) if (one.is === 'made') one.is = 'unsure';
    const done = world.begin(setting, window, `goal ${dailyGoal}`);
    const sync = window.ref.control(settingsSyncControllerProvider);
    sync.stageAccountSetting(done.mark, { dailyGoal }, { dailyGoal: least });
    await window.sees(
      settingsSyncControllerProvider,
      ({ saveState, keys }) =>
        keys.has(done.mark) && (saveState === 'saved' || saveState === 'unreachable'),
    );
    if (!isLast(scene, done)) return;
    for (const one of earlier) one.is = 'undone';
    done.is = 'made';
  },
  found: (_, { settings: { dailyGoal } }) =>
    Number(dailyGoal) >= least ? [`goal ${dailyGoal}`] : [],
};

/** A full device has sent it without keeping it: then an older one may still wait, and arrive later. */
function isLast({ world, device }: Scene, done: Done): boolean {
  const waiting = outboxEntries.select(device.db, { kind: 'user.settings' });
  const { learnerId } = done;
  return (
    waiting.every((one) => one.userId !== learnerId || one.payload.includes(done.mark.slice(5))) &&
    world.done.findLast((one) => one.work === setting && one.learnerId === learnerId) === done
  );
}
