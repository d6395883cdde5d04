/*
 * Accepts, declines and withdraws friend requests and removes friends, each as a change handed to
 * the outbox. The exported commands describe their change, their edits to the lists and their
 * notices, and settle runs them through runCommand. A row leaves its list once the outbox answers
 * Ok or the server says that it is gone.
 */
import { apiClientProvider } from '../../../core/account/api';
import type { Change } from '../../../core/data/outbox/queued-change';
import { outboxProvider } from '../../../core/data/sync/providers';
import { runCommand, sentLaterText, tryAgainText } from '../../../core/design/overlay/command';
import type { Scope } from '../../../core/state/ref';
import { both, type Both } from '../../../core/text/language';
import { Friend, type FriendRequest, type Person } from '../person';
import {
  friendGraphRevisionProvider,
  friendsControllerProvider,
  leaveOutFriend,
  leaveOutRequest,
} from './friend-lists';

/** The name of what is done to a row: it is hidden meanwhile. */
export const requestCommand = ({ id }: FriendRequest) => `friend-request:${id}`;
/**
 * Keyed by the person; the prefix keeps it apart from a request that happens to have the same id.
 */
export const friendCommand = ({ person }: Friend) => `friend:${person.id}`;

/**
 * The id is a number, so it goes in without encoding, unlike the person's id in removeFromFriends.
 */
const pathOf = ({ id }: FriendRequest) => `/api/friends/request/${id}`;

export const acceptFriendRequest = (ref: Scope, request: FriendRequest): Promise<void> => {
  const { person, expiresAt } = request;
  const { displayName: name } = person;
  // Worked out before sending and used just to word the notice if the server answers gone. An
  // expired request is still sent.
  const isExpired = expiresAt <= ref.read(apiClientProvider).serverNow();
  return settle(ref, requestCommand(request), {
    person,
    change: { path: `${pathOf(request)}/accept` },
    leaveOut: () => leaveOutRequest(ref, request.id),
    // Runs when the server has really taken the change, not when it was merely stored, and puts
    // the friend on top without waiting for a new read.
    taken() {
      const friend = new Friend({ person });
      ref.control(friendsControllerProvider).update((friends) => [friend, ...friends]);
    },
    done: friendsNow(person),
    gone: isExpired
      ? both(
          `That request from ${name} had already expired`,
          `Permintaan dari ${name} sudah telanjur kedaluwarsa`,
        )
      : both(
          `That request from ${name} is no longer there`,
          `Permintaan dari ${name} sudah tidak ada`,
        ),
  });
};

/** Also puts away one that has expired. */
export const declineFriendRequest = (ref: Scope, request: FriendRequest): Promise<void> => {
  const { person } = request;
  const { displayName: name } = person;
  // Without a gone text the learner is told nothing if the request was already over, but the row
  // still goes.
  return settle(ref, requestCommand(request), {
    person,
    change: { path: `${pathOf(request)}/reject` },
    leaveOut: () => leaveOutRequest(ref, request.id),
    done: both(`Declined the request from ${name}`, `Permintaan dari ${name} ditolak`),
  });
};

export const withdrawFriendRequest = (ref: Scope, request: FriendRequest): Promise<void> => {
  const { person } = request;
  const { displayName: name } = person;
  // Also serves as the gone text: a request that no longer exists is as good as withdrawn, unless
  // it turns out to have been accepted.
  const done = both(`Request to ${name} withdrawn`, `Permintaan ke ${name} sudah ditarik`);
  return settle(ref, requestCommand(request), {
    person,
    change: { path: pathOf(request), method: 'DELETE' },
    leaveOut: () => leaveOutRequest(ref, request.id),
    done,
    gone: done,
  });
};

export const removeFromFriends = (ref: Scope, friend: Friend): Promise<void> => {
  const { person } = friend;
  const { id, displayName: name } = person;
  return settle(ref, friendCommand(friend), {
    person,
    change: { path: `/api/friends/${encodeURIComponent(id)}`, method: 'DELETE' },
    leaveOut: () => leaveOutFriend(ref, id),
    done: both(`${name} is no longer on your list`, `${name} tidak ada lagi di daftarmu`),
  });
};

const friendsNow = ({ displayName: name }: Person): Both =>
  both(`You and ${name} are friends now`, `Sekarang kamu dan ${name} berteman`);

interface Settlement {
  readonly person: Person;
  readonly change: Pick<Change, 'path' | 'method'>;
  /** What is done, here or before: the row goes. */
  readonly leaveOut: () => void;
  /** The server has it now. */
  readonly taken?: () => void;
  readonly done: Both;
  /** Said of what was over before. */
  readonly gone?: Both;
}

async function settle(
  ref: Scope,
  name: string,
  { person, change, leaveOut, taken, done, gone }: Settlement,
): Promise<void> {
  const readAgain = () => ref.control(friendGraphRevisionProvider).bumpFriendGraph();
  let isFriend = false;
  await runCommand(ref, name, {
    async send() {
      const answer = await ref
        .read(outboxProvider)
        .deliver({ kind: 'friends', ...change }, readAgain);
      const isGone = answer.is === 'Err' && answer.failure.is === 'gone';
      // Ok includes a change that is kept for later, so the row can go before the server knows.
      // After other failures it stays in the list.
      if (answer.is === 'Ok' || isGone) leaveOut();
      if (answer.is === 'Err') readAgain(); // another device may have been faster
      else if (answer.value === 'arrived') taken?.();
      // Awaited before send returns, because failed picks its text from isFriend. The lookup is
      // skipped when there is no gone text to replace.
      if (isGone && gone) isFriend = await areFriends(ref, person);
      return answer;
    },
    done,
    later: sentLaterText,
    // If Budi has accepted a request that is now being withdrawn, the server answers gone, the
    // fresh list holds Budi, and the notice says that they are friends.
    failed(failure) {
      if (failure.is !== 'gone') return tryAgainText;
      return isFriend ? friendsNow(person) : gone;
    },
  });
}

/** Whoever no longer waits has perhaps said yes, or asked as well. */
async function areFriends(ref: Scope, { id }: Person): Promise<boolean> {
  // The list in memory may be older than the other person's answer, so it is read anew first.
  await ref.control(friendsControllerProvider).refresh();
  // With no list known even now the answer is false, and the plain gone text is used.
  const friends = ref.read(friendsControllerProvider).known?.value ?? [];
  return friends.some(({ person }) => person.id === id);
}
