/*
 * Holds the friends and the incoming and outgoing requests as readings of three server paths, and
 * takes rows out of them. The lists watch one shared revision, so a single bump has the open ones
 * read again. Taking a row out edits both the list in memory and the stored read under the same
 * path, so that the row does not come back from storage.
 */
import { provider } from '../../../core/account/provider';
import { reading, type ReadingOf } from '../../../core/data/reading';
import { storedReads } from '../../../core/data/stored-read';
import { readJsonListOf, type Rule } from '../../../core/records/json/readers';
import { controller, Notifier } from '../../../core/state/notifier';
import type { Ref, Scope } from '../../../core/state/ref';
import { readFriend, readFriendRequest } from '../person';

class FriendGraphRevision extends Notifier<number> {
  build = () => 0;

  /** What is open of the lists below is read again. */
  bumpFriendGraph(): void {
    // The number means nothing by itself; its change is what reaches the watchers.
    this.state += 1;
  }
}

/** Counts what has changed between this learner and others. */
export const friendGraphRevisionProvider = provider(
  'friendGraphRevisionProvider',
  controller(() => new FriendGraphRevision()),
);

/**
 * Each path names both the reading and its stored copy, so the two uses must stay the same.
 */
const friendsPath = '/api/friends';
const incomingPath = '/api/friends/requests';
const outgoingPath = '/api/friends/requests/sent';

export const friendsControllerProvider = provider(
  'friendsControllerProvider',
  reading((ref) => listAt(ref, friendsPath, readFriend)),
  { auto: true },
);

export const incomingRequests = provider(
  'incomingRequests',
  reading((ref) => listAt(ref, incomingPath, readFriendRequest('incoming'))),
  { auto: true },
);

export const outgoingRequests = provider(
  'outgoingRequests',
  reading((ref) => listAt(ref, outgoingPath, readFriendRequest('outgoing'))),
  { auto: true },
);

export function leaveOutFriend(ref: Scope, id: string): void {
  ref
    .control(friendsControllerProvider)
    .update((all) => all.filter(({ person }) => person.id !== id));
  // Not awaited: the list in memory has already changed.
  void ref.read(storedReads).leaveOut(friendsPath, id);
}

export function leaveOutRequest(ref: Scope, id: number): void {
  // The caller need not know the direction; a list without this id keeps its rows.
  for (const list of [incomingRequests, outgoingRequests]) {
    ref.control(list).update((requests) => requests.filter((one) => one.id !== id));
  }
  for (const path of [incomingPath, outgoingPath]) void ref.read(storedReads).leaveOut(path, id);
}

/** Also before the server has heard of it. */
export function leaveOutPerson(ref: Scope, id: string): void {
  leaveOutFriend(ref, id);
  // Requests are removed by their own id, so they are first looked up by person. A list that is
  // not known yet adds nothing.
  const requests = [incomingRequests, outgoingRequests].flatMap(
    (list) => ref.read(list).known?.value ?? [],
  );
  for (const one of requests) if (one.person.id === id) leaveOutRequest(ref, one.id);
}

function listAt<T>(ref: Ref, path: string, item: Rule<T | null>): ReadingOf<readonly T[]> {
  ref.watch(friendGraphRevisionProvider);
  return { path, read: (data) => readJsonListOf(data, item), isFresh: true };
}
