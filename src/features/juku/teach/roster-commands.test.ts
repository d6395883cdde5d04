import { expect, test } from 'vitest';

import { createServer } from '../../../../server/app';
import { teacher } from '../../../../server/learners';
import { TestDevice } from '../../../core/account/test-device';
import { TestLearner } from '../../../core/account/test-learner';
import { noticeProvider } from '../../../core/design/overlay/notices';
import {
  classAssignmentsProvider,
  jukuEntryProvider,
  rosterControllerProvider,
} from '../data/readings';
import { removeMember } from './roster-commands';

/** Rina with her class open on one more device. */
async function open(server: ReturnType<typeof createServer>) {
  const rina = await TestLearner.begin(new TestDevice(server));
  await rina.signIn(teacher.email);
  const { container, settle } = rina;
  container.subscribe(jukuEntryProvider, () => {});
  await settle();
  const classId = container.read(jukuEntryProvider).known?.value.asSensei?.[0]?.classroom.id ?? '';
  const [roster, tasks] = [rosterControllerProvider(classId), classAssignmentsProvider(classId)];
  for (const one of [roster, tasks]) container.subscribe(one, () => {});
  const students = () => container.read(roster).known?.value.rows.map(({ member }) => member) ?? [];
  const counted = () => container.read(tasks).known?.value.map(({ totalCount }) => totalCount);
  await expect.poll(students).toHaveLength(12);
  await expect.poll(counted).toEqual([12, 12, 12, 12]);
  return {
    students,
    counted,
    told: () => container.read(noticeProvider)?.text.en,
    async remove(name: string) {
      const member = students().find(({ displayName }) => displayName === name);
      if (member) await removeMember(container, classId, member);
    },
  };
}

test('who is removed is counted nowhere, and the other device learns that they are gone', async () => {
  const server = createServer();
  await server.request('/api/juku/overview'); // makes the class, which takes a moment
  const [phone, tablet] = [await open(server), await open(server)];
  await phone.remove('Agnes');
  expect(phone.told()).toBe('Agnes was removed from the class');
  expect(phone.counted()).toEqual([11, 11, 11, 11]);

  await tablet.remove('Agnes');
  expect(tablet.told()).toBe("Agnes isn't in the class anymore.");
  expect(tablet.students()).toEqual(phone.students());
});
