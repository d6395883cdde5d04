import { provider } from '../../../core/account/provider';
import { ownPrefs, type Prefs } from '../../../core/platform/prefs';
import { controller, Notifier } from '../../../core/state/notifier';

const most = 8;
const storageKey = 'velunkora_dict_recent_searches';

/** What was looked for before and found, the newest first. */
class RecentSearchController extends Notifier<readonly string[]> {
  private own!: Prefs;

  build(): readonly string[] {
    this.own = this.ref.watch(ownPrefs);
    const stored = this.own.read(storageKey) ?? '';
    return stored
      .split('\n')
      .filter((text) => text.trim() !== '')
      .slice(0, most);
  }

  record(search: string): void {
    const text = search.trim();
    if (text === '' || text === this.state[0]) return;
    this.state = [text, ...this.state.filter((one) => one !== text)].slice(0, most);
    this.own.write(storageKey, this.state.join('\n'));
  }

  clear(): void {
    this.state = [];
    this.own.remove(storageKey);
  }
}

export const recentSearchLogProvider = provider(
  'recentSearchLogProvider',
  controller(() => new RecentSearchController()),
  { auto: true },
);
