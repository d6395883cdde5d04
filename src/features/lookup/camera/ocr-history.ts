/*
 * Keeps recent camera lookups in state and in ownPrefs, so that they outlast the container. They
 * are stored as one string with a line break between entries, which is why each entry is stripped
 * of its own breaks first.
 */
import { provider } from '../../../core/account/provider';
import { ownPrefs, type Prefs } from '../../../core/platform/prefs';
import { initial, list, text } from '../../../core/records/kinds';
import { record } from '../../../core/records/record';
import { controller, Notifier } from '../../../core/state/notifier';

/** What was looked up from the camera, the newest first. */
class OcrHistory extends record('OcrHistory', { entries: initial(list(text), []) }) {}

const most = 12;
const storageKey = 'velunkora_ocr_history';

class OcrHistoryLog extends Notifier<OcrHistory> {
  private own!: Prefs;

  build(): OcrHistory {
    this.own = this.ref.watch(ownPrefs);
    const stored = this.own.read(storageKey) ?? '';
    // With nothing stored, splitting the empty string gives one empty piece, which the filter
    // drops.
    const entries = stored.split('\n').map(onOneLine).filter(Boolean).slice(0, most);
    return new OcrHistory({ entries });
  }

  addOcrHistoryEntry(lookedUp: string): void {
    const entry = onOneLine(lookedUp);
    const { entries } = this.state;
    if (entry === '' || entry === entries[0]) return;
    // The older copy goes before the list is cut, so a repeated text moves to the front and pushes
    // no other out.
    const others = entries.filter((one) => one !== entry);
    const next = new OcrHistory({ entries: [entry, ...others].slice(0, most) });
    this.state = next;
    this.own.write(storageKey, next.entries.join('\n'));
  }

  clearOcrHistory(): void {
    if (this.state.entries.length === 0) return;
    this.state = new OcrHistory();
    this.own.remove(storageKey);
  }
}

const onOneLine = (said: string) => said.replace(/[\n\r]/g, '').trim();

export const ocrHistoryLog = provider(
  'ocrHistoryLog',
  controller(() => new OcrHistoryLog()),
);
