import { expect, test } from 'vitest';

import { readLessonBlock } from '../../../src/features/learn/data/lesson-block';
import { specimenSlug } from '../../course/specimen';
import type { Json } from '../../shared/reply';
import { budi, TestClient } from '../../shared/test-client';

const { ask, become, send, speak } = new TestClient(budi);

interface Node extends Json {
  readonly id: string;
  readonly slug: string;
  readonly stepCount: number;
  readonly state: Json;
}
interface Unit extends Node {
  readonly lessons: readonly Node[];
  readonly checkpoint?: Json;
}
async function path(level = ''): Promise<Json & { readonly units: readonly Unit[] }> {
  const overview = await ask(`/api/learn/overview?level=${level}`);
  return overview.path as Json & { readonly units: readonly Unit[] };
}

const lessonAt = async (unit: number, lesson: number) => {
  const found = (await path()).units[unit]?.lessons[lesson];
  if (!found) throw new Error('No such lesson');
  return found;
};

const complete = ({ id }: Node, step: number, clientMutationId = `${id} ${step}`) =>
  ask(`/api/learn/lessons/${id}/steps/${step}/complete`, { clientMutationId });

async function finish(lesson: Node) {
  for (let step = 0; step < lesson.stepCount; step++) await complete(lesson, step);
}

async function newCards(scope: string): Promise<readonly string[]> {
  const page = await ask(`/api/sync/pull?scopes=${scope}&limit=500`);
  return (page.changes as readonly { id: string }[]).map(({ id }) => id);
}

test('newcomers begin with kana; each lesson opens the next', async () => {
  const { track, units, activeNode } = await path('N1');
  expect(track).toMatchObject({ level: 'N5', kind: 'foundation', progressPct: 0 });
  expect(activeNode).toEqual({
    type: 'lesson',
    ref: 'five-vowels',
    title: 'Five vowels',
    lessonStep: 0,
  });
  const [first, second] = units[0]?.lessons ?? [];
  expect(first?.state).toEqual({ status: 'active' });
  const lockDetails = { blockedByTitle: 'Five vowels' };
  const locked = { status: 'locked', lockReason: 'locked_previous', lockDetails };
  expect(second?.state).toEqual(locked);
  expect(units[0]?.checkpoint).toMatchObject({ state: { status: 'locked' }, questionCount: 10 });
  if (first) await finish(first);
  expect(await lessonAt(0, 0)).toMatchObject({ state: { status: 'done' } });
  expect(await lessonAt(0, 1)).toMatchObject({ state: { status: 'active' } });
});

test('the learner goes on where they stopped, on the path and in the lesson', async () => {
  const lesson = await lessonAt(0, 0);
  await complete(lesson, 0);
  await complete(lesson, 1);
  const progress = { currentStep: 2, completedStepCount: 2, stepCount: lesson.stepCount };
  expect(await lessonAt(0, 0)).toMatchObject({ progress });
  expect(await ask('/api/learn/lessons/five-vowels')).toMatchObject({
    progress,
    prev: null,
    next: { slug: 'station-and-tree', title: 'Station and tree' },
  });
  const { continue: next } = await ask('/api/learn/overview');
  expect(next).toMatchObject({ level: 'N5', activeNode: { ref: 'five-vowels', lessonStep: 2 } });
});

test('what a step teaches becomes cards, once, before all other new ones', async () => {
  await ask('/api/flashcard/hub'); // where the learner finds other new cards
  const lesson = await lessonAt(0, 1);
  expect(await complete(lesson, 0)).toMatchObject({ xpEarned: 2 });
  const queue = await ask('/api/flashcard/queue?limit=5');
  const names = (queue.cards as readonly Json[]).map(({ kana }) => kana);
  expect(names).toEqual(['か', 'き', 'く', 'け', 'こ']);
  const before = await newCards('kanaCards');
  expect(await complete(lesson, 0, 'another try')).toMatchObject({ xpEarned: 0 });
  expect(await newCards('kanaCards')).toEqual(before);
});

test('who follows the lessons gets no other new cards while those of the lessons wait', async () => {
  await finish(await lessonAt(0, 0));
  await ask('/api/flashcard/hub');
  expect(await newCards('kanaCards')).toEqual(['あ', 'い', 'う', 'え', 'お']);
  expect(await newCards('wordCards')).toHaveLength(6);
});

test('the words of a lesson are collected that day, also those that lay ready', async () => {
  await ask('/api/flashcard/hub');
  await finish(await lessonAt(0, 0));
  expect(await ask('/api/user/home')).toMatchObject({
    progress: { today: { wordsCollected: 6 } },
    stats: { totalCollected: 6 },
  });
});

test('guests see the whole course open, and no assessments', async () => {
  become(null);
  speak('id');
  const { units, exams } = await path('N5-MAIN');
  const states = units.flatMap(({ lessons }) => lessons.map(({ state }) => state.status));
  expect(new Set(states)).toEqual(new Set(['active', 'unlocked']));
  expect([units[0]?.checkpoint, exams]).toEqual([undefined, []]);
  expect(units[0]).toMatchObject({ title: 'Salam kenal' });
  expect(await send('POST /api/learn/lessons/lesson-im-sari/start')).toMatchObject({ status: 401 });
});

test.each(['/api/learn/lessons/none/start', '/api/learn/lessons/lesson-im-sari/steps/99/complete'])(
  'nothing is kept of %s',
  async (address) => {
    expect((await send(`POST ${address}`)).status).toBeGreaterThanOrEqual(400);
    expect(await newCards('lessonProgress')).toEqual([]);
  },
);

test('what stands without readings is in kana until the kanji have had their card', async () => {
  const { content } = await ask('/api/learn/lessons/im-sari');
  const panels = (content as readonly Json[]).flatMap((block) => (block.panels ?? []) as Json[]);
  const gaps = panels.filter(({ acceptedAnswers }) => acceptedAnswers);
  expect(gaps.map(({ japanese }) => japanese)).toContain('にほんじんです。かいしゃいん＿＿＿。');
});

test('one lesson holds a block of each of the 24 kinds', async () => {
  const { content } = await ask(`/api/learn/lessons/${specimenSlug}`);
  const kinds = (content as readonly unknown[]).map((block) => readLessonBlock(block).is);
  expect(new Set(kinds).size).toBe(24);
});
