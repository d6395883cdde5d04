import { accountIdOf } from '../../core/account/account';
import { provider } from '../../core/account/provider';
import { sessionProvider } from '../../core/account/session';
import { isWaiting, type Arrival } from '../../core/network/arrival';
import type { Result } from '../../core/network/failure';
import { clockProvider } from '../../core/platform/clock';
import { onResume } from '../../core/platform/lifecycle';
import { whenOnline } from '../../core/platform/online';
import { controller, Notifier } from '../../core/state/notifier';
import { clientConfigProvider } from '../../core/system/client-config-store';
import { notificationsRepositoryProvider, type Unread } from './data/notifications-repository';

const nothing: Unread = { count: 0, newest: [] };

class UnreadNotifications extends Notifier<Unread> {
  private asked = 0;
  /** Read or thrown away here, which an answer on its way does not know yet. */
  private readonly done = new Set<string>();

  build(): Unread {
    const { ref } = this;
    if (ref.watch(sessionProvider, accountIdOf) === null) return nothing;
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
    return nothing;
  }

  async markRead(ids: readonly string[]): Promise<Result<Arrival>> {
    const repository = this.ref.read(notificationsRepositoryProvider);
    for (const id of ids) this.done.add(id);
    this.publish(this.state);
    const answer = await repository.markNotificationsRead(ids, () => void this.refresh());
    if (isWaiting(answer)) this.lower(ids.length);
    if (answer.is === 'Err') for (const id of ids) this.done.delete(id);
    return answer;
  }

  /** On this device; the server has not heard of it yet. */
  lower(by: number): void {
    const { count, newest } = this.state;
    this.publish({ count: Math.max(0, count - by), newest });
  }

  /** After a match much of it is over: nobody is called until the server has told what is left. */
  renew(): void {
    this.publish({ ...this.state, newest: [] });
    void this.refresh();
  }

  async refresh(): Promise<void> {
    const { ref } = this;
    if (!ref.alive || accountIdOf(ref.read(sessionProvider)) === null) return;
    const asked = ++this.asked;
    const answer = await ref.read(notificationsRepositoryProvider).fetchUnread();
    if (answer.is === 'Ok' && ref.alive && asked === this.asked) this.publish(answer.value);
  }

  private publish({ count, newest }: Unread): void {
    const left = newest.filter(({ id }) => !this.done.has(id));
    this.state = { count, newest: left.slice(0, count) };
  }
}

export const unreadProvider = provider(
  'unreadProvider',
  controller(() => new UnreadNotifications()),
);
