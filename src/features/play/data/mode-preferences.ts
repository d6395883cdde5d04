import { provider } from '../../../core/account/provider';
import { Reader } from '../../../core/data/reading';
import { storedReads } from '../../../core/data/stored-read';
import { outboxProvider } from '../../../core/data/sync/providers';
import { runCommand, sentLaterText, tryAgainText } from '../../../core/design/overlay/command';
import { fieldsReader, listOf } from '../../../core/records/json/readers';
import { isTrue, mapOrEmpty } from '../../../core/records/json/values';
import { controller } from '../../../core/state/notifier';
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

  /** Whether they are safe. Without a connection the server learns of them later. */
  async save(modes: readonly VersusMode[]): Promise<boolean> {
    const { ref } = this;
    const [outbox, reads] = [ref.read(outboxProvider), ref.read(storedReads)];
    const preferredModes = modes.slice(0, mostPinned).map((mode) => VersusMode.wire[mode]);
    const body = { modes: preferredModes };
    const choice = { kind: 'play.modes', method: 'PUT', path, body, isChoice: true } as const;
    const answer = await runCommand(ref, savingModes, {
      send: () => outbox.deliver(choice),
      later: sentLaterText,
      failed: tryAgainText,
    });
    if (answer?.is !== 'Ok') return false;
    await reads.amend(path, (data) => ({ ...mapOrEmpty(data), preferredModes }));
    if (ref.alive) this.update((known) => ({ ...known, preferredModes: modes }));
    return true;
  }
}

export const modePreferenceControllerProvider = provider(
  'modePreferenceControllerProvider',
  controller(() => new ModePreferenceController()),
  { auto: true },
);
