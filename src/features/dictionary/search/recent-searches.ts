import { provider } from '../../../core/account/provider';
import { prefsProvider } from '../../../core/platform/prefs';
import { controller, Notifier } from '../../../core/state/notifier';

const key = 'velunkora_dict_recent_searches';
const most = 8;

/** What was looked for before and found, the newest first. */
class RecentSearchController extends Notifier<readonly string[]> {
  build(): readonly string[] {
    const stored = this.ref.watch(prefsProvider).read(key) ?? '';
    return stored
      .split('\n')
      .filter((text) => text.trim() !== '')
      .slice(0, most);
  }

  record(search: string): void {
    const text = search.trim();
    if (text === '' || text === this.state[0]) return;
    this.state = [text, ...this.state.filter((one) => one !== text)].slice(0, most);
    this.ref.read(prefsProvider).write(key, this.state.join('\n'));
  }

  clear(): void {
    this.state = [];
    this.ref.read(prefsProvider).remove(key);
  }
}

export const recentSearchLogProvider = provider(
  'recentSearchLogProvider',
  controller(() => new RecentSearchController()),
  { auto: true },
);
