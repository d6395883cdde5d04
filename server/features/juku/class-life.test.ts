import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { teacher } from '../../shared/learners';
import type { KeptNotice } from '../../shared/notices';
import type { Json } from '../../shared/reply';
import { budi, dewi, TestClient } from '../../shared/test-client';

const day = 86_400_000;
const permata = 'permata.n4@velunkora.test';
const rina = teacher.email;

const client = new TestClient();
beforeEach(() => void vi.useFakeTimers({ toFake: ['Date'] }));
afterEach(() => void vi.useRealTimers());

const ask = (who: string, path: string, body?: object) => client.become(who).send(path, body);
const pass = (time: number) => void vi.setSystemTime(Date.now() + time);
const idOf = (who: string) => client.learner(who).id;
const decide = (classId: string, action: string) =>
  client.server.request('/en/juku/apply', {
    method: 'POST',
    body: new URLSearchParams({ action, classId }),
  });

async function openClass(name: string, joinPolicy = 'CODE_OPEN') {
  const { data } = await ask(rina, '/api/classroom/', { name, joinPolicy });
  const inClass = (path = '') => `/api/classroom/${String(data.id)}${path}`;
  const join = (who: string) => ask(who, `/api/classroom/join/${String(data.code)}`, {});
  return { id: String(data.id), inClass, join };
}

/** What the page that a message opens asks the server for. */
function sourceOf(link: string): string {
  const { pathname, searchParams } = new URL(link, 'http://server.test');
  const [, , classId, ...rest] = pathname.split('/');
  if (!classId) return '/api/juku/overview';
  const tabs = { overview: 'join-requests', announcements: 'announcements', tasks: 'assignments' };
  const tab = tabs[(searchParams.get('tab') ?? 'tasks') as keyof typeof tabs];
  return `/api/classroom/${classId}/${rest.join('/') || tab}`;
}

/** Taps on every message that waits. Each must open what it speaks of. */
async function read(who: string): Promise<readonly string[]> {
  const { data } = await ask(who, '/api/notifications?unread=true');
  const told: string[] = [];
  for (const { id, title, body, link } of data as unknown as readonly KeptNotice[]) {
    const page = await ask(who, sourceOf(link ?? ''));
    expect([title.en, page.status]).toEqual([title.en, 200]);
    const [, about = body?.en] = /^(\w+) wants to join/.exec(title.en) ?? [];
    if (about && about !== 'Marked done') expect(JSON.stringify(page.data)).toContain(about);
    await ask(who, '/api/notifications/mark-read', { ids: [id] });
    told.unshift([title.en, ...(body ? [body.en] : [])].join(': '));
  }
  return told;
}

test('in two weeks of a class everybody learns what they have to know, and nothing that is over', async () => {
  const everybody = [rina, budi, dewi, permata];
  for (const who of everybody) await ask(who, '/api/notifications/mark-all-read', {});
  const news = async () => {
    const told = [];
    for (const who of everybody) told.push(await read(who));
    return told;
  };
  const { id, inClass, join } = await openClass('Kelas Pagi');
  for (const who of [budi, dewi, permata]) {
    expect(await join(who)).toMatchObject({ data: { status: 'ACTIVE' } });
  }
  expect(await news()).toEqual([[], [], [], []]);

  pass(day);
  const dueAt = new Date(Date.now() + 3 * day).toISOString();
  const task = {
    type: 'PRACTICE_TARGET',
    title: 'Two words',
    targetKind: 'WORDS_COLLECTED',
    targetThreshold: 2,
    dueAt,
  };
  const { data: given } = await ask(rina, inClass('/assignments'), task);
  const inTask = (path: string) => inClass(`/assignments/${String(given.id)}${path}`);
  const isNew = ['New task in Kelas Pagi: Two words'];
  expect(await news()).toEqual([[], isNew, isNew, isNew]);
  const standingOf = async (who: string) => {
    const { data } = await ask(who, inClass('/assignments'));
    return (data as unknown as { mySubmission: Json }[])[0]?.mySubmission.state;
  };
  expect(await standingOf(dewi)).toBe('NOT_STARTED'); // with hundreds of words

  const say = (who: string, body: string) => ask(who, inTask('/comments'), { body });
  await say(budi, 'Which ones?');
  await say(budi, 'Also from the dictionary?');
  expect(await news()).toEqual([['Budi on "Two words": Also from the dictionary?'], [], [], []]);
  await say(rina, 'Any.');
  expect(await news()).toEqual([[], ['Rina on "Two words": Any.'], [], []]);
  await say(permata, 'Is two enough?');
  await say(rina, 'Yes.'); // she has seen it without the bell
  expect(await news()).toEqual([
    [],
    ['Permata Sari on "Two words": Is two enough?', 'Rina on "Two words": Yes.'],
    [],
    ['Rina on "Two words": Yes.'],
  ]);

  pass(day);
  const waiting = async () => {
    const { data } = await ask(rina, '/api/juku/overview');
    const classes = data.asSensei as readonly { summary: Json; openSubmissions: number }[];
    return classes.find(({ summary }) => summary.id === id)?.openSubmissions;
  };
  for (const wordId of [1, 2]) await ask(budi, '/api/collection', { wordId });
  expect([await standingOf(budi), await waiting()]).toEqual(['COMPLETED', 1]);
  const feedback = { studentId: idOf(budi), comment: 'Neat!' };
  for (const _ of [1, 2]) await ask(rina, inTask('/feedback'), feedback);
  expect([await news(), await waiting()]).toEqual([
    [[], ['Your Sensei on "Two words": Neat!'], [], []],
    0,
  ]);

  pass(4 * day);
  const openTasks = async (who: string) => {
    const { data } = await ask(who, '/api/user/home');
    return (data.classroom as { student: Json | null }).student?.pendingAssignments;
  };
  expect(await openTasks(dewi)).toBe(1);
  for (const _ of [1, 2]) {
    await ask(rina, inTask('/feedback'), { studentId: idOf(dewi), markDone: true });
  }
  expect(await openTasks(dewi)).toBe(0);
  expect(await news()).toEqual([[], [], ['Your Sensei on "Two words": Marked done'], []]);

  pass(day);
  await ask(rina, inClass('/announcements'), { body: 'No class tomorrow.' });
  await ask(rina, inClass(`/members/${idOf(dewi)}/remove`), {});
  await ask(permata, inClass('/leave'), {});
  expect(await news()).toEqual([
    [],
    ['Kelas Pagi: No class tomorrow.'],
    ["You're no longer in Kelas Pagi"],
    [],
  ]);
  for (const who of [dewi, permata]) {
    const { data } = await ask(who, '/api/notifications?pageSize=50');
    expect(JSON.stringify(data)).not.toContain(id); // no way to a page that refuses
  }

  pass(day);
  const decideAbout = (who: string, approve: boolean) =>
    ask(rina, inClass(`/join-requests/${idOf(who)}/decide`), { approve });
  for (const approve of [false, true]) {
    expect(await join(dewi)).toMatchObject({ data: { status: 'PENDING' } });
    expect([await waiting(), await read(rina)]).toEqual([1, ['Dewi wants to join Kelas Pagi']]);
    await decideAbout(dewi, approve);
    if (approve) expect(await read(dewi)).toEqual(["You're in Kelas Pagi"]); // and no word of before
  }
  expect(await join(permata)).toMatchObject({ data: { status: 'ACTIVE' } });
  await ask(rina, inClass(`/members/${idOf(permata)}/remove`), {});
  await join(permata);

  const soon = new Date(Date.now() + day).toISOString();
  await ask(rina, inClass('/assignments'), { ...task, title: 'More words', dueAt: soon });
  for (const wordId of [3, 4]) await ask(budi, '/api/collection', { wordId });
  expect(await read(budi)).toEqual([]); // done before the bell was heard

  pass(5 * day);
  await decide(id, 'archive');
  const isClosed = 'Kelas Pagi has closed';
  expect(await news()).toEqual([
    [isClosed],
    [isClosed],
    [isClosed],
    ["You're no longer in Kelas Pagi", isClosed],
  ]);
  const { data: tasks } = await ask(dewi, inClass('/assignments'));
  expect(tasks).toMatchObject([{ title: 'More words', dueAt: null }, { title: 'Two words' }]);
  const { data: roster } = await ask(rina, inClass('/roster-progress'));
  expect(JSON.stringify(roster)).not.toContain('"needsAttention":true');
  const next = await openClass('Kelas Sore', 'CODE_APPROVAL');
  for (const who of [budi, permata]) {
    expect(await next.join(who)).toMatchObject({ data: { status: 'PENDING' } });
  }
  expect((await ask(budi, inClass())).status).toBe(200); // until the other one lets him in
  await ask(rina, next.inClass(`/join-requests/${idOf(budi)}/decide`), { approve: true });
  expect((await ask(budi, inClass())).status).toBe(403);

  await ask(rina, 'DELETE /api/user/account');
  for (const who of [budi, permata]) expect(await read(who)).toEqual(['Kelas Sore has closed']);
  expect((await ask(permata, '/api/juku/overview')).data.pendingRequest).toBeNull();
});
