import { expect, test } from 'vitest';

import { clampOccurredAt } from '../../../core/data/sync/push-protocol';
import { hasPartialCredit, totalCredit } from '../credit';
import { readAssessmentOutcome } from './assessment-outcome';
import { readAssessmentPaper } from './assessment-paper';

test('a paper is read as far as it is understood', () => {
  const paper = readAssessmentPaper({
    perQuestionSeconds: -5,
    draftAnswers: { a: 1.7, b: '', c: null, d: true },
    questions: [
      { id: 'a', type: 'multiple_choice', choices: [] },
      { id: '', type: 'fill_in_blank' },
      { id: 'b', type: 'fill_in_blank', blanks: ['x', 'y'], question: 'は' },
      { id: 'c', type: 'number_to_japanese', numericValue: '35' },
      { id: 'd', type: 'number_to_japanese', numericValue: 35 },
      { id: 'e', type: 'translation_self_grade', modelAnswer: '' },
      { id: 'f', type: 'constructor' },
      'g',
    ],
  });
  expect(paper.questions.map((question) => question.is)).toEqual([
    'unknown',
    'blank',
    'unknown',
    'numberReading',
    'unknown',
    'unknown',
  ]);
  expect(paper).toMatchObject({ passingScore: 70, perQuestionSeconds: null });
  expect(paper.draftAnswers).toEqual(
    new Map<string, number | string>([
      ['a', 1],
      ['b', ''],
    ]),
  );
});

test('half a point is half a point, and practice is none', () => {
  const { result } = readAssessmentOutcome({
    result: {
      breakdown: [
        { questionId: 'a', gradable: true, correct: true },
        { questionId: 'b', gradable: true, correct: false, credit: 0.5 },
        { questionId: 'c', gradable: false, correct: true },
        { gradable: true, correct: true },
      ],
    },
  });
  expect([totalCredit(result), hasPartialCredit(result)]).toEqual([1.5, true]);
  expect(readAssessmentOutcome({}).result).toMatchObject({
    score: null,
    passed: false,
    timing: null,
  });
});

test.each([
  ['a little ahead', 90_000, 90_000],
  ['ahead', 180_000, 0],
  ['three weeks ago', -21 * 86_400_000, -14 * 86_400_000],
])('an attempt from %s', (_, given, expected) => {
  expect(clampOccurredAt(1e12 + given, 1e12)).toBe(1e12 + expected);
});
