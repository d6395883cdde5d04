import { provider } from '../../../core/account/provider';
import { reading, type ReadingOf } from '../../../core/data/reading';
import { readJsonListOf, type Rule } from '../../../core/records/json/readers';
import { controller, Notifier } from '../../../core/state/notifier';
import type { Ref } from '../../../core/state/ref';
import { readFriend, readFriendRequest } from '../person';

class FriendGraphRevision extends Notifier<number> {
  build = () => 0;

  /** What is open of the lists below is read again. */
  bumpFriendGraph(): void {
    this.state += 1;
  }
}

/** Counts what has changed between this learner and others. */
export const friendGraphRevisionProvider = provider(
  'friendGraphRevisionProvider',
  controller(() => new FriendGraphRevision()),
);

export const friendsControllerProvider = provider(
  'friendsControllerProvider',
  reading((ref) => listAt(ref, '/api/friends', readFriend)),
  { auto: true },
);

export const incomingRequests = provider(
  'incomingRequests',
  reading((ref) => listAt(ref, '/api/friends/requests', readFriendRequest('incoming'))),
  { auto: true },
);

export const outgoingRequests = provider(
  'outgoingRequests',
  reading((ref) => listAt(ref, '/api/friends/requests/sent', readFriendRequest('outgoing'))),
  { auto: true },
);

function listAt<T>(ref: Ref, path: string, item: Rule<T | null>): ReadingOf<readonly T[]> {
  ref.watch(friendGraphRevisionProvider);
  return { path, read: (data) => readJsonListOf(data, item), isFresh: true };
}
