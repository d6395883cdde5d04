import { settingsSyncControllerProvider } from '../../../core/settings/settings-sync';
import type { Done, SimulatedWorld } from '../simulated-world';
import type { Work } from './work';

const least = 1000;

/** Only the last choice is to be found. Of two devices that is the one that is heard last: here one chooses. */
export const setting: Work = {
  weight: 8,
  async do({ world, device, window }) {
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
    if (lastOf(world, done.learnerId) !== done) return;
    for (const one of earlier) one.is = 'undone';
    done.is = 'made';
  },
  found: (_, { settings: { dailyGoal } }) =>
    Number(dailyGoal) >= least ? [`goal ${dailyGoal}`] : [],
};

const lastOf = ({ done }: SimulatedWorld, learnerId: string | null): Done | undefined =>
  done.findLast((one) => one.work === setting && one.learnerId === learnerId);
