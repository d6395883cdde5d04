/*
 * Plays blocking and unblocking through a signed-in test learner, including refused requests and a
 * new start without a connection. Both tests begin with the same setup, which finds Dewi by her
 * profile and takes her id and name from there. They then look at what a learner would notice: the
 * profile, the blocked list and the notice.
 */
import { expect, test } from 'vitest';

import { TestLearner } from '../../../core/account/test-learner';
import { noticeProvider } from '../../../core/design/overlay/notices';
import { profileProvider } from '../profile/profile-reading';
import { blockedControllerProvider, blockPerson, unblockPerson } from './blocked-people';

async function begin() {
  const learner = await TestLearner.begin();
  await learner.signIn();
  const { device, container } = learner;
  // Refreshes before reading, so the result reflects the server at that moment and not an earlier
  // look. It is undefined when no profile is known.
  const lookAtDewi = async () => {
    await container.control(profileProvider('dewi')).refresh();
    return container.read(profileProvider('dewi')).known?.value;
  };
  container.subscribe(profileProvider('dewi'), () => {});
  const found = await lookAtDewi();
  if (!found) throw new Error('Dewi is there from the start.');
  const dewi = { userId: found.id, displayName: found.displayName };
  const told = () => container.read(noticeProvider)?.text.en;
  return { learner, device, container, dewi, lookAtDewi, told };
}

test('who is blocked cannot be seen until the block is undone', async () => {
  const { device, container, dewi, lookAtDewi, told } = await begin();
  // Only one request is refused, so the same call fails first and then succeeds. The false result
  // and the notice are checked in between.
  await device.refuseNext('/api/users/blocks');
  expect(await blockPerson(container, dewi)).toBe(false);
  expect(told()).toBe("Blocking Dewi didn't go through");
  expect(await blockPerson(container, dewi)).toBe(true);
  expect(await lookAtDewi()).toBeUndefined();

  container.subscribe(blockedControllerProvider, () => {});
  const listed = () => container.read(blockedControllerProvider).known?.value;
  await container.control(blockedControllerProvider).refresh();
  expect(listed()).toMatchObject([{ ...dewi, username: 'dewi' }]);
  const [person] = listed() ?? [];
  if (!person) throw new Error('Nobody is listed.');
  await device.refuseNext('/api/users/blocks');
  await unblockPerson(container, person);
  // The refused unblocking must leave the person in the list, and only the second attempt empties
  // it.
  expect(listed()).toHaveLength(1);
  await unblockPerson(container, person);
  expect(listed()).toEqual([]);
  expect(told()).toBe('Dewi can reach you again');
  expect(await lookAtDewi()).toMatchObject({ username: 'dewi' });
});

test('who is free again since a tunnel is not listed after a new start there', async () => {
  const { learner, container, dewi } = await begin();
  // Takes the container from the learner at each call, because the second call comes after
  // learner.open(), when the one from the setup belongs to the earlier start.
  const open = async () => {
    learner.container.subscribe(blockedControllerProvider, () => {});
    await learner.settle();
    return learner.container.read(blockedControllerProvider).known?.value;
  };
  await blockPerson(container, dewi);
  // This first look matters: it reads the list while there is still a connection, so a stored copy
  // with Dewi in it can exist.
  const [person] = (await open()) ?? [];
  if (!person) throw new Error('Nobody is listed.');
  learner.goTo('none');
  await unblockPerson(container, person);
  await learner.open();
  // The connection is still "none", so the list cannot come fresh from the server. An empty one
  // shows that the unblocking also reached what was kept on the device.
  expect(await open()).toEqual([]);
});
