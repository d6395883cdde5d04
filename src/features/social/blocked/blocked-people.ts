/*
 * Reads the list of blocked people and sends blocks and their undoing. Both changes go through the
 * outbox inside runCommand, which is given the texts for done, later and failed. What the app
 * already holds is changed only after an Ok answer: a block takes the person out of the friend
 * lists, an unblock takes the row out of the blocked list and its stored copy.
 */
import { provider } from '../../../core/account/provider';
import { reading } from '../../../core/data/reading';
import { storedReads } from '../../../core/data/stored-read';
import { outboxProvider } from '../../../core/data/sync/providers';
import { runCommand, sentLaterText, tryAgainText } from '../../../core/design/overlay/command';
import { readJsonListOf } from '../../../core/records/json/readers';
import type { Scope } from '../../../core/state/ref';
import { both } from '../../../core/text/language';
import { savedForLater } from '../../../core/text/saved-here';
import { friendGraphRevisionProvider, leaveOutPerson } from '../friends/friend-lists';
import { readBlockedPerson, type BlockedPerson } from './blocked-person';

const blocksPath = '/api/users/blocks';
const kind = 'social.block';

export const blockedControllerProvider = provider(
  'blockedControllerProvider',
  reading(() => ({
    path: blocksPath,
    read: (data) => readJsonListOf(data, readBlockedPerson),
    isFresh: true,
  })),
  { auto: true },
);

export async function blockPerson(
  ref: Scope,
  { userId, displayName }: Pick<BlockedPerson, 'userId' | 'displayName'>,
): Promise<boolean> {
  // The key holds the userId, so blocking one person is a different command from blocking another.
  const answer = await runCommand(ref, `block:${userId}`, {
    send: () =>
      ref
        .read(outboxProvider)
        .deliver({ kind, path: blocksPath, body: { userId }, isDated: true }, () =>
          ref.control(friendGraphRevisionProvider).bumpFriendGraph(),
        ),
    done: both(`${displayName} is blocked`, `${displayName} diblokir`),
    later: savedForLater(`${displayName} is blocked`, `${displayName} diblokir`),
    failed: both(
      `Blocking ${displayName} didn't go through`,
      `Blokir ${displayName} belum berhasil`,
    ),
  });
  // The answer may be missing altogether, which counts as not blocked, like every answer but Ok.
  // The friend lists then stay as they are.
  if (answer?.is !== 'Ok') return false;
  leaveOutPerson(ref, userId);
  return true;
}

/** The name of what is done to a blocked person: their row is hidden meanwhile. */
export const unblockCommand = ({ userId }: BlockedPerson) => `unblock:${userId}`;

export async function unblockPerson(ref: Scope, person: BlockedPerson): Promise<void> {
  const { id, userId, displayName } = person;
  await runCommand(ref, unblockCommand(person), {
    send: async () => {
      // The id becomes one segment of the path, so it is encoded: "a/b" would be sent as "a%2Fb".
      const path = `${blocksPath}/${encodeURIComponent(userId)}`;
      const change = { kind, path, method: 'DELETE', body: { userId }, isDated: true } as const;
      const answer = await ref.read(outboxProvider).deliver(change);
      if (answer.is === 'Ok') {
        const isOther = (other: BlockedPerson) => other.id !== id;
        // Done inside `send`, before the command has its answer. The row is hidden only while the
        // command runs, so taking it out later could show it once more.
        ref.control(blockedControllerProvider).update((people) => people.filter(isOther));
        // The stored copy needs the same change, or a later start without a connection would list
        // the person again. Both removals go by the id of the block, not by userId.
        void ref.read(storedReads).leaveOut(blocksPath, id);
      }
      return answer;
    },
    done: both(`${displayName} can reach you again`, `${displayName} bisa menghubungimu lagi`),
    later: sentLaterText,
    failed: tryAgainText,
  });
}
