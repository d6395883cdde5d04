import type { Change } from '../../../core/data/outbox/queued-change';
import { outboxProvider } from '../../../core/data/sync/providers';
import { sentLaterText, tryAgainText } from '../../../core/design/overlay/command';
import { noticeProvider } from '../../../core/design/overlay/notices';
import type { Arrival } from '../../../core/network/arrival';
import type { Result } from '../../../core/network/failure';
import { commands } from '../../../core/state/commands';
import type { Ref } from '../../../core/state/ref';
import { both, type Both } from '../../../core/text/language';
import { Friend, type FriendRequest, type Person } from '../person';
import {
  friendGraphRevisionProvider,
  friendsControllerProvider,
  leaveOutFriend,
  leaveOutRequest,
} from './friend-lists';

type PersonMutation = 'done' | 'later' | 'failed' | 'expired';

type Context = Pick<Ref, 'read' | 'control'>;

/** The name of what is done to a row: it is hidden meanwhile. */
export const requestCommand = ({ id }: FriendRequest) => `friend-request:${id}`;
export const friendCommand = ({ person }: Friend) => `friend:${person.id}`;

const pathOf = ({ id }: FriendRequest) => `/api/friends/request/${id}`;

export const acceptFriendRequest = (ref: Context, request: FriendRequest): Promise<void> => {
  const { person } = request;
  const { displayName: name } = person;
  return settle(ref, requestCommand(request), {
    person,
    change: { path: `${pathOf(request)}/accept` },
    show(outcome) {
      leaveOutRequest(ref, request.id);
      if (outcome !== 'done') return;
      const friend = new Friend({ person });
      ref.control(friendsControllerProvider).update((friends) => [friend, ...friends]);
    },
    done: friendsNow(person),
    expired: both(
      `That request from ${name} had already expired`,
      `Permintaan dari ${name} sudah telanjur kedaluwarsa`,
    ),
  });
};

/** Also puts away one that has expired. */
export const declineFriendRequest = (ref: Context, request: FriendRequest): Promise<void> => {
  const { person } = request;
  const { displayName: name } = person;
  return settle(ref, requestCommand(request), {
    person,
    change: { path: `${pathOf(request)}/reject` },
    show: () => leaveOutRequest(ref, request.id),
    done: both(`Declined the request from ${name}`, `Permintaan dari ${name} ditolak`),
  });
};

export const withdrawFriendRequest = (ref: Context, request: FriendRequest): Promise<void> => {
  const { person } = request;
  const { displayName: name } = person;
  const done = both(`Request to ${name} withdrawn`, `Permintaan ke ${name} sudah ditarik`);
  return settle(ref, requestCommand(request), {
    person,
    change: { path: pathOf(request), method: 'DELETE' },
    show: () => leaveOutRequest(ref, request.id),
    done,
    expired: done,
  });
};

export const removeFromFriends = (ref: Context, friend: Friend): Promise<void> => {
  const { person } = friend;
  const { id, displayName: name } = person;
  return settle(ref, friendCommand(friend), {
    person,
    change: { path: `/api/friends/${encodeURIComponent(id)}`, method: 'DELETE' },
    show: () => leaveOutFriend(ref, id),
    done: both(`${name} is no longer on your list`, `${name} tidak ada lagi di daftarmu`),
  });
};

const friendsNow = ({ displayName: name }: Person): Both =>
  both(`You and ${name} are friends now`, `Sekarang kamu dan ${name} berteman`);

interface Settlement {
  readonly person: Person;
  readonly change: Pick<Change, 'path' | 'method'>;
  /** What is safe here, or what the server has taken or had done before. */
  readonly show: (outcome: PersonMutation) => void;
  readonly done: Both;
  readonly expired?: Both;
}

async function settle(
  ref: Context,
  name: string,
  { person, change, show, done, expired }: Settlement,
): Promise<void> {
  let outcome = 'failed' as PersonMutation;
  const readAgain = () => ref.control(friendGraphRevisionProvider).bumpFriendGraph();
  const answer = await ref.control(commands).run(name, {
    async send() {
      const result = await ref
        .read(outboxProvider)
        .deliver({ kind: 'friends', ...change }, readAgain);
      outcome = outcomeOf(result);
      if (outcome !== 'failed') show(outcome);
      if (result.is === 'Err') readAgain(); // another device may have been faster
      return result;
    },
  });
  const isFriend = expired && outcome === 'expired' && (await areFriends(ref, person));
  const texts = { done, later: sentLaterText, expired, failed: tryAgainText };
  const text = isFriend ? friendsNow(person) : texts[outcome];
  if (answer && text) ref.control(noticeProvider).show({ text });
}

/** Whoever no longer waits has perhaps said yes, or asked as well. */
async function areFriends(ref: Context, { id }: Person): Promise<boolean> {
  await ref.control(friendsControllerProvider).refresh();
  const friends = ref.read(friendsControllerProvider).known?.value ?? [];
  return friends.some(({ person }) => person.id === id);
}

function outcomeOf(answer: Result<Arrival>): PersonMutation {
  if (answer.is === 'Ok') return answer.value === 'arrived' ? 'done' : 'later';
  return answer.failure.is === 'gone' ? 'expired' : 'failed';
}
