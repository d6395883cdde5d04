import { expect, test } from 'vitest';

import { apiClientProvider } from '../../../core/account/api';
import { TestLearner } from '../../../core/account/test-learner';
import { noticeProvider } from '../../../core/design/overlay/notices';
import { profileProvider } from '../profile/profile-repository';
import { reportController } from '../report/report-controller';
import { userReport } from '../report/user-report';
import { blockedPeople, blockPerson, unblockPerson } from './blocked-people';

async function begin() {
  const learner = await TestLearner.begin();
  await learner.signIn();
  const { device, container } = learner;
  const lookAtDewi = () => {
    container.invalidate(profileProvider('dewi'));
    return container.settled(profileProvider('dewi'));
  };
  container.subscribe(profileProvider('dewi'), () => {});
  const found = await lookAtDewi();
  if (found.is !== 'found') throw new Error('Dewi is there from the start.');
  const dewi = { userId: found.profile.id, displayName: found.profile.displayName };
  const told = () => container.read(noticeProvider)?.text.en;
  return { device, container, dewi, lookAtDewi, told };
}

test('who is blocked cannot be seen until the block is undone', async () => {
  const { device, container, dewi, lookAtDewi, told } = await begin();
  await device.tellServer('faults', { path: '/api/users/blocks', status: 500 });
  expect(await blockPerson(container, dewi)).toBe(false);
  expect(told()).toBe("Blocking Dewi didn't go through");
  expect(await blockPerson(container, dewi)).toBe(true);
  expect(await lookAtDewi()).toMatchObject({ is: 'notFound' });

  container.subscribe(blockedPeople, () => {});
  const listed = () => container.read(blockedPeople).known?.value;
  await container.control(blockedPeople).refresh();
  expect(listed()).toMatchObject([{ ...dewi, username: 'dewi' }]);
  const [person] = listed() ?? [];
  if (!person) throw new Error('Nobody is listed.');
  await device.tellServer('faults', { path: '/api/users/blocks', status: 500 });
  await unblockPerson(container, person);
  expect(listed()).toHaveLength(1);
  await unblockPerson(container, person);
  expect(listed()).toEqual([]);
  expect(told()).toBe('Dewi can reach you again');
  expect(await lookAtDewi()).toMatchObject({ is: 'found' });
});

test('a report that does not arrive keeps its text, and a day has a limit', async () => {
  const { device, container, dewi, told } = await begin();
  const send = async () => {
    const stop = container.subscribe(reportController, () => {});
    const form = container.control(reportController);
    form.choose('inappropriate_name');
    form.write('  in a match ');
    await form.send(userReport(container.read(apiClientProvider), dewi.userId));
    const state = container.read(reportController);
    stop();
    return state;
  };
  await device.tellServer('faults', { path: '/api/feedback', status: 500 });
  expect(await send()).toMatchObject({ isDone: false, details: '  in a match ' });
  expect(told()).toBe("The report didn't send and your text is still here");
  for (let sent = 0; sent < 5; sent++) {
    container.invalidate(reportController);
    expect(await send()).toMatchObject({ isDone: true });
  }
  container.invalidate(reportController);
  expect(await send()).toMatchObject({ isDone: false });
  expect(told()).toMatch(/^Today's limit is used up until \d/);
});
