import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { createServer } from '../../app';
import { seed, teacher } from '../../shared/learners';
import type { Json } from '../../shared/reply';
import type { Routes } from '../../shared/routes';
import { issueToken } from '../../shared/tokens';
import type { Learner, World } from '../../shared/world';
import { careerOf } from '../../versus/career';
import { Worlds } from '../../worlds';
import { allClasses, enroll } from '../juku/classroom';

let server: Routes;
let world: World;
let dewi: Learner;

async function ask(path: string, { as, body }: { as?: Learner; body?: object } = {}) {
  const reply = await server.request(path, {
    method: body ? 'POST' : 'GET',
    headers: as ? { authorization: `Bearer ${issueToken(world, as)}` } : {},
    ...(body && { body: JSON.stringify(body) }),
  });
  return ((await reply.json()) as { data: Json }).data;
}

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['Date'] });
  const worlds = new Worlds();
  ({ world } = worlds.named(''));
  server = createServer(worlds);
  dewi = world.learnerByEmail(seed.email) as Learner;
});
afterEach(() => void vi.useRealTimers());

test('home and the practice hub tell of writing what its own page tells', async () => {
  const body = { character: 'あ', mistakes: 9, clientMutationId: 'one' };
  await ask('/api/draw/attempt', { as: dewi, body });
  vi.setSystemTime(Date.now() + 2 * 86_400_000);
  const { counts } = await ask('/api/draw/queue', { as: dewi });
  expect(counts).toMatchObject({ due: 1 });
  expect(await ask('/api/user/home', { as: dewi })).toMatchObject({ draw: { dueCount: 1 } });
  expect(await ask('/api/practice/hub', { as: dewi })).toMatchObject({ draw: { dueCount: 1 } });
});

test('home tells a student and a teacher of their class as it stands', async () => {
  const rina = world.learnerByEmail(teacher.email) as Learner;
  expect(await ask('/api/user/home', { as: rina })).toMatchObject({ classroom: { teaching: 1 } });
  const [classroom] = allClasses(world);
  if (!classroom) throw new Error('no class');
  classroom.requests.push(dewi.id);
  const asking = await ask('/api/user/home', { as: dewi });
  expect(asking.classroom).toEqual({ teaching: 0, student: null });
  enroll(classroom, dewi);
  const { asStudent } = await ask('/api/juku/overview', { as: dewi });
  const { pendingAssignments } = asStudent as { pendingAssignments: number };
  expect((await ask('/api/user/home', { as: dewi })).classroom).toEqual({
    teaching: 0,
    student: { classId: classroom.id, className: classroom.name, pendingAssignments },
  });
});

test('a rank is told from the first match for it on', async () => {
  expect((await ask('/api/user/home', { as: dewi })).play).toEqual({});
  Object.assign(careerOf(world, dewi), { rankedPlayed: 7, mmr: 1380 });
  const { play } = await ask('/api/user/home', { as: dewi });
  expect(play).toEqual({ mmr: { rating: 1380, calibrated: true } });
});

test.each(['reading', 'translate'])(
  'the hub counts the texts of %s that are open',
  async (tool) => {
    for (const as of [undefined, dewi]) {
      const who = as ? { as } : {};
      const shelf = await ask(`/api/${tool}/passages?level=N5`, who);
      const { passages } = (await ask('/api/practice/hub', who))[tool] as { passages: Json[] };
      const ofN5 = passages.filter(({ level }) => level === 'N5');
      expect(ofN5).toHaveLength((shelf as unknown as Json[]).length);
    }
  },
);
