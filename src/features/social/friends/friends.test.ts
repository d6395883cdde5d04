/*
 * Runs the friend commands, the search and the JSON readers, mostly against an in-process server
 * and test devices whose clock and network the tests steer. A helper signs a learner in, keeps the
 * three lists open and returns ways to read names and notices. Tests with two parties open twice
 * on one shared server; otherwise each call creates its own, so changes do not carry over.
 * Expected names come as three arrays: incoming, outgoing, friends. The tables at the end need no
 * server.
 */
import { expect, test } from 'vitest';

import { createServer } from '../../../../server/app';
import { seed } from '../../../../server/shared/learners';
import { accountIdOf } from '../../../core/account/account';
import { sessionProvider } from '../../../core/account/session';
import { TestDevice } from '../../../core/account/test-device';
import { TestLearner } from '../../../core/account/test-learner';
import type { Reading } from '../../../core/data/reading';
import { syncStatus } from '../../../core/data/sync/providers';
import { noticeProvider } from '../../../core/design/overlay/notices';
import type { Provider } from '../../../core/state/provider';
import { readFriend, readFriendRequest, readPersonSearchHit } from '../person';
import { sendFriendRequest } from '../search/befriending';
import { friendSearchProvider } from '../search/friend-search';
import {
  acceptFriendRequest,
  declineFriendRequest,
  removeFromFriends,
  withdrawFriendRequest,
} from './friend-commands';
import { friendsControllerProvider, incomingRequests, outgoingRequests } from './friend-lists';
import { requestExpiryText } from './request-expiry';

/** Dewi with her friends page open on one more device. */
async function open(server = createServer(), email = seed.email) {
  const learner = await TestLearner.begin(new TestDevice(server));
  await learner.signIn(email);
  const { container, device, settle } = learner;
  const lists = [incomingRequests, outgoingRequests, friendsControllerProvider];
  // The empty listeners keep the lists in use as an open page would, so that a bumped revision has
  // them read again.
  for (const list of lists) container.subscribe(list, () => {});
  await settle();
  const known = <T>(list: Provider<Reading<readonly T[]>>) =>
    container.read(list).known?.value ?? [];
  // First words are enough to compare: "Nadia Putri" becomes "Nadia".
  const names = () =>
    lists.map((list) =>
      known<{ person: { displayName: string } }>(list).map(
        ({ person }) => person.displayName.split(' ')[0],
      ),
    );
  const told = () => container.read(noticeProvider)?.text.en;
  // Wants the full display name, unlike the lists from names, and throws so that a missing request
  // fails here and not later inside a command.
  const requestOf = (name: string) => {
    const found = known(incomingRequests).find(({ person }) => person.displayName === name);
    if (!found) throw new Error(`${name} has not asked.`);
    return found;
  };
  return { learner, container, device, settle, names, told, known, requestOf };
}

/**
 * In the order in which the server lists them, since the tests compare arrays and not sets.
 */
const friends = ['Tiara', 'Made', 'Kenji', 'Sari'];

test('two devices answer one request: the second learns how it ended', async () => {
  const server = createServer();
  // Both devices read their lists before either answers, so the tablet still holds Nadia's request
  // after the phone has accepted it.
  const [phone, tablet] = [await open(server), await open(server)];
  expect(phone.names()).toEqual([['Nadia', 'Bagas'], ['Farhan'], friends]);
  await acceptFriendRequest(phone.container, phone.requestOf('Nadia Putri'));
  expect(phone.told()).toBe('You and Nadia Putri are friends now');
  expect(phone.names()).toEqual([['Bagas'], ['Farhan'], ['Nadia', ...friends]]);

  await declineFriendRequest(tablet.container, tablet.requestOf('Nadia Putri'));
  // The server answers gone, and declining has no text for that, so no notice appears.
  expect(tablet.told()).toBeUndefined();
  // The failure bumped the revision; once the lists are read again, Nadia is a friend on the
  // tablet too.
  await tablet.settle();
  expect(tablet.names()).toEqual(phone.names());
});

test('who takes back a request that has just been accepted learns that they are friends', async () => {
  const server = createServer();
  const [dewi, budi] = [await open(server), await open(server, 'budi@velunkora.test')];
  const id = accountIdOf(budi.container.read(sessionProvider)) ?? '';
  await sendFriendRequest(dewi.container, { id, displayName: 'Budi' });
  await dewi.settle();
  // Kept from before the acceptance, so that the withdrawal below acts on a request that is
  // already over.
  const [request] = dewi.known(outgoingRequests);
  // Budi's lists were read before Dewi asked, so the new request shows up only after another read.
  budi.container.invalidate(incomingRequests);
  await budi.settle();
  await acceptFriendRequest(budi.container, budi.requestOf('Dewi'));
  if (!request) throw new Error('Dewi has asked nobody.');
  await withdrawFriendRequest(dewi.container, request);
  // The refreshed friends include Budi, so this text replaces the one about a withdrawn request.
  expect(dewi.told()).toBe('You and Budi are friends now');
});

test('who accepts what was taken back meanwhile is not told that they came too late', async () => {
  const server = createServer();
  const [dewi, farhan] = [await open(server), await open(server, 'farhan_h@velunkora.test')];
  const [asked] = dewi.known(outgoingRequests);
  if (!asked) throw new Error('Dewi has asked nobody.');
  await withdrawFriendRequest(dewi.container, asked);
  // Farhan's list was read before the withdrawal and still offers the request. It has not expired
  // and Dewi is no friend, which leaves the wording for a request that is no longer there.
  await acceptFriendRequest(farhan.container, farhan.requestOf('Dewi'));
  expect(farhan.told()).toBe('That request from Dewi is no longer there');
});

test('a request whose answer is lost shows what the server has done', async () => {
  const { container, device, names, told, requestOf } = await open();
  // The server gets the change but the device does not hear of it, so the outbox treats it as kept
  // for later.
  device.loseNextAnswer();
  await acceptFriendRequest(container, requestOf('Bagas Pratama'));
  expect(told()).toBe('Saved on this device. It goes out as soon as Velunkora can be reached.');
  // Bagas has left the requests and is not yet a friend: leaveOut ran, taken did not.
  expect(names()).toEqual([['Nadia'], ['Farhan'], friends]);
  await device.clock.pass(1000);
  expect(names()).toEqual([['Nadia'], ['Farhan'], ['Bagas', ...friends]]);
  // An acceptance that the server had already carried out must not end up counted as a failed
  // change.
  expect(container.read(syncStatus)?.failed).toBe(0);
});

test('who was answered or removed in a tunnel does not come back with the page', async () => {
  const { learner, container, settle, names, known, requestOf } = await open();
  const [tiara] = known(friendsControllerProvider);
  learner.goTo('none');
  await declineFriendRequest(container, requestOf('Nadia Putri'));
  if (tiara) await removeFromFriends(container, tiara);
  const left = [['Bagas'], ['Farhan'], friends.slice(1)];
  // Makes the lists build again while offline, so they have to come from storage. They would show
  // Nadia and Tiara again if the stored reads had not been edited as well.
  for (const list of [incomingRequests, friendsControllerProvider]) container.invalidate(list);
  await settle();
  expect(names()).toEqual(left);
  learner.goTo('wifi');
  await settle();
  expect(names()).toEqual(left);
  // One refusal and one removal, each sent once after the network is back.
  expect(await learner.device.sent('/api/friends/')).toHaveLength(2);
});

test('a friend stays when the server does not let them go', async () => {
  const { container, device, names, told, known } = await open();
  const [tiara] = known(friendsControllerProvider);
  if (!tiara) throw new Error('Dewi has friends from the start.');
  // Just the next request is refused, so the first removal fails and the second goes through with
  // the same Friend object.
  await device.refuseNext('/api/friends/');
  await removeFromFriends(container, tiara);
  // leaveOut did not run, so Tiara is back in her old place without a new read.
  expect(names()[2]).toEqual(friends);
  await removeFromFriends(container, tiara);
  expect(told()).toBe('Tiara Lestari is no longer on your list');
  expect(names()[2]).toEqual(friends.slice(1));
});

test('a search waits for a pause, and only the last one counts', async () => {
  const { container, device, settle } = await open();
  container.subscribe(friendSearchProvider, () => {});
  const search = container.control(friendSearchProvider);
  const found = () =>
    container.read(friendSearchProvider).results.map(({ person }) => person.displayName);
  const asked = async () => (await device.received('/api/friends/search')).length;
  search.type('r');
  search.type('ro');
  // The pause is 400 ms and starts over with each change. After "ro" 399 ms pass, after " ros "
  // another 399, and still nothing is asked; one more millisecond completes the pause and sends a
  // single search.
  await device.clock.pass(399);
  search.type(' ros ');
  await device.clock.pass(399);
  expect(await asked()).toBe(0);
  await device.clock.pass(1);
  await settle();
  expect([await asked(), found()]).toEqual([1, ['Rosarina H.']]);

  // Holds the answer to "per" back until the field is empty again. Arriving late, it must not fill
  // the results of a search that was given up.
  const answer = device.holdAnswers();
  search.type('per');
  // Not awaited, since it cannot finish while answers are held.
  void search.submit();
  search.type('');
  answer();
  await settle();
  expect(found()).toEqual([]);
});

test('whoever is asked back is a friend at once', async () => {
  const { container, settle, names, told } = await open();
  container.subscribe(friendSearchProvider, () => {});
  const search = container.control(friendSearchProvider);
  // Searches at once through submit, asks the first hit for friendship and returns the standing
  // shown afterwards.
  const standingOf = async (query: string) => {
    search.type(query);
    await search.submit();
    const [hit] = container.read(friendSearchProvider).results;
    if (!hit) throw new Error(`Nobody is called ${query}.`);
    await search.requestFriendship(hit);
    return container.read(friendSearchProvider).effectiveStanding(hit);
  };
  expect(await standingOf('@rosarina')).toBe('pending');
  expect(told()).toBe('Request sent to Rosarina H.');
  // Nadia's own request was waiting, so asking her settles it at once, while Rosarina, who had not
  // asked, stays pending.
  expect(await standingOf('nadia')).toBe('friend');
  expect(told()).toBe("Nadia Putri had already asked you, so you're friends now");
  await settle();
  // Nadia has moved from the incoming requests to the front of the friends, and Rosarina stands
  // before Farhan among those asked.
  expect(names()).toEqual([['Bagas'], ['Rosarina', 'Farhan'], ['Nadia', ...friends]]);
});

const minute = 60_000;
const hour = 60 * minute;
// Remaining time is rounded down to whole units: one minute short of 24 hours reads 23h, and 53
// hours, which is two days and five hours, reads 2d. Below zero the request has expired.
test.each([
  [-minute, 'Seven days passed with no answer'],
  [30 * minute, 'Under an hour left'],
  [24 * hour - minute, '23h left'],
  [53 * hour, '2d left'],
])('%i ms before its end', (remaining, text) => expect(requestExpiryText(remaining).en).toBe(text));

const person = { id: '7', displayName: 'Dewi' };
const expiresAt = '2026-12-24T00:00:00Z';
// Null means that the reader rejects the record, as with a blank name, an empty id, a request id
// given as text or an unreadable date. Direction control characters are dropped from names, while
// markup stays as plain text. The string 'true' does not make a friend, and being a friend
// outranks a pending request.
test.each([
  [readFriend, { ...person, displayName: ' ' }, null],
  [readFriend, { ...person, id: '' }, null],
  [readFriend, { ...person, displayName: '\u202eDewi\u2066' }, { person }],
  [
    readFriend,
    { ...person, displayName: '<b>ديوي</b>' },
    { person: { displayName: '<b>ديوي</b>' } },
  ],
  [readFriendRequest('incoming'), { id: 12, sender: person, expiresAt }, { id: 12, person }],
  [readFriendRequest('outgoing'), { id: 12, sender: person, expiresAt }, null],
  [readFriendRequest('incoming'), { id: '12', sender: person, expiresAt }, null],
  [readFriendRequest('incoming'), { id: 12, sender: person, expiresAt: 'soon' }, null],
  [readPersonSearchHit, { ...person, isFriend: 'true' }, { standing: 'stranger' }],
  [
    readPersonSearchHit,
    { ...person, isFriend: true, hasPendingRequest: true },
    { standing: 'friend' },
  ],
])('%o reads %j', (read, data, expected) => {
  const found = read(data);
  // Compares just the fields named in the table, so a reader may return more than these.
  if (expected) expect(found).toMatchObject(expected);
  else expect(found).toBeNull();
});
