import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';

import { isoText } from '../../src/core/records/time';
import { readLearnOverview } from '../../src/features/learn/path/learn-overview';
import { words } from '../content/words';
import { newLearner } from '../shared/learners';
import type { Learner, World } from '../shared/world';
import { wordCard } from '../study/card-books/word-cards';
import { CardDesk } from '../study/card-desk';
import { isNew, type Card } from '../study/cards';
import { collectWord } from '../study/collect-word';
import { supplyTaughtCards } from '../study/new-cards';
import { Study } from '../study/study';
import { Worlds } from '../worlds';
import { settleKnowledge } from './knowledge';
import { recordStep } from './lesson-progress';
import { tracks } from './outline';
import { Overview } from './overview';
import { Standing } from './standing';
import { cardsOfStep } from './teaching';

let world: World;
let learner: Learner;
beforeEach(() => {
  ({ world } = new Worlds().named(''));
  learner = newLearner({ email: 'tuti@velunkora.test' });
});

const study = () => new Study(world, learner);
const standing = () => new Standing(world, learner, study());
const pass = (...tests: readonly string[]) => {
  for (const test of tests) standing().recordAttempt(test, 100, 80);
};
const say = (level: string) => (learner.settings = { ...learner.settings, level });

/** As after any request. */
function cards(): readonly Card[] {
  settleKnowledge(world, learner);
  return new CardDesk(world, learner).cardsOf('all');
}

const isOfN5 = new Set(words.map((word) => wordCard(word).id));
const easy = (all: readonly Card[]) =>
  all.filter(({ id, kind }) => isOfN5.has(id) || kind === 'kana');
const newNames = () =>
  easy(cards())
    .filter(isNew)
    .map(({ id }) => id);

/** On the fullest day of the next weeks. */
function mostOnOneDay(all: readonly Card[]): number {
  const dates = all.filter((card) => !isNew(card)).map(({ data }) => String(data.due).slice(0, 10));
  const counts = dates.map((date) => dates.filter((one) => one === date).length);
  return Math.max(0, ...counts);
}

const firstUnit = tracks[0]?.units[0] ?? expect.fail();
const taught = firstUnit.lessons.flatMap((lesson) =>
  lesson.steps.flatMap((_, step) => cardsOfStep(lesson, step)),
);

test.each([
  ['says N4', () => say('N4'), words.length, 0],
  ['says N2', () => say('N2'), words.length, 0],
  ['has passed the exam of N5', () => pass('exam-n5'), words.length, 0],
  ['has passed the exam of the kana', () => pass('exam-kana'), 208, 208],
  ['has skipped a unit', () => pass('test-out-first-hiragana'), 25, 25],
  [
    'had all of a skipped unit before them',
    () => {
      supplyTaughtCards(study(), taught, Date.now());
      pass('test-out-first-hiragana');
    },
    25,
    25,
  ],
])('who %s gets what they know as known, a few a day', (_, begin, count, kana) => {
  cards(); // those of a beginner, who had not said it yet
  begin();
  const known = easy(cards()).filter((card) => !isNew(card));
  expect([known.length, known.filter(({ kind }) => kind === 'kana').length]).toEqual([count, kana]);
  expect(mostOnOneDay(known)).toBeLessThan(20);
  expect(known.filter(({ data }) => String(data.due) <= isoText(Date.now()))).toEqual([]);
});

test('who can read kana still learns the words, until an exam has asked for them', () => {
  const wordsOf = (one: (card: Card) => boolean) =>
    easy(cards()).filter((card) => card.kind === 'word' && one(card)).length;
  pass('exam-kana');
  expect([
    wordsOf(isNew) > 100,
    easy(cards()).some((one) => one.kind === 'kana' && isNew(one)),
  ]).toEqual([true, false]);
  pass('exam-n5');
  expect([wordsOf(isNew), wordsOf((card) => !isNew(card))]).toEqual([0, words.length]);
});

test('a pause leaves no pile of what is known', () => {
  vi.useFakeTimers({ toFake: ['Date'] });
  onTestFinished(() => void vi.useRealTimers());
  say('N4');
  const count = cards().filter((card) => !isNew(card)).length;
  for (const days of [10, 100]) {
    vi.setSystemTime(Date.now() + days * 86_400_000);
    const known = cards().filter((card) => !isNew(card));
    const due = known.filter(({ data }) => String(data.due) <= isoText(Date.now()));
    expect([known.length, due.length > 0, due.length < 20]).toEqual([count, true, true]);
    expect(mostOnOneDay(known)).toBeLessThan(20);
  }
});

test('who takes back what they said learns it after all, their lessons first', () => {
  const [lesson = expect.fail()] = firstUnit.lessons;
  for (const step of lesson.steps.keys()) recordStep(study(), lesson, step, Date.now());
  const before = newNames();
  say('N4');
  expect(newNames()).toEqual([]);
  const [picked = expect.fail()] = words;
  collectWord(study(), picked.id); // after all, they want to learn this one
  expect(newNames()).toEqual([wordCard(picked).id]);
  say('N5');
  expect(newNames().filter((name) => name !== wordCard(picked).id)).toEqual(
    before.filter((name) => name !== wordCard(picked).id),
  );
});

/** As a device reads it. */
const overview = (level?: string) =>
  readLearnOverview(new Overview(standing(), 'en').document(level));
const statusesIn = (level: string) => {
  const lessons = overview(level).path?.units.flatMap((unit) => unit.lessons) ?? [];
  return [...new Set(lessons.map(({ state }) => state.status))];
};
const here = () => overview().resume?.activeNode.ref;

test('who knows some Japanese chooses among the lessons, and is done with one exam', () => {
  expect(here()).toBe('five-vowels');
  pass('test-out-nice-to-meet-you');
  expect(here()).toBe('excuse-me-where'); // they were in that track last, and in no lesson
  learner = newLearner({ email: 'sari@velunkora.test', settings: { level: 'N4' } });
  expect(statusesIn('N5')).toEqual(['done']);
  expect(statusesIn('N5-MAIN')).toEqual(['unlocked']);
  expect(here()).toBe('exam-n5');
  const lesson = tracks[1]?.units[6]?.lessons[0] ?? expect.fail();
  for (const step of lesson.steps.keys()) recordStep(study(), lesson, step, Date.now());
  expect(here()).toBe(tracks[1]?.units[6]?.lessons[1]?.slug);
  pass('exam-n5');
  expect([statusesIn('N5-MAIN'), here()]).toEqual([['done'], undefined]);
});
