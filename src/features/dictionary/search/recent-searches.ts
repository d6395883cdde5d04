import { ownKey } from '../../../core/account/own-key';
import { provider } from '../../../core/account/provider';
import { prefsProvider } from '../../../core/platform/prefs';
import { controller, Notifier } from '../../../core/state/notifier';

const most = 8;

/** What was looked for before and found, the newest first. */
class RecentSearchController extends Notifier<readonly string[]> {
  private storageKey!: string;

  build(): readonly string[] {
    this.storageKey = ownKey(this.ref, 'velunkora_dict_recent_searches');
    const stored = this.ref.watch(prefsProvider).read(this.storageKey) ?? '';
    return stored
      .split('\n')
      .filter((text) => text.trim() !== '')
      .slice(0, most);
  }

  record(search: string): void {
    const text = search.trim();
    if (text === '' || text === this.state[0]) return;
    this.state = [text, ...this.state.filter((one) => one !== text)].slice(0, most);
    this.ref.read(prefsProvider).write(this.storageKey, this.state.join('\n'));
  }

  clear(): void {
    this.state = [];
    this.ref.read(prefsProvider).remove(this.storageKey);
  }
}

export const recentSearchLogProvider = provider(
  'recentSearchLogProvider',
  controller(() => new RecentSearchController()),
  { auto: true },
);
