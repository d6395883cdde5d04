import { apiClientProvider } from '../../../core/account/api';
import { provider } from '../../../core/account/provider';
import { Reader } from '../../../core/data/reading';
import { runCommand } from '../../../core/design/overlay/command';
import { fieldsReader, listOf } from '../../../core/records/json/readers';
import { isTrue, mapOrEmpty } from '../../../core/records/json/values';
import { controller } from '../../../core/state/notifier';
import { both } from '../../../core/text/language';
import { VersusMode } from '../versus/modes';

/** What the learner wants ranked series to be about. */
export interface ModePreferences {
  readonly preferredModes: readonly VersusMode[];
  /** Only who has come far enough may pin them. */
  readonly unlocked: boolean;
}

const preferenceFields = fieldsReader<ModePreferences>({
  preferredModes: listOf(VersusMode.fromWire),
  unlocked: isTrue,
});
const readModePreferences = (data: unknown) => preferenceFields(mapOrEmpty(data));

const path = '/api/versus/mode-preferences';
export const mostPinned = 3;

/** The name of the command, for `useIsBusy`. */
export const savingModes = 'favourite modes';

class ModePreferenceController extends Reader<ModePreferences, void> {
  constructor() {
    super(() => ({ path, read: readModePreferences, isFresh: true }));
  }

  /** Whether the server has taken them. */
  async save(modes: readonly VersusMode[]): Promise<boolean> {
    const api = this.ref.read(apiClientProvider);
    const wanted = modes.slice(0, mostPinned).map((mode) => VersusMode.wire[mode]);
    const answer = await runCommand(this.ref, savingModes, {
      send: () => api.putJson(path, readModePreferences, { modes: wanted }),
      failed: both("That didn't go through, try again", 'Belum berhasil, coba lagi'),
    });
    if (answer?.is !== 'Ok') return false;
    if (this.ref.alive) this.update(() => answer.value);
    return true;
  }
}

export const modePreferenceControllerProvider = provider(
  'modePreferenceControllerProvider',
  controller(() => new ModePreferenceController()),
  { auto: true },
);
