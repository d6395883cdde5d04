import { tryAgainText } from '../../../core/design/overlay/command';
import { noticeProvider } from '../../../core/design/overlay/notices';
import type { Result } from '../../../core/network/failure';
import { commands } from '../../../core/state/commands';
import type { Ref } from '../../../core/state/ref';
import { both, type Both } from '../../../core/text/language';
import { Friend, type FriendRequest } from '../person';
import { socialRepositoryProvider, type SocialRepository } from '../social-repository';
import {
  friendGraphRevisionProvider,
  friendsControllerProvider,
  incomingRequests,
  outgoingRequests,
} from './friend-lists';

type PersonMutation = 'done' | 'failed' | 'expired';

type Context = Pick<Ref, 'read' | 'control'>;

/** The name of what is done to a row: it is hidden meanwhile. */
export const requestCommand = ({ id }: FriendRequest) => `friend-request:${id}`;
export const friendCommand = ({ person }: Friend) => `friend:${person.id}`;

export const acceptFriendRequest = (ref: Context, request: FriendRequest): Promise<void> => {
  const { person } = request;
  const { displayName: name } = person;
  return settle(ref, requestCommand(request), {
    send: (social) => social.acceptRequest(request.id),
    show(outcome) {
      forget(ref, request);
      if (outcome === 'expired') return;
      const friend = new Friend({ person });
      ref.control(friendsControllerProvider).update((friends) => [friend, ...friends]);
    },
    done: both(`You and ${name} are friends now`, `Sekarang kamu dan ${name} berteman`),
    expired: both(
      `That request from ${name} had already expired`,
      `Permintaan dari ${name} sudah telanjur kedaluwarsa`,
    ),
  });
};

/** Also puts away one that has expired. */
export const declineFriendRequest = (ref: Context, request: FriendRequest): Promise<void> => {
  const { displayName: name } = request.person;
  return settle(ref, requestCommand(request), {
    send: (social) => social.rejectRequest(request.id),
    show: () => forget(ref, request),
    done: both(`Declined the request from ${name}`, `Permintaan dari ${name} ditolak`),
  });
};

export const withdrawFriendRequest = (ref: Context, request: FriendRequest): Promise<void> => {
  const { displayName: name } = request.person;
  const done = both(`Request to ${name} withdrawn`, `Permintaan ke ${name} sudah ditarik`);
  return settle(ref, requestCommand(request), {
    send: (social) => social.withdrawRequest(request.id),
    show: () => forget(ref, request),
    done,
    expired: done,
  });
};

export const removeFromFriends = (ref: Context, friend: Friend): Promise<void> => {
  const { id, displayName: name } = friend.person;
  return settle(ref, friendCommand(friend), {
    send: (social) => social.removeFriend(id),
    show: () =>
      ref
        .control(friendsControllerProvider)
        .update((friends) => friends.filter(({ person }) => person.id !== id)),
    done: both(`${name} is no longer on your list`, `${name} tidak ada lagi di daftarmu`),
  });
};

function forget(ref: Context, { id }: FriendRequest): void {
  for (const list of [incomingRequests, outgoingRequests]) {
    ref.control(list).update((requests) => requests.filter((one) => one.id !== id));
  }
}

interface Settlement {
  readonly send: (social: SocialRepository) => Promise<Result<null>>;
  /** What the server has taken, or had done before. */
  readonly show: (outcome: PersonMutation) => void;
  readonly done: Both;
  readonly expired?: Both;
}

async function settle(
  ref: Context,
  name: string,
  { send, show, done, expired }: Settlement,
): Promise<void> {
  let outcome: PersonMutation = 'failed';
  const answer = await ref.control(commands).run(name, {
    async send() {
      const result = await send(ref.read(socialRepositoryProvider));
      outcome = outcomeOf(result);
      if (outcome !== 'failed') show(outcome);
      // Also after a failure: the answer may have been lost on its way.
      ref.control(friendGraphRevisionProvider).bumpFriendGraph();
      return result;
    },
  });
  const text = { done, expired, failed: tryAgainText }[outcome];
  if (answer && text) ref.control(noticeProvider).show({ text });
}

function outcomeOf(answer: Result<null>): PersonMutation {
  if (answer.is === 'Ok') return 'done';
  return answer.failure.is === 'gone' ? 'expired' : 'failed';
}
