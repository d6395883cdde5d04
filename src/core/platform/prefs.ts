import { jsonObjectOrNull, type JsonObject } from '../records/json/values';
import { mustOverride } from '../state/missing-override';
import { provider } from '../state/provider';
import { appLog } from './log';

export type TextStorage = Pick<Storage, 'getItem' | 'setItem' | 'removeItem' | 'key' | 'length'>;

/** What every learner's texts begin with. Those of guests, and of the device, stand as they are. */
const ownerMark = 'velunkora_of ';

/** Short texts by key, kept on the device. */
export class Prefs {
  constructor(
    private readonly storage: TextStorage,
    /** Hears whether the last text could be kept. */
    private readonly report: (isKept: boolean) => void = () => {},
    private readonly place = '',
  ) {}

  /** The texts of one learner, who finds no others there. Without one, those of guests. */
  of(learner: string | null): Prefs {
    const place = learner === null ? '' : `${ownerMark}${learner} `;
    return new Prefs(this.storage, this.report, place);
  }

  get keys(): readonly string[] {
    const { storage, place } = this;
    const all = Array.from({ length: storage.length }, (_, index) => storage.key(index) ?? '');
    const isHere = (key: string) => (place ? key.startsWith(place) : !key.startsWith(ownerMark));
    return all.filter(isHere).map((key) => key.slice(place.length));
  }

  read(key: string): string | null {
    return this.storage.getItem(this.place + key);
  }

  /** False on a device without space. It keeps what it had; the application goes on with what it knows. */
  write(key: string, text: string): boolean {
    const isKept = this.attempt(key, text);
    this.report(isKept);
    return isKept;
  }

  remove(key: string): void {
    this.storage.removeItem(this.place + key);
  }

  /** A JSON object; one that is damaged is dropped. */
  readJson(key: string): JsonObject | null {
    const text = this.read(key);
    if (text === null) return null;
    try {
      const value = jsonObjectOrNull(JSON.parse(text));
      if (!value) throw new Error('Not a JSON object');
      return value;
    } catch (error) {
      appLog.warning(`Preference "${key}" was unreadable, dropping it. ${String(error)}`);
      this.remove(key);
      return null;
    }
  }

  writeJson(key: string, value: JsonObject): boolean {
    return this.write(key, JSON.stringify(value));
  }

  private attempt(key: string, text: string): boolean {
    try {
      this.storage.setItem(this.place + key, text);
      return true;
    } catch (error) {
      appLog.warning(`Preference "${key}" could not be stored.`, error);
      return false;
    }
  }
}

/** What is the same whoever uses the device. What belongs to a person is in `ownPrefs`. */
export const prefsProvider = provider<Prefs>('prefsProvider', mustOverride('prefs'));

/** Who is signed in; null for guests. The application says so: nothing down here knows of accounts. */
export const ownerProvider = provider<string | null>('ownerProvider', () => null);

/** The one door to the short texts of whoever uses the application: each learner apart, and guests. */
export const ownPrefs = provider('ownPrefs', (ref) =>
  ref.watch(prefsProvider).of(ref.watch(ownerProvider)),
);
