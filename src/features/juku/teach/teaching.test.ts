/*
 * Runs the roster and feedback commands against a real server instance, with signed-in test
 * devices in place of browsers. begin makes the server and its class, and open signs the teacher
 * in on one more device and waits until the class is loaded there. Each test then acts on one
 * device and compares notices, lists, drafts and received requests. Because devices share the
 * server but not their loaded data, one of them can act on a list that is out of date.
 */
import { expect, test } from 'vitest';

import { createServer } from '../../../../server/app';
import { teacher } from '../../../../server/shared/learners';
import { TestDevice } from '../../../core/account/test-device';
import { TestLearner } from '../../../core/account/test-learner';
import { noticeProvider } from '../../../core/design/overlay/notices';
import {
  classAssignmentsProvider,
  jukuEntryProvider,
  rosterControllerProvider,
} from '../data/readings';
import { removeMember } from './roster-commands';
import { feedbackDraft, saveStudentFeedback } from './student-feedback';

/** Rina with her class open on one more device. */
async function open(server: ReturnType<typeof createServer>) {
  const rina = await TestLearner.begin(new TestDevice(server));
  await rina.signIn(teacher.email);
  const { container, settle } = rina;
  // The empty listeners, here and below, keep these providers subscribed while the test reads
  // them.
  container.subscribe(jukuEntryProvider, () => {});
  await settle();
  const classId = container.read(jukuEntryProvider).known?.value.asSensei?.[0]?.classroom.id ?? '';
  const [roster, tasks] = [rosterControllerProvider(classId), classAssignmentsProvider(classId)];
  for (const one of [roster, tasks]) container.subscribe(one, () => {});
  const students = () => container.read(roster).known?.value.rows.map(({ member }) => member) ?? [];
  const counted = () => container.read(tasks).known?.value.map(({ totalCount }) => totalCount);
  // Both polls must pass before a test acts: 12 students, and four tasks that each count all 12.
  // The 11s expected after a removal start from here.
  await expect.poll(students).toHaveLength(12);
  await expect.poll(counted).toEqual([12, 12, 12, 12]);
  return {
    device: rina.device,
    container,
    classId,
    students,
    counted,
    task: container.read(tasks).known?.value[0]?.id ?? '',
    told: () => container.read(noticeProvider)?.text.en,
    async remove(name: string) {
      // Looks in the list this device has loaded. A name that is not in it sends nothing and
      // leaves the notice as it was.
      const member = students().find(({ displayName }) => displayName === name);
      if (member) await removeMember(container, classId, member);
    },
  };
}

/** With its class, which takes a moment to make. */
async function begin() {
  const server = createServer();
  await server.request('/api/juku/overview');
  return server;
}

test('who is removed is counted nowhere, and the other device learns that they are gone', async () => {
  const server = await begin();
  // Both devices load the class before anybody is removed, so the tablet still lists Agnes when it
  // tries the same.
  const [phone, tablet] = [await open(server), await open(server)];
  await phone.remove('Agnes');
  expect(phone.told()).toBe('Agnes was removed from the class');
  expect(phone.counted()).toEqual([11, 11, 11, 11]);

  // The refusal also has to bring the tablet's list up to date, which the comparison with the
  // phone shows.
  await tablet.remove('Agnes');
  expect(tablet.told()).toBe("Agnes isn't in the class anymore.");
  expect(tablet.students()).toEqual(phone.students());
});

test('a kind word is told once, and stays with the Sensei when the class has closed', async () => {
  const server = await begin();
  const { device, container, classId, students, task, told } = await open(server);
  const student = { classId, studentId: students()[0]?.userId ?? '' };
  const draft = feedbackDraft(student, task);
  const say = async (text: string) => {
    container.control(draft).write({ text });
    await saveStudentFeedback(container, student, task, { comment: text });
  };
  // The next request reaches the server but its answer is lost, so the device must take the save
  // for failed although the words may have arrived.
  device.loseNextAnswer();
  await say('Hebat!');
  expect(told()).toBe("That didn't save, so try again in a moment");
  // Calls the save directly, not through say, so that the draft is not written a second time
  // between the two tries.
  await saveStudentFeedback(container, student, task, { comment: 'Hebat!' });
  expect(told()).toBe('Feedback saved');
  expect(container.read(draft).text).toBeNull();
  const sent = await device.received(`/api/classroom/${classId}/assignments/${task}/feedback`);
  expect(sent).toHaveLength(2);
  // Equal bodies mean equal clientMutationId values too, which is what lets a repeat be told from
  // a second comment.
  expect(sent[1]?.body).toEqual(sent[0]?.body);

  const body = new URLSearchParams({ action: 'archive', classId });
  // Archived by a request straight to the server, past the device, which learns of it from the
  // refusal of its next save.
  await server.request('/en/juku/apply', { method: 'POST', body });
  await say('Teruskan!');
  expect(told()).toBe('This class is closed now. Your text is still here.');
  expect(container.read(draft).text).toBe('Teruskan!');
});
