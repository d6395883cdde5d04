import { expect, test } from 'vitest';

import { both } from '../../../core/text/language';
import { readLearnOverview } from './learn-overview';
import { nodeLockText, nodeStartLabel, nodeSummaryLine } from './node-copy';
import { withOwnProgress } from './own-progress';
import { buildPathNodes, findActiveNodeIndex } from './path-nodes';

const track = { id: 't', level: 'N5' };
const lesson = (slug: string, more = {}) => ({ id: `id-${slug}`, slug, stepCount: 2, ...more });
const assessment = (assessmentId: string, more = {}) => ({
  assessmentId,
  questionCount: 10,
  passingScore: 80,
  ...more,
});
const read = (path: object) => {
  const overview = readLearnOverview({ tracks: [track], path: { track, ...path } });
  if (!overview.path) throw new Error('No path');
  return { overview, path: overview.path, nodes: buildPathNodes(overview.path) };
};

test.each([null, 7, [1]])('%j is no overview, and does no harm', (value) => {
  expect(readLearnOverview(value)).toMatchObject({
    authenticated: false,
    tracks: null,
    path: null,
    resume: null,
  });
});

test('damaged parts take their defaults or are left out', () => {
  const { tracks, path, resume } = readLearnOverview({
    tracks: [{ ...track, progressPct: 140 }, { level: 'N4' }, { id: 'x', level: '' }],
    path: { track: { level: 'N5' }, units: [{ id: 'u', slug: 'u' }] },
    continue: { level: 'N5', track, activeNode: { type: 'lesson' } },
  });
  expect(tracks?.map(({ summary }) => summary)).toMatchObject([
    { title: 'N5', progressPct: 100, state: { status: 'locked' } },
  ]);
  expect([path, resume]).toEqual([null, null]);
  const { path: read1 } = read({
    units: [
      {
        id: 'a',
        slug: 'a',
        lessons: [{ id: 'x' }, lesson('y', { progress: { completedSteps: [1, 2, 3] } })],
        checkpoint: assessment('c', { attempt: true }),
      },
      { id: 'b' },
    ],
  });
  expect(read1.units).toMatchObject([
    {
      title: 'a',
      lessons: [{ title: 'y', progress: { completedStepCount: 3 } }],
      checkpoint: { attempt: null },
    },
  ]);
});

test('the path goes through all units to the exams; a place on it has a kind and a name', () => {
  const units = [
    { id: 'a', slug: 'a', lessons: [lesson('1'), lesson('2')], checkpoint: assessment('c') },
    { id: 'b', slug: 'b', lessons: [lesson('e')] },
  ];
  const { path, nodes } = read({
    units,
    exams: [assessment('e')],
    activeNode: { type: 'exam', ref: 'e' },
  });
  expect(nodes.map(({ kind, ref }) => `${kind} ${ref}`)).toEqual([
    'lesson 1',
    'lesson 2',
    'checkpoint c',
    'lesson e',
    'exam e',
  ]);
  expect(findActiveNodeIndex(nodes, path)).toBe(4);
  expect(findActiveNodeIndex(nodes, path.copy({ activeNode: null }))).toBe(-1);
});

test.each([
  [lesson('a', { stepCount: 6, estimatedMinutes: 8 }), '6 steps · 8 min', '6 langkah · 8 mnt'],
  [
    lesson('a', { progress: { masteredViaTestOut: true } }),
    'Cleared by test-out',
    'Tuntas lewat test-out',
  ],
])('%j reads %s', (one, en, id) => {
  const { nodes } = read({ units: [{ id: 'a', slug: 'a', lessons: [one] }] });
  expect(nodes.map(nodeSummaryLine)).toEqual([both(en, id)]);
});

const done = { status: 'done' };
test.each([
  ['Start', lesson('a')],
  ['Resume', lesson('a', { progress: { completedStepCount: 2 } })],
  ['Do it again', lesson('a', { progress: { completedStepCount: 6 }, state: done })],
  [
    'Start',
    lesson('a', { progress: { completedStepCount: 6, masteredViaTestOut: true }, state: done }),
  ],
])('"%s" stands below %j', (label, one) => {
  const { nodes } = read({ units: [{ id: 'a', slug: 'a', lessons: [one] }] });
  expect(nodes.map((node) => nodeStartLabel(node).en)).toEqual([label]);
});

test('an assessment tells its best score once it is passed; a locked node what comes before it', () => {
  const attempt = { passed: true, bestScore: 95 };
  const state = { status: 'locked', lockDetails: { blockedByTitle: 'Kana' } };
  const { nodes } = read({
    exams: [
      assessment('a', { attempt, state }),
      assessment('b', { attempt: { bestScore: 60 }, state: { status: 'active' } }),
      assessment('c'),
    ],
  });
  expect(nodes.map((node) => nodeSummaryLine(node).en)).toEqual([
    '10 questions · pass 80% · best score 95%',
    '10 questions · pass 80%',
    '10 questions · pass 80%',
  ]);
  expect(nodes.map(({ state: one }) => nodeLockText(one)?.en)).toEqual([
    'Complete "Kana" first',
    undefined,
    'Locked',
  ]);
});

test('what was done on this device moves the learner on, past what is done already', () => {
  const done = { state: { status: 'done' } };
  const units = [
    {
      id: 'a',
      slug: 'a',
      state: { status: 'active' },
      lessons: [lesson('1'), lesson('2', done)],
      checkpoint: assessment('c'),
    },
  ];
  const { overview } = read({ units, activeNode: { type: 'lesson', ref: '1' } });
  const after = (completedSteps: number[]) =>
    withOwnProgress(overview, new Map([['id-1', { completedSteps, currentStep: 1 }]]));
  expect(after([0]).path).toMatchObject({
    activeNode: { ref: '1' },
    units: [{ lessons: [{ progress: { completedStepCount: 1 } }, {}] }],
  });
  expect(after([0, 1])).toMatchObject({
    tracks: [{ summary: { progressPct: 66 } }],
    path: {
      activeNode: { type: 'checkpoint', ref: 'c' },
      units: [{ progressPct: 66, checkpoint: { state: { status: 'active' } } }],
    },
  });
});
