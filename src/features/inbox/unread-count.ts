import { accountIdOf } from '../../core/account/account';
import { provider } from '../../core/account/provider';
import { sessionProvider } from '../../core/account/session';
import { clockProvider } from '../../core/platform/clock';
import { onResume } from '../../core/platform/lifecycle';
import { whenOnline } from '../../core/platform/online';
import { controller, Notifier } from '../../core/state/notifier';
import { clientConfigProvider } from '../../core/system/client-config-store';
import { notificationsRepositoryProvider } from './data/notifications-repository';

/** How many notifications the learner has not read on any device. */
class UnreadCount extends Notifier<number> {
  private asked = 0;

  build(): number {
    const { ref } = this;
    if (ref.watch(sessionProvider, accountIdOf) === null) return 0;
    const interval = ref.watch(
      clientConfigProvider,
      (config) => config['client.notifications.pollIntervalMs'],
    );
    const clock = ref.read(clockProvider);
    let cancel = () => {};
    const tick = () => {
      cancel = clock.after(interval, tick);
      // Nobody sees it meanwhile.
      if (document.visibilityState === 'visible') void this.refresh();
    };
    ref.onDispose(() => cancel());
    ref.onDispose(onResume(() => void this.refresh()));
    whenOnline(ref, () => void this.refresh());
    queueMicrotask(() => ref.alive && tick());
    return 0;
  }

  /** On this device; the server has not heard of it yet. */
  lower(by: number): void {
    this.state = Math.max(0, this.state - by);
  }

  async refresh(): Promise<void> {
    const { ref } = this;
    if (!ref.alive) return;
    const asked = ++this.asked;
    const answer = await ref.read(notificationsRepositoryProvider).countUnread();
    if (answer.is === 'Ok' && ref.alive && asked === this.asked) this.state = answer.value;
  }
}

export const unreadCountProvider = provider(
  'unreadCountProvider',
  controller(() => new UnreadCount()),
);
