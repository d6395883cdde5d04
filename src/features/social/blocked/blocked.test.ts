import { expect, test } from 'vitest';

import { apiClientProvider } from '../../../core/account/api';
import { TestLearner } from '../../../core/account/test-learner';
import { noticeProvider } from '../../../core/design/overlay/notices';
import { profileProvider } from '../profile/profile-reading';
import { reportController, reportDraft } from '../report/report-controller';
import { userReport } from '../report/user-report';
import { blockedControllerProvider, blockPerson, unblockPerson } from './blocked-people';

async function begin() {
  const learner = await TestLearner.begin();
  await learner.signIn();
  const { device, container } = learner;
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
  expect(listed()).toHaveLength(1);
  await unblockPerson(container, person);
  expect(listed()).toEqual([]);
  expect(told()).toBe('Dewi can reach you again');
  expect(await lookAtDewi()).toMatchObject({ username: 'dewi' });
});

test('who is free again since a tunnel is not listed after a new start there', async () => {
  const { learner, container, dewi } = await begin();
  const open = async () => {
    learner.container.subscribe(blockedControllerProvider, () => {});
    await learner.settle();
    return learner.container.read(blockedControllerProvider).known?.value;
  };
  await blockPerson(container, dewi);
  const [person] = (await open()) ?? [];
  if (!person) throw new Error('Nobody is listed.');
  learner.goTo('none');
  await unblockPerson(container, person);
  await learner.open();
  expect(await open()).toEqual([]);
});

test('a report waits on the device until it has arrived, and a day has a limit', async () => {
  const { learner, dewi } = await begin();
  const told = () => learner.container.read(noticeProvider)?.text.en;
  const written = () => learner.container.read(reportDraft(dewi.userId)).details;
  const write = (details: string) =>
    learner.container
      .control(reportDraft(dewi.userId))
      .write({ reason: 'inappropriate_name', details });
  const send = async () => {
    const { container, settle } = learner;
    const form = reportController(dewi.userId);
    const close = container.subscribe(form, () => {});
    const api = container.read(apiClientProvider);
    await container.control(form).send(userReport(api, dewi.userId));
    close();
    await settle();
  };
  write('  in a match ');
  learner.device.loseNextAnswer();
  await send();
  expect(told()).toBe("The report didn't send and your text is still here");
  await learner.open(); // the application was ended meanwhile
  expect(written()).toBe('  in a match ');
  await send();
  expect(told()).toBe('Report sent to the moderators');
  expect(written()).toBe('');
  for (let sent = 1; sent < 5; sent++) {
    write(`${sent}`);
    await send();
    expect(written()).toBe('');
  }
  write('once more');
  await send();
  expect(written()).toBe('once more');
  expect(told()).toMatch(/^Today's limit is used up until \d/);
});
