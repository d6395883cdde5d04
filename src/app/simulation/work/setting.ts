/*
 * Stages a daily goal of 1000 plus the length of the trace, records it as a choice, and reads the
 * goal back from the learner's settings.
 */
import { settingsSyncControllerProvider } from '../../../core/settings/settings-sync';
import { beginChoice } from './choice';
import type { Work } from './work';

const least = 1000;

export const setting: Work = {
  weight: 8,
  async do(scene) {
    const { world, device, window } = scene;
    if (window.learnerId === null || device !== world.devices[0]) return;
    const dailyGoal = least + world.trace.length;
    const mark = `goal ${dailyGoal}`;
    const made = beginChoice(setting, scene, mark);
    const sync = window.ref.control(settingsSyncControllerProvider);
    sync.stageAccountSetting(mark, { dailyGoal }, { dailyGoal: least });
    // 'unreachable' ends the wait too, and the choice then counts as made, so a device without a
    // connection is not held up.
    await window.sees(
      settingsSyncControllerProvider,
      ({ saveState, keys }) =>
        keys.has(mark) && (saveState === 'saved' || saveState === 'unreachable'),
    );
    made();
  },
  // A goal that is undefined becomes NaN, fails the comparison and gives nothing.
  found: (_, { settings: { dailyGoal } }) =>
    Number(dailyGoal) >= least ? [`goal ${dailyGoal}`] : [],
};
