import { apiClientProvider } from '../../../core/account/api';
import { provider } from '../../../core/account/provider';
import { reading } from '../../../core/data/reading';
import { runCommand } from '../../../core/design/overlay/command';
import { ignoreData } from '../../../core/network/client';
import { listOf } from '../../../core/records/json/readers';
import type { Ref } from '../../../core/state/ref';
import { both } from '../../../core/text/language';
import { friendGraphRevisionProvider } from '../friends/friend-lists';
import { tryAgainText } from '../try-again';
import { readBlockedPerson, type BlockedPerson } from './blocked-person';

const path = '/api/users/blocks';

export const blockedPeople = provider(
  'blockedPeople',
  reading(() => ({ path, read: (data) => listOf(readBlockedPerson)(data, '', {}), isFresh: true })),
  { auto: true },
);

type Context = Pick<Ref, 'read' | 'control'>;

/** Their friendship and all requests between them end with it. */
export async function blockPerson(
  ref: Context,
  { userId, displayName }: Pick<BlockedPerson, 'userId' | 'displayName'>,
): Promise<boolean> {
  const answer = await runCommand(ref, `block:${userId}`, {
    send: () => ref.read(apiClientProvider).postJson(path, ignoreData, { userId }),
    done: both(`${displayName} is blocked`, `${displayName} diblokir`),
    failed: both(
      `Blocking ${displayName} didn't go through`,
      `Blokir ${displayName} belum berhasil`,
    ),
  });
  if (answer?.is !== 'Ok') return false;
  ref.control(friendGraphRevisionProvider).bumpFriendGraph();
  return true;
}

/** The name of what is done to a blocked person: their row is hidden meanwhile. */
export const unblockCommand = ({ userId }: BlockedPerson) => `unblock:${userId}`;

export async function unblockPerson(ref: Context, person: BlockedPerson): Promise<void> {
  const { userId, displayName } = person;
  await runCommand(ref, unblockCommand(person), {
    send: async () => {
      const one = `${path}/${encodeURIComponent(userId)}`;
      const answer = await ref.read(apiClientProvider).deleteJson(one, ignoreData);
      if (answer.is === 'Ok') {
        const isOther = (other: BlockedPerson) => other.userId !== userId;
        ref.control(blockedPeople).update((people) => people.filter(isOther));
      }
      return answer;
    },
    done: both(`${displayName} can reach you again`, `${displayName} bisa menghubungimu lagi`),
    failed: tryAgainText,
  });
}
