import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';

import { AssignmentTargetKind, targetKinds } from '../../../src/features/juku/data/target-kinds';
import { places, type Lesson } from '../../course/outline';
import { passages } from '../../course/passages';
import { BestScores } from '../../practice/best-scores';
import { newLearner, teacher } from '../../shared/learners';
import type { KeptNotice } from '../../shared/notices';
import type { Json } from '../../shared/reply';
import { dewi, TestClient } from '../../shared/test-client';
import type { Learner } from '../../shared/world';
import type { CardName } from '../../study/card-books/card-book';
import { kanaBook } from '../../study/card-books/kana-cards';
import { Progress } from '../../study/progress';
import { Study } from '../../study/study';
import { translationPractice } from '../translate/translation';
import { allClasses, enroll, type Classroom } from './classroom';

const day = 86_400_000;

const client = new TestClient();
let classroom: Classroom;
const people: { [name: string]: Learner } = {};

const ask = (who: string, path: string, body?: object) =>
  client.become(people[who] ?? null).send(path, body);

function settle(name: string): Learner {
  const person = newLearner({ email: `${name}@velunkora.test` });
  client.world.state.learners.push(person);
  return (people[name] = person);
}

const inClass = (path = '') => `/api/classroom/${classroom.id}${path}`;

const idOfOne = (all: readonly { id: string | number; level: string }[], level: string) =>
  String(all.find((one) => one.level === level)?.id);

const newTask = {
  type: 'PRACTICE_TARGET',
  title: 'Two words',
  targetKind: 'WORDS_COLLECTED',
  targetThreshold: 2,
};

beforeEach(async () => {
  vi.useFakeTimers({ toFake: ['Date'] });
  people.owner = client.learner(teacher.email);
  await ask('owner', '/api/juku/overview');
  classroom = allClasses(client.world)[0] as Classroom;
  for (const name of ['student', 'assistant', 'asking', 'stranger']) settle(name);
  enroll(classroom, people.student as Learner);
  classroom.members.push({ userId: people.assistant?.id ?? '', role: 'assistant' });
  classroom.requests.push(people.asking?.id ?? '');
});
afterEach(() => void vi.useRealTimers());

describe('who may do what', () => {
  const roles = ['guest', 'stranger', 'asking', 'student', 'assistant', 'owner'];
  const member = [401, 403, 403, 200, 200, 200];
  const student = [401, 403, 403, 200, 403, 403];
  const staff = [401, 403, 403, 403, 200, 200];
  const task = () => `/assignments/${classroom.tasks[0]?.id}`;
  const studentId = () => people.student?.id;

  test.each<[string, readonly number[], () => string, (() => object)?]>([
    ['see the class', member, () => ''],
    ['see the tasks', member, () => '/assignments'],
    ['see a task', member, task],
    ['see announcements', member, () => '/announcements'],
    ['see the ranking', member, () => '/leaderboard'],
    ['write a comment', member, () => `${task()}/comments`, () => ({ body: 'Sampai kapan?' })],
    ['check a task', student, () => `${task()}/evaluate`, () => ({})],
    ['report', student, () => '/report', () => ({ targetKind: 'class', reason: 'spam' })],
    ['see the students', staff, () => '/roster-progress'],
    ['see who asks', staff, () => '/join-requests'],
    ['see a student', staff, () => `/students/${studentId()}`],
    ['give a task', staff, () => '/assignments', () => newTask],
    ['announce', staff, () => '/announcements', () => ({ body: 'Halo' })],
    ['say a word', staff, () => `${task()}/feedback`, () => ({ studentId: studentId() })],
    [
      'decide about a request',
      staff,
      () => `/join-requests/${people.asking?.id}/decide`,
      () => ({ approve: true }),
    ],
    ['remove a student', staff, () => `/members/${studentId()}/remove`, () => ({})],
    ['leave', [401, 403, 200, 200, 200, 409], () => '/leave', () => ({})],
  ])('%s: %j', async (_, expected, path, body) => {
    const statuses: number[] = [];
    for (const role of roles) {
      const before = structuredClone(classroom);
      statuses.push((await ask(role, inClass(path()), body?.())).status);
      Object.assign(classroom, before);
    }
    expect(statuses).toEqual(expected);
  });

  test('who guesses an id learns no more than that they are not in that class', async () => {
    const guessed = await ask('stranger', '/api/classroom/1');
    expect(guessed).toEqual(await ask('stranger', inClass()));
    expect(guessed).toMatchObject({ status: 403, code: 'NOT_A_MEMBER' });
    expect(await ask('owner', inClass(`/students/${people.stranger?.id}`))).toMatchObject({
      status: 403,
      code: 'STUDENT_NOT_VISIBLE',
    });
  });
});

test('a newcomer needs attention after a week without learning, or a task missed since', async () => {
  const needsAttention = async (who: string) => {
    const { data } = await ask('owner', inClass('/roster-progress'));
    const rows = data.rows as readonly { member: Json; needsAttention: boolean }[];
    return rows.find(({ member }) => member.userId === people[who]?.id)?.needsAttention;
  };
  const dueAt = new Date(Date.now() + day).toISOString();
  await ask('owner', inClass('/assignments'), { ...newTask, dueAt });
  expect(await needsAttention('student')).toBe(false); // other tasks had ended before
  vi.setSystemTime(Date.now() + 2 * day);
  await ask('stranger', `/api/classroom/join/${classroom.code}`, {});
  expect([await needsAttention('student'), await needsAttention('stranger')]).toEqual([
    true,
    false,
  ]);
  vi.setSystemTime(Date.now() + 6 * day);
  expect(await needsAttention('stranger')).toBe(true);
});

test('a task finishes itself with what the student does, and says when it was late', async () => {
  const dueAt = new Date(Date.now() + day).toISOString();
  await ask('owner', inClass('/assignments'), { ...newTask, dueAt });
  const submission = async (who: string) => {
    const { data } = await ask(who, inClass('/assignments'));
    return (data as unknown as { mySubmission: Json }[])[0]?.mySubmission;
  };
  settle('late');
  await ask('late', `/api/classroom/join/${classroom.code}`, {});
  expect(await submission('student')).toMatchObject({ state: 'NOT_STARTED', progressTarget: 2 });
  await ask('student', '/api/collection', { wordId: 1 });
  await ask('student', '/api/collection', { wordId: 1 });
  expect(await submission('student')).toMatchObject({ state: 'IN_PROGRESS', progressValue: 1 });
  await ask('student', '/api/collection', { wordId: 2 });
  const { data: told } = await ask('student', '/api/notifications');
  expect(told).toMatchObject([{ kind: 'classroom', body: { id: 'Two words' } }]);
  vi.setSystemTime(Date.now() + 2 * day);
  for (const wordId of [1, 2]) await ask('late', '/api/collection', { wordId });
  expect(await submission('student')).toMatchObject({ state: 'COMPLETED' });
  expect(await submission('late')).toMatchObject({ state: 'COMPLETED_LATE' });
});

test('what was done without a connection counts for the task that was there then, and from that day', async () => {
  const give = async (days: number) => {
    const dueAt = new Date(Date.now() + days * day).toISOString();
    const lessons = { targetKind: 'LESSONS_COMPLETED', targetThreshold: 1, dueAt };
    await ask('owner', inClass('/assignments'), { ...newTask, ...lessons });
  };
  const [first, second] = places.map(({ lesson }) => lesson) as [Lesson, Lesson];
  const finish = async ({ id, steps }: Lesson, daysAgo: number) => {
    const occurredAt = new Date(Date.now() - daysAgo * day).toISOString();
    const path = `/api/learn/lessons/${id}/steps/${steps.length - 1}/complete`;
    expect((await ask('student', path, { occurredAt })).status).toBe(200);
    const { data } = await ask('student', inClass('/assignments'));
    const tasks = data as unknown as readonly { mySubmission: Json }[];
    return tasks.slice(0, 2).map(({ mySubmission }) => mySubmission.state);
  };
  await give(2);
  vi.setSystemTime(Date.now() + 2 * day);
  await give(1);
  vi.setSystemTime(Date.now() + 2 * day);
  expect(await finish(first, 3)).toEqual(['NOT_STARTED', 'COMPLETED']);
  expect(await finish(second, 0)).toEqual(['COMPLETED_LATE', 'COMPLETED']);
});

test.each([
  ['QUIZ_PASS', 'quiz', 'N5', 'N4', 80],
  ['READING_PASSAGES', 'reading', idOfOne(passages, 'N5'), idOfOne(passages, 'N4'), 1],
  [
    'TRANSLATE_PASSAGES',
    'translation',
    idOfOne(translationPractice.texts, 'N5'),
    `${idOfOne(translationPractice.texts, 'N4')}:id`,
    1,
  ],
])(
  'a task %s for N4 counts what was done at that level',
  async (kind, feature, n5, n4, reached) => {
    const task = { ...newTask, targetKind: kind, targetLevel: 'N4', targetThreshold: reached };
    await ask('owner', inClass('/assignments'), task);
    const scores = new BestScores(client.world, people.student as Learner, feature);
    const progress = async () => {
      const { data } = await ask('student', inClass('/assignments'));
      return (data as unknown as { mySubmission: Json }[])[0]?.mySubmission.progressValue;
    };
    scores.add(n5, 1);
    expect(await progress()).toBe(0);
    scores.add(n4, 0.8);
    expect(await progress()).toBe(reached);
  },
);

test('what was done before a task was given does not count, and nobody is asked for more than is left', async () => {
  people.dewi = client.learner(dewi);
  new BestScores(client.world, people.dewi, 'quiz').add('N5', 1);
  const study = new Study(client.world, people.dewi);
  const master = ({ id, identity }: CardName) =>
    study.put('kanaCards', id, { ...identity, masteredAt: new Date().toISOString() });
  const [last, ...others] = kanaBook.cards.toReversed();
  others.forEach(master);
  vi.setSystemTime(Date.now() + day);
  await ask('dewi', `/api/classroom/join/${classroom.code}`, {});
  const kinds = Array.from(targetKinds).filter(([, { isOffered }]) => isOffered);
  for (const [kind] of kinds) {
    const targetKind = AssignmentTargetKind.wire[kind];
    await ask('owner', inClass('/assignments'), { ...newTask, targetKind });
  }
  const standing = async () => {
    const { data } = await ask('dewi', inClass('/assignments'));
    const tasks = data as unknown as readonly { targetKind: string; mySubmission: Json }[];
    const given = tasks.slice(0, kinds.length).toReversed();
    return given.map(({ mySubmission: { state, progressTarget } }) => [state, progressTarget]);
  };
  const expected = kinds.map(([kind]) => ['NOT_STARTED', kind === 'srsKanaMastered' ? 1 : 2]);
  expect(await standing()).toEqual(expected);
  if (last) master(last);
  await ask('dewi', '/api/notifications/mark-all-read', {}); // anything that changes something
  expect((await standing()).filter(([state]) => state === 'COMPLETED')).toEqual([['COMPLETED', 1]]);
});

test('what is said again or mended before it was read is told once, and each task has its own talk', async () => {
  for (const _ of [1, 2]) await ask('owner', inClass('/assignments'), newTask);
  const [second, first] = classroom.tasks;
  const about = (task: unknown, what: string) => inClass(`/assignments/${String(task)}/${what}`);
  const studentId = people.student?.id;
  const praise = { praiseKey: 'perfect' };
  for (const said of [praise, praise, { comment: 'Nise!' }, { comment: 'Nice!' }]) {
    await ask('owner', about(first?.id, 'feedback'), { studentId, ...said });
  }
  await ask('owner', about(second?.id, 'feedback'), { studentId, comment: 'Nice!' });
  for (const task of [first, second]) {
    await ask('student', about(task?.id, 'comments'), { body: `Here? ${task?.id}` });
  }
  const told = async (who: string, title: string) => {
    const { data } = await ask(who, '/api/notifications');
    const all = (data as unknown as readonly KeptNotice[]).filter((one) => one.title.en === title);
    return all.map(({ body }) => body?.en);
  };
  const words = ['Nice!', 'Nice!', 'Perfect!'];
  expect(await told('student', 'Your Sensei on "Two words"')).toEqual(words);
  const questions = [second, first].map((task) => `Here? ${task?.id}`);
  expect(await told('owner', `${people.student?.displayName} on "Two words"`)).toEqual(questions);
});

test('who has left a class and shuts out its Sensei hears nothing of them any more', async () => {
  const comments = inClass(`/assignments/${classroom.tasks[0]?.id}/comments`);
  await ask('student', comments, { body: 'Is it this one?' });
  await ask('owner', comments, { body: 'It is.' });
  await ask('student', '/api/notifications/mark-all-read', {});
  await ask('student', inClass('/leave'), {});
  const told = async () => JSON.stringify((await ask('student', '/api/notifications')).data);
  expect(await told()).toContain('It is.');
  await ask('student', '/api/users/blocks', { userId: people.owner?.id });
  expect(await told()).not.toContain('It is.');
});

test.each<[string, () => string, object]>([
  ['A comment', () => inClass(`/assignments/${classroom.tasks[0]?.id}/comments`), { body: 'Ya' }],
  ['An announcement', () => inClass('/announcements'), { body: 'Halo' }],
  ['A task', () => inClass('/assignments'), newTask],
  ['A class', () => '/api/classroom/', { name: 'Pagi', joinPolicy: 'CODE_OPEN' }],
])(
  '%s is there once, also when it arrives three times at the same moment, and again later',
  async (_, path, body) => {
    const send = (clientMutationId: string) => ask('owner', path(), { ...body, clientMutationId });
    const count = () => JSON.stringify(allClasses(client.world)).match(/"id":/g)?.length ?? 0;
    const empty = count();
    const [first, ...others] = await Promise.all(['a', 'a', 'a'].map(send));
    expect(others).toEqual([first, first]);
    const before = structuredClone(allClasses(client.world));
    expect(await send('a')).toEqual(first);
    expect(allClasses(client.world)).toEqual(before);
    const added = count() - empty;
    expect((await send('b')).data.id).not.toBe(first?.data.id);
    expect(count() - empty).toBe(2 * added);
  },
);

test('a student is told once of a kind word, also when it is sent again', async () => {
  const path = inClass(`/assignments/${classroom.tasks[0]?.id}/feedback`);
  const word = { studentId: people.student?.id, comment: 'Hebat!', clientMutationId: 'a' };
  await ask('owner', path, word);
  await ask('owner', path, word);
  const { data } = await ask('student', '/api/notifications');
  expect(JSON.stringify(data).match(/"en":"Hebat!"/g)).toHaveLength(1);
});

test('finished work waits for a kind word, unless nobody would read it any more', async () => {
  const unseen = async () => {
    const { data } = await ask('owner', '/api/juku/overview');
    return (data.asSensei as { openSubmissions: number }[])[0]?.openSubmissions;
  };
  await ask('owner', inClass('/assignments'), newTask);
  const before = (await unseen()) ?? 0;
  settle('leaving');
  await ask('leaving', `/api/classroom/join/${classroom.code}`, {});
  for (const who of ['student', 'leaving']) {
    for (const wordId of [1, 2]) await ask(who, '/api/collection', { wordId });
  }
  expect(await unseen()).toBe(before + 2);
  const praise = { studentId: people.student?.id, praiseKey: 'perfect' };
  await ask('owner', inClass(`/assignments/${classroom.tasks[0]?.id}/feedback`), praise);
  expect(await unseen()).toBe(before + 1);
  client.world.remove(people.leaving as Learner);
  expect(await unseen()).toBe(before);
});

test.each([
  ['no threshold', { targetThreshold: 0 }],
  ['more than there is', { targetThreshold: 1001 }],
  ['a kind that is not offered', { targetKind: 'CONQUEST_STARS', targetThreshold: 1 }],
  ['an empty title', { title: ' a ' }],
])('a task with %s is refused', async (_, changes) => {
  const before = classroom.tasks.length;
  const reply = await ask('owner', inClass('/assignments'), { ...newTask, ...changes });
  expect([reply.status, classroom.tasks.length]).toEqual([400, before]);
});

test('the figures of a student are those that the student sees', async () => {
  people.agnes = client.world.learnerByUsername('agnes') as Learner;
  const { data } = await ask('owner', inClass(`/students/${people.agnes.id}`));
  const home = await ask('agnes', '/api/user/home');
  const { xp, streak } = home.data.progress as { xp: number; streak: { currentStreak: number } };
  expect(data.headline).toEqual({ xp, streak: streak.currentStreak });
  expect(xp).toBe(new Study(client.world, people.agnes).progress.xp);
  expect(xp).toBeGreaterThan(0);
});

describe('joining', () => {
  const join = (who: string, code = classroom.code) => ask(who, `/api/classroom/join/${code}`, {});

  test('a code lets in at once, and a second time says the same', async () => {
    for (const code of [classroom.code, classroom.code.toLowerCase()]) {
      expect(await join('stranger', code)).toMatchObject({ data: { status: 'ACTIVE' } });
    }
    expect(await ask('stranger', inClass())).toMatchObject({ status: 200 });
  });

  test('only one class at a time, also while a request waits', async () => {
    const given = { name: 'Kelas Pagi', joinPolicy: 'CODE_APPROVAL' };
    const { data } = await ask('owner', '/api/classroom/', given);
    const code = String(data.code);
    expect(await join('stranger', code)).toMatchObject({ data: { status: 'PENDING' } });
    expect(await join('stranger')).toMatchObject({
      status: 409,
      code: 'ALREADY_ENROLLED',
      meta: { currentClassId: data.id, currentClassName: 'Kelas Pagi' },
    });
    const told = async () => (await ask('owner', '/api/notifications')).data;
    expect(await told()).toMatchObject([{ title: { en: 'stranger wants to join Kelas Pagi' } }]);
    await ask('stranger', `/api/classroom/${String(data.id)}/leave`, {});
    expect(await told()).toEqual([]);
    expect(await join('stranger')).toMatchObject({ data: { status: 'ACTIVE' } });
  });

  test.each<[string, () => void, number, string]>([
    ['unknown', () => void (classroom = { ...classroom, code: 'KIKU-000' }), 404, 'INVALID_CODE'],
    ['of a class that closed', () => (classroom.status = 'archived'), 409, 'CLASS_ARCHIVED'],
    [
      'of a class whose Sensei is banned',
      () => Object.assign(people.owner ?? {}, { block: { kind: 'BANNED' } }),
      409,
      'CLASS_SUSPENDED',
    ],
    [
      'of a full class',
      () => Array.from({ length: 90 }, (_, at) => enroll(classroom, settle(`more${at}`))),
      409,
      'CLASS_FULL',
    ],
  ])('a code %s is refused', async (_, change, status, code) => {
    change();
    expect(await join('stranger')).toMatchObject({ status, code });
  });

  test.each([
    ['a classmate', 'student', { data: { status: 'ACTIVE' } }],
    ['the Sensei', 'owner', { status: 403, code: 'BLOCKED' }],
  ])('who is apart from %s reads by code and by invite: %3$j', async (_, other, expected) => {
    classroom.invites.push({ token: 'one', endsAt: new Date(Date.now() + day).toISOString() });
    await ask(other, '/api/users/blocks', { userId: people.stranger?.id });
    await ask('asking', '/api/users/blocks', { userId: people[other]?.id });
    classroom.requests = [];
    expect(await join('stranger')).toMatchObject(expected);
    expect(await ask('asking', '/api/classroom/invite/accept/one', {})).toMatchObject(expected);
  });

  test('a block between a Sensei and who asks to join ends the request', async () => {
    const titles = async () => {
      const { data } = await ask('asking', '/api/notifications');
      return (data as unknown as readonly KeptNotice[]).map(({ title }) => title.en);
    };
    const refused = [`Your request to join ${classroom.name} wasn't approved`];
    for (const [by, other, told] of [
      ['asking', 'owner', []],
      ['owner', 'asking', refused],
    ] as const) {
      classroom.requests = [String(people.asking?.id)];
      await ask(by, '/api/users/blocks', { userId: people[other]?.id });
      expect([classroom.requests, await titles()]).toEqual([[], told]);
    }
  });

  test('an invite opens the class until it ends', async () => {
    classroom.invites.push({ token: 'one', endsAt: new Date(Date.now() + day).toISOString() });
    const accept = (who: string, token = 'one') =>
      ask(who, `/api/classroom/invite/accept/${token}`, {});
    expect(await accept('stranger', 'other')).toMatchObject({ code: 'INVALID_CODE' });
    expect(await accept('asking')).toMatchObject({ data: { status: 'ACTIVE' } });
    vi.setSystemTime(Date.now() + 2 * day);
    expect(await accept('stranger')).toMatchObject({ status: 410, code: 'INVITE_EXPIRED' });
  });
});

test('of those who are apart only classmates do not hear each other, and nobody moves up by it', async () => {
  people.classmate = settle('classmate');
  enroll(classroom, people.classmate);
  const block = (by: string, other: string) =>
    ask(by, '/api/users/blocks', { userId: people[other]?.id });
  await block('student', 'owner');
  await block('student', 'classmate');
  const path = inClass(`/assignments/${classroom.tasks[0]?.id}`);
  const everybody = ['owner', 'student', 'classmate'];
  for (const who of [...everybody, ...everybody]) {
    await ask(who, `${path}/comments`, { body: `From ${who}` });
  }
  const heard = async (who: string, where: string) => {
    const text = JSON.stringify((await ask(who, where)).data);
    return everybody.filter((one) => one !== who && text.includes(`From ${one}`));
  };
  for (const where of [path, '/api/notifications']) {
    expect(await heard('owner', where), where).toEqual(['student', 'classmate']);
    expect(await heard('student', where), where).toEqual(['owner']);
    expect(await heard('classmate', where), where).toEqual(['owner']);
  }

  for (const [who, xpEarned] of [
    ['student', 9000],
    ['classmate', 8000],
  ] as const) {
    new Progress(client.world, people[who] as Learner).report({ xpEarned });
  }
  const { data } = await ask('classmate', inClass('/leaderboard'));
  expect((data.rows as Json[]).slice(0, 2)).toMatchObject([
    { displayName: 'Another student', rank: 1 },
    { displayName: 'classmate', rank: 2 },
  ]);
});

test('a class has as many students as its reader finds there', async () => {
  people.classmate = settle('classmate');
  enroll(classroom, people.classmate);
  await ask('student', '/api/users/blocks', { userId: people.classmate.id });
  for (const who of ['owner', 'student', 'classmate']) {
    const { data } = await ask(who, inClass());
    const students = (data.members as Json[]).filter(({ role }) => role === 'STUDENT');
    expect(data.studentCount, who).toBe(students.length);
  }
});

test('the ranking is without those who are banned, or want to be on no leaderboard', async () => {
  const names = async () => {
    const { data } = await ask('student', inClass('/leaderboard'));
    return (data.rows as Json[]).map(({ displayName }) => displayName);
  };
  const [first, second, third] = await names();
  const learnerNamed = (name: unknown) =>
    client.world.state.learners.find(({ displayName }) => displayName === name);
  Object.assign(learnerNamed(first) ?? {}, { block: { kind: 'BANNED' } });
  Object.assign(learnerNamed(second)?.settings ?? {}, { leaderboardVisible: false });
  expect((await names())[0]).toBe(third);
});

test('a student can still report who has left the class since', async () => {
  enroll(classroom, people.stranger as Learner);
  await ask('stranger', inClass('/leave'), {});
  const reportedUserId = people.stranger?.id;
  const report = { targetKind: 'member', reportedUserId, reason: 'harassment' };
  expect(await ask('student', inClass('/report'), report)).toMatchObject({ status: 200 });
  const { data } = await ask('student', '/api/feedback/mine');
  expect(data).toMatchObject([{ reportedUserName: 'stranger' }]);
});

test('in a class that has closed nobody writes any more', async () => {
  classroom.status = 'archived';
  const [comments, feedback] = ['comments', 'feedback'].map(
    (part) => `/assignments/${classroom.tasks[0]?.id}/${part}`,
  );
  for (const [who, path, body] of [
    ['owner', '/announcements', { body: 'Halo' }],
    ['owner', '/assignments', newTask],
    ['student', comments, { body: 'Halo' }],
    ['owner', feedback, { studentId: people.student?.id, comment: 'Halo' }],
  ] as const) {
    expect(await ask(who, inClass(path), body)).toMatchObject({
      status: 409,
      code: 'CLASS_ARCHIVED',
    });
  }
  expect(await ask('student', inClass())).toMatchObject({ status: 200 });
  // Nor does anything wait there that could not be done.
  const overview = async (who: string) => (await ask(who, '/api/juku/overview')).data;
  expect(await overview('student')).toMatchObject({ asStudent: { pendingAssignments: 0 } });
  expect(await overview('owner')).toMatchObject({ asSensei: [{ openSubmissions: 0 }] });
  const { data: home } = await ask('student', '/api/user/home');
  expect(home).toMatchObject({ classroom: { student: null } });
  const { data: tasks } = await ask('owner', inClass('/assignments'));
  expect(tasks).toMatchObject(classroom.tasks.map(() => ({ dueAt: null })));
});

test('only those whom an admin has approved open a class', async () => {
  people.dewi = client.learner(dewi);
  const open = () => ask('dewi', '/api/classroom/', { name: 'Pagi', joinPolicy: 'CODE_OPEN' });
  const send = (fields: Record<string, string>) =>
    client.server.request('/id/juku/apply', { method: 'POST', body: new URLSearchParams(fields) });
  expect(await open()).toMatchObject({ status: 403, code: 'NOT_VERIFIED_GURU' });
  const short = await send({ action: 'apply', email: dewi, motivation: 'Ingin' });
  expect(await short.text()).toContain('Tulis minimal 20 karakter');
  await send({ action: 'apply', email: dewi, motivation: '<b>Ingin</b> mengajar' });
  expect(await (await client.server.request('/id/juku/apply')).text()).toContain('&lt;b&gt;Ingin');
  expect(await open()).toMatchObject({ status: 403 });
  await send({ action: 'approve', email: dewi });
  expect(await open()).toMatchObject({ status: 200, data: { myRole: 'OWNER' } });
});
