import { expect, test } from 'vitest';

import { mapOrEmpty } from '../../../core/records/json/values';
import { parseTime } from '../../../core/records/time';
import { addDays, addMonths, daysOf, dayOf, endOf, monthOf } from './calendar';
import { buildAssignmentBody, emptyTask, withKind } from './new-task';

test.each([
  ['wordsCollected', 800, 'srsWordsMastered', 500, 'n5'],
  ['srsWordsMastered', 10, 'srsKanaMastered', 10, null],
  ['drawKanji', 150, 'quizPass', 100, 'n5'],
] as const)('from %s %i to %s: %i, %s', (before, threshold, kind, cut, level) => {
  const task = { ...emptyTask, kind: before, threshold, level: 'n5' } as const;
  expect(withKind(task, kind)).toMatchObject({ kind, threshold: cut, level });
});

test('the server is sent only what was chosen, and nothing that it would refuse', () => {
  const task = { ...emptyTask, title: ' Kata pasar ', instructions: '  ' };
  expect(buildAssignmentBody(task)).toEqual({
    type: 'PRACTICE_TARGET',
    title: 'Kata pasar',
    targetKind: 'SRS_WORDS_MASTERED',
    targetThreshold: 10,
  });
  for (const wrong of [{ title: ' a ' }, { threshold: 501 }, { kind: 'conquestStars' as const }]) {
    expect(buildAssignmentBody({ ...task, ...wrong })).toBeNull();
  }
});

test('a task is due when the chosen day ends where its Sensei lives', () => {
  const day = dayOf(new Date(2026, 2, 8, 13, 5).getTime());
  const body = buildAssignmentBody({ ...emptyTask, title: 'Kata', dueAt: endOf(day) });
  const due = new Date(parseTime(String(mapOrEmpty(body).dueAt)) ?? 0);
  expect([due.getDate(), due.getHours(), due.getMinutes()]).toEqual([8, 23, 59]);
});

test('a month has its days, and the year goes on after December', () => {
  const december = monthOf(new Date(2027, 11, 31).getTime());
  expect(daysOf(december)).toHaveLength(31);
  expect(daysOf(addMonths(december, 2))).toHaveLength(29);
  expect(addDays(daysOf(december).at(-1) ?? 0, 1)).toBe(addMonths(december, 1));
});
