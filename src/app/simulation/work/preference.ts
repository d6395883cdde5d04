/*
 * Writes a palette whose base hue is the length of the trace, records it as a choice, and reads
 * the hue back from the learner's settings.
 */
import { CustomPalette } from '../../../core/models/palettes';
import { preferences } from '../../../core/preferences/definitions';
import { settingsSyncControllerProvider } from '../../../core/settings/settings-sync';
import { beginChoice } from './choice';
import type { Work } from './work';

const { customPalette } = preferences;

/** A colour for each: one device chooses, and the others are not to bring back what they had. */
export const preference: Work = {
  weight: 8,
  async do(scene) {
    const { world, device, window } = scene;
    const { learnerId } = window;
    if (learnerId === null || device !== world.devices[1]) return;
    const baseHue = world.trace.length;
    const made = beginChoice(preference, scene, `hue ${baseHue}`);
    const palette = new CustomPalette({ baseHue, accentHue: 0, sparkHue: 0, intensity: 1 });
    const sync = window.ref.control(settingsSyncControllerProvider);
    sync.writeSyncedPreference(palette, customPalette);
    // The key is asked for as well, since a state left from an earlier change could otherwise end
    // the wait too soon.
    await window.sees(
      settingsSyncControllerProvider,
      ({ saveState, keys }) => keys.has(customPalette.name) && saveState !== 'saving',
    );
    // The choice does not count if the learner has changed during the wait or the palette was
    // refused.
    if (window.learnerId === learnerId && sync.state.saveState !== 'refused') made();
  },
  found(_, { settings }) {
    const palette = customPalette.decode(settings.customPalette);
    return palette ? [`hue ${palette.baseHue}`] : [];
  },
};
