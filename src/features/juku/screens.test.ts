import { expect, onTestFinished, test, vi } from 'vitest';

import { createServer } from '../../../server/app';
import { teacher } from '../../../server/shared/learners';
import { openScreen } from '../../app/open-screen';
import { accountIdOf } from '../../core/account/account';
import { apiClientProvider } from '../../core/account/api';
import { sessionProvider } from '../../core/account/session';
import { budi, dewi, rina, TestDevice } from '../../core/account/test-device';
import { TestLearner } from '../../core/account/test-learner';
import { ignoreData } from '../../core/network/client';
import { jukuRepositoryProvider } from './data/juku-repository';
import { saveStudentFeedback } from './teach/student-feedback';

async function closeClass(server: ReturnType<typeof createServer>, classId: string) {
  const body = new URLSearchParams({ action: 'archive', classId });
  await server.request('/en/juku/apply', { method: 'POST', body });
}

async function joinedClass(learner: TestLearner) {
  const screen = await openScreen(learner, '/juku');
  await screen.fill('Have a class code?', 'nobody-1');
  await screen.press('Join');
  await screen.see('No open class uses this code');
  await screen.press('Back to Juku');
  await screen.fill('Have a class code?', ` ${teacher.classCode.toLowerCase()} `);
  await screen.press('Join');
  await screen.see('Sensei Rina');
  await screen.press('Join class');
  return screen;
}

test('a student sees what is done, asks about the rest, and leaves', async () => {
  const server = createServer();
  const sensei = await TestLearner.signedIn(rina, new TestDevice(server));
  const learner = await TestLearner.signedIn(dewi, new TestDevice(server));
  const screen = await joinedClass(learner);
  const classPage = screen.location;
  // What she knew before counts for nothing, and what had ended before has no end for her.
  expect(screen.text).toMatch(/Kata untuk ke pasar .* 10 to go Dua bacaan pendek .* 2 to go/);
  expect(screen.text).toMatch(/Hiragana sampai lancar Not started 12 kana mastered 12 to go/);

  await screen.press(/^Kata untuk/);
  const [, , classId = '', , task = ''] = screen.location.split('/');
  const studentId = accountIdOf(learner.container.read(sessionProvider)) ?? '';
  await saveStudentFeedback(sensei.container, { classId, studentId }, task, { markDone: true });
  await screen.press('Check progress');
  await screen.see('This task is done');
  expect(screen.names('button')).not.toContain('Check progress');
  await screen.press('Back');
  const hasFlower = (task: RegExp) => screen.find('button', task).querySelector('svg') !== null;
  expect([hasFlower(/^Kata untuk/), hasFlower(/^Dua bacaan/)]).toEqual([true, false]);

  await screen.press(/^Dua bacaan pendek Not started 2 passages read/);
  await screen.see(/2 passages read Due .* No comments yet/);
  expect(screen.names('img')).toEqual([]);
  await screen.press('Check progress');
  await screen.see("Progress checked, and the task isn't done yet");
  await screen.fill('Write a comment...', ' Yang mana? ');
  await screen.press('Send comment');
  await screen.see(/Dewi .* Yang mana\?/);
  expect(screen.value('Write a comment...')).toBe('');
  await screen.press('Back');

  await screen.press('Announcements');
  expect(screen.text).toMatch(/Pinned .* Minggu jam sepuluh .* Semua sudah selesai/);

  await screen.press('Ranking');
  await screen.see(/Last 7 days 1 Dewi \d+ XP 2 /);

  await screen.press('More for this class');
  await screen.press('Leave this class');
  await screen.press('Leave this class'); // and says so again when asked
  await screen.see('Have a class code?');
  expect(screen.text).not.toContain('Classes you teach');
  learner.goTo('none');
  await screen.visit(classPage); // nothing of it has stayed on the device
  await screen.see("The class didn't load");
});

test('a class that was left is off the list, also while the server fails', async () => {
  const learner = await TestLearner.signedIn(dewi);
  const screen = await joinedClass(learner);
  await screen.press('Back');
  await screen.press(/^Kelas N5 Malam/);
  await screen.press('More for this class');
  await screen.press('Leave this class');
  await learner.device.tellServer('faults', { path: '/api/juku', status: 500, times: 99 });
  await screen.press('Leave this class');
  await screen.see('Have a class code?');
  expect(screen.text).not.toContain('Kelas N5 Malam');
});

test('a report says whom or what it is about', async () => {
  const learner = await TestLearner.signedIn(dewi);
  const screen = await joinedClass(learner);
  const report = async () => {
    await screen.press('Harassment or threats');
    await screen.press('Send report');
    await screen.see('Report sent to the admins.');
    return (await learner.device.sent('/api/classroom/')).at(-1);
  };
  await screen.press('Announcements');
  await screen.press('Report announcement', { beside: 'Minggu jam sepuluh' });
  const about = { reason: 'harassment', targetKind: 'announcement' };
  expect(await report()).toMatchObject({ ...about, targetId: expect.any(String) });
  await screen.press('Members');
  expect(screen.names('button')).not.toContain('Report Dewi');
  await screen.press('Report Agnes');
  expect(await report()).toMatchObject({
    targetKind: 'member',
    reportedUserId: expect.any(String),
  });
  await screen.press('More for this class');
  await screen.press('Report class');
  expect(await report()).toMatchObject({ targetKind: 'class' });
});

test('a teacher opens a class and lets a student in', async () => {
  const server = createServer();
  const sensei = await TestLearner.signedIn(rina, new TestDevice(server));
  let screen = await openScreen(sensei, '/juku');
  await screen.press('Create Juku');
  await screen.fill('Class name', 'Kelas Pagi');
  await screen.press('Create Juku');
  await screen.press('Overview');
  const [, code = ''] = /Share the code (\S+)/.exec(screen.text) ?? [];

  screen = await openScreen(
    await TestLearner.signedIn(budi, new TestDevice(server)),
    `/juku/join/${code}`,
  );
  await screen.press('Request to join');
  await screen.see('Request sent to Kelas Pagi');
  await screen.press('Cancel request');
  await screen.gone('Request sent to Kelas Pagi');
  await screen.fill('Have a class code?', code);
  await screen.press('Join');
  await screen.press('Request to join');

  screen = await openScreen(sensei, '/juku');
  await screen.press(/^Kelas Pagi/);
  await screen.press('Overview');
  await screen.see(`Share the code ${code}`); // more may come while somebody waits
  sensei.device.loseNextAnswer();
  await screen.press('Approve');
  await screen.press('Approve'); // as nobody has told that it is done
  await screen.see('Budi is in the class');
  expect(screen.text).toContain('Budi 0 / 0 done');
});

test('a message leads to its part of the class, and who is left in a closed one joins the next', async () => {
  const server = createServer();
  const sensei = await TestLearner.signedIn(rina, new TestDevice(server));
  const student = await TestLearner.signedIn(budi, new TestDevice(server));
  let screen = await joinedClass(student);
  const [, , classId = ''] = screen.location.split('/');
  await closeClass(server, classId);
  const written = { name: 'Kelas Pagi', description: '', joinPolicy: 'codeApproval' } as const;
  const juku = sensei.container.read(jukuRepositoryProvider);
  const made = await juku.createClass({ written, id: 'class' });
  const next = made.is === 'Ok' ? made.value : null;

  await screen.visit('/notifications');
  await screen.press(/Kelas N5 Malam has closed/);
  await screen.see('Class archived');
  await screen.fill('Have a class code?', next?.code ?? '');
  await screen.press('Join');
  await screen.press('Request to join');
  await screen.see('Request sent to Kelas Pagi');

  screen = await openScreen(sensei, `/juku/${next?.id}`);
  await screen.see('No tasks yet');
  await screen.visit('/notifications');
  await screen.press(/Budi wants to join Kelas Pagi/);
  await screen.press('Approve');
  await screen.see('Budi is in the class');
});

test('a closed class offers nothing that it would refuse, and loses no word', async () => {
  const server = createServer();
  const sensei = await TestLearner.signedIn(rina, new TestDevice(server));
  const student = await TestLearner.signedIn(dewi, new TestDevice(server));
  let screen = await joinedClass(student);
  const [, , classId = ''] = screen.location.split('/');
  const studentId = accountIdOf(student.container.read(sessionProvider)) ?? '';
  await screen.press(/^Dua bacaan pendek/);
  const [, , , , task = ''] = screen.location.split('/');
  await saveStudentFeedback(sensei.container, { classId, studentId }, task, { comment: 'Ayo!' });
  await screen.fill('Write a comment...', 'Yang mana?');
  await closeClass(server, classId);
  await screen.press('Send comment');
  await screen.see('This class is closed now, so your comment was not posted.');
  await screen.pull();
  await screen.see('This class is closed. You can still read what was written.');
  expect(screen.value('Write a comment...')).toBe('Yang mana?');
  expect(screen.names('button')).not.toContain('Check progress');
  await screen.press('Back');
  await screen.press(/^Kata untuk/);
  await screen.see('This class is closed.');
  expect(screen.names('textbox')).toEqual([]);

  screen = await openScreen(sensei, `/juku/${classId}/students/${studentId}`);
  await screen.see('This class is closed.');
  await screen.press('Feedback for this student'); // only where there is some
  expect(screen.value('Write feedback for this student...')).toBe('Ayo!');
  expect(screen.names('button')).toEqual(['Back', 'Feedback for this student']);
});

test('without a connection a task is there before it was ever opened, and its comments follow', async () => {
  const learner = await TestLearner.signedIn(dewi);
  const screen = await joinedClass(learner);
  learner.goTo('none');
  await screen.press('Ranking');
  await screen.see("The ranking didn't load");
  await screen.press('My tasks');
  await screen.press(/^Dua bacaan pendek/);
  await screen.see(
    /Dua bacaan pendek 2 passages read Due .* 2 to go .* The comments appear once you're online\./,
  );
  learner.goTo('wifi');
  await screen.see('No comments yet');
  expect(screen.text).not.toContain('The comments come');
});

test('who has taken back a request, and was not told, can press again', async () => {
  const server = createServer();
  const sensei = await TestLearner.signedIn(rina, new TestDevice(server));
  const written = { name: 'Kelas Pagi', description: '', joinPolicy: 'codeApproval' } as const;
  const juku = sensei.container.read(jukuRepositoryProvider);
  const made = await juku.createClass({ written, id: 'class' });
  const code = made.is === 'Ok' ? made.value?.code : undefined;
  const student = await TestLearner.signedIn(budi, new TestDevice(server));
  const screen = await openScreen(student, `/juku/join/${code}`);
  await screen.press('Request to join');
  student.device.loseNextAnswer();
  await screen.press('Cancel request');
  await screen.see('Try again');
  await screen.press('Cancel request');
  await screen.gone('Request sent to Kelas Pagi');
});

test('a teacher of a class without a code is told of the other way in', async () => {
  const screen = await openScreen(await TestLearner.signedIn(rina), '/juku/new');
  await screen.fill('Class name', 'Kelas Pagi');
  expect(screen.text).toContain('The class code is created for you.');
  await screen.press(/^Invite only/);
  expect(screen.text).not.toContain('The class code');
  await screen.press('Create Juku');
  await screen.press('Overview');
  expect(screen.text).toContain('Students join this class by invite link.');
  expect(screen.text).not.toContain('Share the code');
});

test('what others do meanwhile is there when one looks again', async () => {
  const server = createServer();
  const sensei = await TestLearner.signedIn(rina, new TestDevice(server));
  const student = await TestLearner.signedIn(budi, new TestDevice(server));
  let screen = await openScreen(sensei, '/juku');
  await screen.press(/^Kelas N5 Malam/);
  await screen.press('Overview');
  await screen.press('Agnes');
  await student.container.read(jukuRepositoryProvider).joinClassByCode(teacher.classCode);
  await screen.back();
  await screen.press('Budi');
  const [, , classId = '', , studentId = ''] = screen.location.split('/');

  screen = await openScreen(student, `/juku/${classId}`);
  await screen.press(/^Dua bacaan pendek/);
  const [, , , , task = ''] = screen.location.split('/');
  await saveStudentFeedback(sensei.container, { classId, studentId }, task, { markDone: true });
  await screen.press('Check progress');
  await screen.see('Marked done');

  const answer = { written: { text: 'Yang pertama.' }, id: 'answer' };
  await screen.visit('/about');
  await sensei.container.read(jukuRepositoryProvider).postAssignmentComment(classId, task, answer);
  await screen.back();
  await screen.see('Yang pertama.');

  // What only teachers see does not seem to be on its way to a student.
  await screen.visit(`/juku/${classId}/students/${studentId}`);
  await screen.see('Content locked');
  expect(screen.text).not.toContain('Loading');
});

test('a comment that was read at its task is no news, and one that could not come there is', async () => {
  vi.useFakeTimers({ toFake: ['Date'] });
  onTestFinished(() => void vi.useRealTimers());
  const server = createServer();
  const sensei = await TestLearner.signedIn(rina, new TestDevice(server));
  const student = await TestLearner.signedIn(dewi, new TestDevice(server));
  let screen = await joinedClass(student);
  await screen.press(/^Dua bacaan pendek/);
  await screen.fill('Write a comment...', 'Yang mana?');
  await screen.press('Send comment');
  const [, , classId = '', , task = ''] = screen.location.split('/');
  const taskPage = screen.location;
  screen = await openScreen(student, '/', { calls: true });
  const pass = async () => {
    vi.setSystemTime(Date.now() + 60_000);
    await screen.pass(60_000);
  };
  const answer = async (text: string) => {
    await pass();
    const juku = sensei.container.read(jukuRepositoryProvider);
    await juku.postAssignmentComment(classId, task, { written: { text }, id: text });
    await pass();
  };
  await answer('Yang pertama.');
  const bell = () => screen.names('button').find((name) => name.startsWith('Notifications'));
  expect(bell()).toBe('Notifications, 2 unread');

  await screen.visit('/about');
  student.goTo('none');
  await screen.visit(taskPage);
  await screen.see('This is what last loaded.');
  await screen.back();
  await screen.back();
  expect(bell()).toBe('Notifications, 2 unread');
  await screen.visit(taskPage);
  student.goTo('wifi');
  await screen.see('Yang pertama.');
  await answer('Lalu yang kedua.');
  await screen.pull();
  await screen.see('Lalu yang kedua.');
  await screen.back();
  expect(bell()).toBe('Notifications, 1 unread'); // which was there before
});

test('a question stays when the account that asked it is gone', async () => {
  const server = createServer();
  const sensei = await TestLearner.signedIn(rina, new TestDevice(server));
  const student = await TestLearner.signedIn(budi, new TestDevice(server));
  let screen = await joinedClass(student);
  await screen.press(/^Dua bacaan pendek/);
  const taskPage = screen.location;
  await screen.fill('Write a comment...', 'Yang mana?');
  await screen.press('Send comment');
  await screen.see(/Budi .* Yang mana\?/);
  await student.container.read(apiClientProvider).deleteJson('/api/user/account', ignoreData);
  screen = await openScreen(sensei, taskPage);
  await screen.see(/Deleted account .* Yang mana\?/);
});

test('an announcement stays when the teacher who wrote it is gone', async () => {
  const learner = await TestLearner.signedIn(dewi);
  const screen = await joinedClass(learner);
  const left = { id: 'a', body: 'Besok libur.', authorName: '', createdAt: '2026-01-05T09:00:00Z' };
  const path = `/api/classroom/${screen.location.split('/')[2]}/announcements`;
  await learner.device.tellServer('faults', {
    path,
    status: 200,
    times: 9,
    body: { ok: true, data: [left] },
  });
  await screen.press('Announcements');
  await screen.pull();
  await screen.see(/Besok libur\. .*Deleted account/);
});

/** Rina in front of her class. */
async function teaching() {
  const screen = await openScreen(await TestLearner.signedIn(rina), '/juku');
  await screen.press(/^Kelas N5 Malam/);
  return screen;
}

test('a task is what its teacher has chosen', async () => {
  const screen = await teaching();
  await screen.press('Create task');
  await screen.fill('Title', 'Di pasar');
  await screen.press('Master SRS words');
  await screen.fill('Target', '25');
  await screen.press('N4');
  await screen.press('Choose a date');
  await screen.press('Month after');
  await screen.press(/ 9, /);
  await screen.press('OK');
  await screen.press('Remove the date');
  await screen.press('Choose a date');
  await screen.press('Month after');
  await screen.press(/ 9, /);
  await screen.press('OK');
  await screen.see('25 words mastered (N4)');
  await screen.press('Create task');
  await screen.see(/Di pasar 25 words mastered Due \w+ 9, \d+ 0 \/ 12 done/);
  await screen.press('Create task');
  expect(screen.value('Title')).toBe('');
});

test('a task that arrives after its sheet was closed is on the list', async () => {
  const learner = await TestLearner.signedIn(rina);
  const screen = await openScreen(learner, '/juku');
  await screen.press(/^Kelas N5 Malam/);
  await screen.press('Create task');
  await screen.fill('Title', 'Di pasar');
  const answer = learner.device.holdAnswers();
  await screen.press('Create task');
  await screen.press('Close');
  await screen.press('Tasks');
  answer();
  await screen.see(/Di pasar 10 words mastered/);
});

test('a student whom the teacher opens first without a connection has their name', async () => {
  const learner = await TestLearner.signedIn(rina);
  const screen = await openScreen(learner, '/juku');
  await screen.press(/^Kelas N5 Malam/);
  await screen.press('Overview');
  learner.goTo('none');
  await screen.press('Agnes');
  await screen.see(/Agnes You're offline/);
});

test('a student who was removed meanwhile is not shown any more', async () => {
  const server = createServer();
  const sensei = await TestLearner.signedIn(rina, new TestDevice(server));
  const screen = await openScreen(sensei, '/juku');
  await screen.press(/^Kelas N5 Malam/);
  await screen.press('Overview');
  await screen.press('Agnes');
  const [, , classId = '', , studentId = ''] = screen.location.split('/');
  await screen.visit('/about');
  const other = await TestLearner.signedIn(rina, new TestDevice(server));
  await other.container.read(jukuRepositoryProvider).removeClassMember(classId, studentId);
  await screen.back();
  await screen.see("This student's progress isn't open to you");
});

test('a teacher writes to all, helps one, and removes them', async () => {
  const screen = await teaching();
  await screen.press('Announcements');
  await screen.fill('Write to all your students...', ' Besok libur. ');
  await screen.press('Send');
  await screen.see(/Pinned .* Besok libur\. Rina/);
  expect(screen.value('Write to all your students...')).toBe('');

  await screen.press('Overview');
  await screen.see('3 students need attention');
  await screen.press('Indra');
  await screen.press('Feedback for this student', { beside: 'Dua bacaan pendek' });
  await screen.fill('Write feedback for this student...', 'Ayo!');
  await screen.press('Send feedback');
  await screen.see('Feedback saved');
  await screen.press('Mark done');
  await screen.see('Not started Marked done');

  await screen.press('Back');
  await screen.press('Remove Indra');
  await screen.press('Remove');
  await screen.see('Indra was removed from the class');
  await screen.see('2 students need attention');
  expect(screen.names('button')).not.toContain('Indra');
});

test('a task can do without a level and a date', async () => {
  const screen = await teaching();
  await screen.press('Create task');
  await screen.press('Read passages');
  await screen.see('Read passages: 10 passages read');
  await screen.press('Less');
  await screen.fill('Title', 'Membaca');
  await screen.press('Create task');
  await screen.see(/Membaca 9 passages read (?!Due)/);
});

test.each([
  ['/juku', 'Classes you teach'],
  ['/juku/no-such-class', "You're not in this class"],
])('%s is there once there is a connection', async (path, words) => {
  const learner = await TestLearner.signedIn(rina);
  learner.goTo('none');
  const screen = await openScreen(learner, path);
  await screen.see("The class didn't load");
  learner.device.isOnline = true;
  await screen.press('Try again');
  await screen.see(words);
});

test.each([
  ['/juku', '/api/juku', 'FEATURE_DISABLED', "Juku isn't available right now."],
  ['/juku', '/api/juku', undefined, 'Try again in a moment'],
  ['/juku/join/ABC-123', '/api/classroom', 'BLOCKED', 'You cannot join this class.'],
])('%s says why there is nothing to see: %s %s', async (place, path, code, words) => {
  const learner = await TestLearner.signedIn(budi);
  const body = { ok: false, error: code, code };
  await learner.device.tellServer('faults', { path, status: 403, body, times: 9 });
  const screen = await openScreen(learner, place);
  await screen.see(words);
});

test('a teacher declines who asks, and the class can be asked again', async () => {
  const server = createServer();
  const sensei = await TestLearner.signedIn(rina, new TestDevice(server));
  let screen = await openScreen(sensei, '/juku/new');
  await screen.fill('Class name', 'Kelas Pagi');
  await screen.fill(/^Description/, 'Setiap Senin');
  await screen.press('Create Juku');
  expect((await sensei.device.sent('/api/classroom')).at(-1)).toMatchObject({
    name: 'Kelas Pagi',
    description: 'Setiap Senin',
  });
  await screen.press('Overview');
  const [, code = ''] = /Share the code (\S+)/.exec(screen.text) ?? [];
  const student = await TestLearner.signedIn(budi, new TestDevice(server));
  screen = await openScreen(student, `/juku/join/${code}`);
  await screen.see('Setiap Senin');
  await screen.press('Request to join');
  screen = await openScreen(sensei, '/juku');
  await screen.press(/^Kelas Pagi/);
  await screen.press('Overview');
  await screen.press('Reject');
  await screen.gone('Join requests');
  expect(screen.text).not.toContain('0 / 0 done');
  screen = await openScreen(student, '/juku');
  await screen.see('Have a class code?');
  expect(screen.text).not.toContain('Request sent to Kelas Pagi');
});

test('a guest signs in before they join, and a learner applies to teach', async () => {
  let screen = await openScreen(await TestLearner.begin(), `/juku/join/${teacher.classCode}`);
  expect(screen.location).toMatch(/^\/auth\/login/);
  const learner = await TestLearner.signedIn(budi);
  screen = await openScreen(learner, '/juku');
  await screen.press('Become a Sensei');
  expect(learner.device.browser.opened).toEqual(['http://server.test/en/juku/apply']);
});

test('the parts of a class follow the arrow keys', async () => {
  const screen = await joinedClass(await TestLearner.signedIn(dewi));
  await screen.press('Announcements');
  await screen.key('ArrowRight');
  await screen.see(/Last 7 days 1 Dewi \d+ XP 2 /);
  await screen.key('ArrowLeft');
  await screen.see('Minggu jam sepuluh');
});
