import { randomInt } from 'node:crypto';

import { isoText } from '../../src/core/records/time';
import { both, type Both } from '../../src/core/text/language';
import { takeBack } from './notices';
import type { Learner, World } from './world';

interface Block {
  readonly id: string;
  readonly userId: string;
  readonly createdAt: string;
  /** They had shut out the learner before, who has met them without their name. */
  readonly isNameless?: boolean;
}

interface Friendship {
  readonly userId: string;
  readonly friendSince: string;
}

/** Kept with the learner who asks. */
interface FriendRequest {
  readonly id: number;
  readonly receiverId: string;
  readonly expiresAt: string;
}

/** So long a friend request waits for its answer. */
const patience = 7 * 24 * 60 * 60_000;

/** Whom a learner has shut out. */
export const blocksOf = (world: World, learner: Learner): Block[] =>
  world.part(learner, 'blocks', () => []);

/** Those of them who are still there. */
export const peopleBlockedBy = (world: World, learner: Learner) =>
  blocksOf(world, learner).flatMap((block) => {
    const person = world.learnerById(block.userId);
    return person ? [{ ...block, person }] : [];
  });

/** Neither sees the other then, whoever of them has blocked. */
export const areApart = (world: World, one: Learner, other: Learner): boolean =>
  blocksOf(world, one).some(({ userId }) => userId === other.id) ||
  blocksOf(world, other).some(({ userId }) => userId === one.id);

/** Whether a reader must see nothing of whoever has this id. Bots and guests are shut out by nobody. */
export function isHiddenFrom(world: World, reader: Learner | undefined, id = ''): boolean {
  const person = world.learnerById(id);
  return reader !== undefined && person !== undefined && areApart(world, reader, person);
}

/** The newest first. */
export const friendsOf = (world: World, learner: Learner) =>
  friendshipsOf(world, learner).flatMap(({ userId, friendSince }) => {
    const person = world.learnerById(userId);
    return person ? [{ person, friendSince }] : [];
  });

/** Each of two friends has the other among theirs. */
const friendshipsOf = (world: World, learner: Learner): Friendship[] =>
  world.part(learner, 'friends', () => []);

export const areFriends = (world: World, one: Learner, other: Learner): boolean =>
  friendshipsOf(world, one).some(({ userId }) => userId === other.id);

export const haveCommonFriend = (world: World, one: Learner, other: Learner): boolean => {
  const known = new Set(friendsOf(world, one).map(({ person }) => person.id));
  return friendshipsOf(world, other).some(({ userId }) => known.has(userId));
};

/** Whom a learner has asked to be their friend. */
export const requestsOf = (world: World, sender: Learner): FriendRequest[] =>
  world.part(sender, 'friendRequests', () => []);

export const isExpired = ({ expiresAt }: FriendRequest, now = Date.now()): boolean =>
  Date.parse(expiresAt) <= now;

/** The request that still waits for the receiver. */
export const requestBetween = (world: World, sender: Learner, receiver: Learner) =>
  requestsOf(world, sender).find((one) => one.receiverId === receiver.id && !isExpired(one));

export function askFriendship(
  world: World,
  sender: Learner,
  receiver: Learner,
  now = Date.now(),
): void {
  endRequests(world, sender, receiver);
  requestsOf(world, sender).unshift({
    // Never given twice: another device may still answer an old one.
    id: randomInt(1, 2 ** 47),
    receiverId: receiver.id,
    expiresAt: isoText(now + patience),
  });
}

export function befriend(world: World, one: Learner, other: Learner, now = Date.now()): void {
  endFriendship(world, one, other);
  const friendSince = isoText(now);
  friendshipsOf(world, one).unshift({ userId: other.id, friendSince });
  friendshipsOf(world, other).unshift({ userId: one.id, friendSince });
}

/** Also all requests between the two. */
export function endFriendship(world: World, one: Learner, other: Learner): void {
  drop(friendshipsOf(world, one), ({ userId }) => userId === other.id);
  drop(friendshipsOf(world, other), ({ userId }) => userId === one.id);
  endRequests(world, one, other);
}

/** Whoever of the two has asked. Nobody needs to be told of it any more. */
export function endRequests(world: World, one: Learner, other: Learner): void {
  for (const [sender, receiver] of [
    [one, other],
    [other, one],
  ] as const) {
    drop(requestsOf(world, sender), ({ receiverId }) => receiverId === receiver.id);
    takeBack(world, receiver, askedBy(sender), { about: sender.id });
  }
}

/** Before the sender is gone. */
export function endAllRequests(world: World, sender: Learner): void {
  const receivers = requestsOf(world, sender).map(({ receiverId }) =>
    world.learnerById(receiverId),
  );
  for (const receiver of receivers) if (receiver) endRequests(world, sender, receiver);
}

/** What the receiver is told of a request. */
export const askedBy = ({ displayName: name }: Learner): Both =>
  both(`${name} wants to be your friend`, `${name} ingin berteman denganmu`);

function drop<T>(items: T[], isGone: (item: T) => boolean): void {
  items.splice(0, items.length, ...items.filter((item) => !isGone(item)));
}
