/*
 * Defines the people a learner meets in social lists and the readers that build them from server
 * JSON. One person reader serves them all: friends and search hits carry the person's fields on
 * the object itself, while a friend request nests them under a key that depends on its direction.
 * A value marked as needed that reads as null costs the whole record.
 */
import { personNameOrNull } from '../../core/models/person-name';
import { enumeration } from '../../core/records/enumeration';
import { droppingReader, from, needed, type Rule } from '../../core/records/json/readers';
import { dateOrNull, isTrue, stringOrNull } from '../../core/records/json/values';
import { int, optional, text, time, type OneOf } from '../../core/records/kinds';
import { record } from '../../core/records/record';

type RequestDirection = 'incoming' | 'outgoing';

export const PersonStanding = enumeration('PersonStanding', ['stranger', 'pending', 'friend']);
export type PersonStanding = OneOf<typeof PersonStanding>;

export class Person extends record('Person', {
  id: text,
  displayName: text,
  username: optional(text),
  avatarUrl: optional(text),
}) {}

const readPerson = droppingReader(Person, {
  id: needed(stringOrNull),
  displayName: needed(personNameOrNull),
  username: stringOrNull,
  avatarUrl: stringOrNull,
});

/** For an object that is a person and says more of them. */
const personItself: Rule<Person | null> = (_, _key, json) => readPerson(json);

export class Friend extends record('Friend', { person: Person, friendSince: optional(time) }) {}

export const readFriend = droppingReader(Friend, {
  person: needed(personItself),
  friendSince: dateOrNull,
});

/** One that waits for an answer, with whoever is at its other end. */
export class FriendRequest extends record('FriendRequest', {
  id: int,
  person: Person,
  expiresAt: time,
}) {}

/**
 * The JSON key that holds the other person: an incoming request is read from its sender, an
 * outgoing one from its receiver.
 */
const otherEnd: Readonly<Record<RequestDirection, string>> = {
  incoming: 'sender',
  outgoing: 'receiver',
};

export const readFriendRequest = (direction: RequestDirection) =>
  droppingReader(FriendRequest, {
    id: needed((value) => (Number.isSafeInteger(value) ? (value as number) : null)),
    person: needed(from(otherEnd[direction], readPerson)),
    expiresAt: needed(dateOrNull),
  });

export class PersonSearchHit extends record('PersonSearchHit', {
  person: Person,
  standing: PersonStanding,
}) {}

export const readPersonSearchHit = droppingReader(PersonSearchHit, {
  person: needed(personItself),
  // Friendship is tested first, so a hit with both flags set reads as a friend. With neither set
  // it is a stranger.
  standing: (_, _key, { isFriend, hasPendingRequest }) =>
    isTrue(isFriend) ? 'friend' : isTrue(hasPendingRequest) ? 'pending' : 'stranger',
});
