import { expect, test } from 'vitest';

import { answerHash } from '../../../core/text/answer-hash';
import { normalizeClozeAnswer } from '../../../core/text/typed-answer';
import { ClozeItem, ClozeToken } from '../kinds/grammar-card';
import { acceptsTypedClozeAnswer, clozeAnswerText, clozeSegments, clozeText } from './cloze-answer';
import { intervalLabelFor, intervalLabelText } from './interval-label';
import { dampDragOffset, gradeForRelease } from './swipe';

const token = (answer: string) => new ClozeToken({ nonce: 'n', token: answerHash('n', answer) });
const cloze = new ClozeItem({
  sentence: '毎朝{blank}を飲みます。{blank}',
  choices: ['おちゃ', 'コーヒー'],
  choicesReading: [],
  answerToken: token('コーヒー'),
  acceptTokens: [token(normalizeClozeAnswer('コーヒー')), token('coffee')],
});

test.each([
  ['コーヒー', true],
  ['こーひー', true],
  ['ｺｰﾋｰ', true],
  [' Ｃｏｆ　fee ', true],
  ['おちゃ', false],
  ['　', false],
])('the typed answer %j: %s', (typed, isAccepted) => {
  expect(acceptsTypedClozeAnswer(cloze, typed)).toBe(isAccepted);
});

test('only the first blank is filled, with the choice that is right', () => {
  const read = cloze.copy({ reading: 'まいあさ{blank}をのみます。{blank}' });
  const segments = clozeSegments(read, 'コーヒー');
  expect(segments.map(({ text }) => text).join('')).toBe('毎朝コーヒーを飲みます。{blank}');
  expect(segments.filter(({ reading }) => reading)).toEqual([
    { text: '毎朝', reading: 'まいあさ' },
    { text: '飲', reading: 'の' },
  ]);
  expect(clozeAnswerText(cloze)).toBe('コーヒー');
  expect(clozeAnswerText(cloze.copy({ choices: ['おちゃ'] }))).toBeNull();
});

test('who looks up the words of a sentence does not see its answer before the time', () => {
  const [asked, answered] = [false, true].map((isRevealed) => clozeText(cloze, isRevealed));
  expect([asked, answered]).toEqual([
    '毎朝＿＿＿を飲みます。{blank}',
    '毎朝コーヒーを飲みます。{blank}',
  ]);
});

const minute = 60_000;
const day = 1440 * minute;
test.each([
  [0, '1 min', '1 mnt'],
  [59.5 * minute, '60 min', '60 mnt'],
  [60 * minute, '1 h', '1 jam'],
  [23.5 * 60 * minute, '24 h', '24 jam'],
  [30.5 * day, '31 d', '31 hari'],
  [31 * day, '1 mo', '1 bln'],
  [365 * day, '12 mo', '12 bln'],
  [366 * day, '1 y', '1 thn'],
  [548 * day, '1.5 y', '1,5 thn'],
])('a wait of %i ms is %s', (wait, en, id) => {
  expect(intervalLabelText(intervalLabelFor(wait), 'en')).toBe(en);
  expect(intervalLabelText(intervalLabelFor(wait), 'id')).toBe(id);
});

test.each([
  [-60, 0, 0, null],
  [-60, 0, 800, 'again'],
  [40, 0, 2000, null],
  [-100, 100, 0, 'again'],
  [50, -120, 0, 'easy'],
  [0, 97, 0, 'hard'],
  [97, 0, 0, 'good'],
] as const)('a card let go at %i, %i with %i px/s: %s', (x, y, speed, grade) => {
  expect(gradeForRelease({ x, y }, speed)).toBe(grade);
  expect(Math.abs(dampDragOffset({ x: x * 50, y }).x)).toBeLessThanOrEqual(160);
});
