import { expect, test } from 'vitest';

import { lessonDocumentPath, readLessonDetail, type LessonDetail } from './lesson-detail';
import { readStepMetas } from './lesson-steps';

const marker = (phase: string) => ({ type: 'section_marker', phase });
const [heading, paragraph] = [{ type: 'heading' }, { type: 'paragraph' }];

const stepsOf = ({ steps }: LessonDetail) =>
  steps.map(({ phase, blocks }) => [phase, ...blocks.map(({ blockIndex }) => blockIndex)]);

test.each([
  ['nothing', {}, [[null]]],
  [
    'markers open steps',
    { content: [heading, paragraph, marker('bunkei'), paragraph, marker('kaiwa')] },
    [
      [null, 0, 1],
      ['bunkei', 2, 3],
      ['kaiwa', 4],
    ],
  ],
  [
    'a marker that cannot be shown opens one too',
    { content: [marker('x'), marker('kaiwa'), 7] },
    [
      [null, 0],
      ['kaiwa', 1, 2],
    ],
  ],
  [
    'ranges are kept within the blocks',
    {
      content: [1, 2, 3, 4, 5],
      steps: [
        { blockStart: 2, blockEnd: 10 },
        { blockStart: 4, blockEnd: 1 },
      ],
    },
    [[null, 2, 3, 4], [null]],
  ],
  [
    'steps without an end are no steps',
    { content: [marker('mondai')], steps: [{ blockStart: 0 }] },
    [['mondai', 0]],
  ],
])('%s', (_, document, expected) => {
  expect(stepsOf(readLessonDetail(document))).toEqual(expected);
});

test('a step prints its range', () => {
  const [meta] = readStepMetas([{ index: 1, blockStart: 0, blockEnd: 2, phase: 'kaiwa' }], [], 2);
  expect(String(meta)).toBe('LessonStepMeta(1, blocks 0..2, phase kaiwa)');
});

test('a lesson that does not read is empty and open', () => {
  expect(readLessonDetail([1])).toMatchObject({
    slug: '',
    notes: [],
    progress: null,
    next: null,
    state: { status: 'unlocked', lockReason: null, blockedByTitle: null },
  });
});

test('reads where the learner stands and what is around the lesson', () => {
  const lesson = readLessonDetail({
    progress: { completedSteps: [0, 1, 2], checkPassed: 'yes' },
    state: { lockReason: 'locked_previous', lockDetails: { blockedByTitle: 'Before' } },
    prev: { title: 'no slug' },
    next: { slug: 'next' },
    check: { id: 'c1' },
    notes: [{ blockIndex: 2.0, content: 'a' }, { blockIndex: '2' }],
  });
  expect(lesson).toMatchObject({
    progress: { completedStepCount: 3, checkPassed: null },
    state: { status: 'locked', lockReason: 'lockedPrevious', blockedByTitle: 'Before' },
    prev: null,
    next: { slug: 'next', title: 'next' },
    checkId: 'c1',
  });
  expect(lesson.notes.map(({ blockIndex }) => blockIndex)).toEqual([2]);
});

test('a slug cannot lead elsewhere', () => {
  expect(lessonDocumentPath('../a?b')).toBe('/api/learn/lessons/..%2Fa%3Fb');
});
