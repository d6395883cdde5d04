import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { teacher } from '../../shared/learners';
import type { Json } from '../../shared/reply';
import { dewi, TestClient } from '../../shared/test-client';
import { careerOf } from '../../versus/career';
import { allClasses, enroll } from '../juku/classroom';

const client = new TestClient(dewi);
const { ask, become } = client;
beforeEach(() => void vi.useFakeTimers({ toFake: ['Date'] }));
afterEach(() => void vi.useRealTimers());

test('home and the practice hub tell of writing what its own page tells', async () => {
  const body = { character: 'あ', mistakes: 9, clientMutationId: 'one' };
  await ask('/api/draw/attempt', body);
  vi.setSystemTime(Date.now() + 2 * 86_400_000);
  const { counts } = await ask('/api/draw/queue');
  expect(counts).toMatchObject({ due: 1 });
  expect(await ask('/api/user/home')).toMatchObject({ draw: { dueCount: 1 } });
  expect(await ask('/api/practice/hub')).toMatchObject({ draw: { dueCount: 1 } });
});

test('after a long pause what was learned comes before the next lesson', async () => {
  const reviews = async () => (await ask('/api/user/home')).reviews;
  expect(await reviews()).toMatchObject({ comeFirst: false });
  vi.setSystemTime(Date.now() + 21 * 86_400_000);
  expect(await reviews()).toMatchObject({ comeFirst: true });
});

test('home tells a student and a teacher of their class as it stands', async () => {
  const home = await become(teacher.email).ask('/api/user/home');
  expect(home).toMatchObject({ classroom: { teaching: 1 } });
  const [classroom] = allClasses(client.world);
  if (!classroom) throw new Error('no class');
  const student = client.learner(dewi);
  classroom.requests.push(student.id);
  const asking = await become(dewi).ask('/api/user/home');
  expect(asking.classroom).toEqual({ teaching: 0, student: null });
  enroll(classroom, student);
  const { asStudent } = await ask('/api/juku/overview');
  const { pendingAssignments } = asStudent as { pendingAssignments: number };
  expect((await ask('/api/user/home')).classroom).toEqual({
    teaching: 0,
    student: { classId: classroom.id, className: classroom.name, pendingAssignments },
  });
});

test('a rank is told from the first match for it on', async () => {
  expect((await ask('/api/user/home')).play).toEqual({});
  Object.assign(careerOf(client.world, client.learner(dewi)), { rankedPlayed: 7, mmr: 1380 });
  const { play } = await ask('/api/user/home');
  expect(play).toEqual({ mmr: { rating: 1380, calibrated: true } });
});

test.each(['reading', 'translate'])(
  'the hub counts the texts of %s that are open',
  async (tool) => {
    for (const who of [null, dewi]) {
      const shelf = await become(who).ask<Json[]>(`/api/${tool}/passages?level=N5`);
      const { passages } = (await ask('/api/practice/hub'))[tool] as { passages: Json[] };
      const ofN5 = passages.filter(({ level }) => level === 'N5');
      expect(ofN5).toHaveLength(shelf.length);
    }
  },
);
