import { provider } from '../../core/account/provider';
import { ownPrefs, type Prefs } from '../../core/platform/prefs';
import { controller, Notifier } from '../../core/state/notifier';

const key = 'velunkora_closed_calls';
/** More than can wait for one learner at a time. */
const most = 8;

/** The calls that the learner has closed on this device, by id: the same one does not come again. */
class ClosedCalls extends Notifier<readonly string[]> {
  private own!: Prefs;

  build(): readonly string[] {
    this.own = this.ref.watch(ownPrefs);
    return this.own.read(key)?.split('\n') ?? [];
  }

  add(id: string): void {
    this.state = [id, ...this.state].slice(0, most);
    this.own.write(key, this.state.join('\n'));
  }
}

export const closedCallsProvider = provider(
  'closedCallsProvider',
  controller(() => new ClosedCalls()),
);
