import { beforeEach, expect, test } from 'vitest';

import { cardKinds } from '../../src/core/models/card-kinds';
import { isoText } from '../../src/core/records/time';
import { allWords } from '../content/words';
import { recordStep } from '../course/lesson-progress';
import { tracks } from '../course/outline';
import { newLearner } from '../shared/learners';
import type { Json } from '../shared/reply';
import type { Learner, World } from '../shared/world';
import { Worlds } from '../worlds';
import { wordCard } from './card-books/word-cards';
import { CardDesk } from './card-desk';
import { isNew, newCard, type Card } from './cards';
import { collectWord } from './collect-word';
import { statsOf } from './collection-lists';
import { gradeCard } from './grading';
import { Study } from './study';

let world: World;
let learner: Learner;
beforeEach(() => {
  ({ world } = new Worlds().named(''));
  learner = newLearner({ email: 'tuti@velunkora.test' });
});

const open = () => new CardDesk(world, learner);
const wordOf = ({ data }: Card) => allWords.find(({ id }) => id === data.wordId);
const nameOf = (card: Card) => wordOf(card)?.kana ?? card.id;
/** In the order in which they come. */
const newCards = () => open().cardsOf('all').filter(isNew);

test.each([
  [{ learningGoal: 'casual' }, 5],
  [{ learningGoal: 'jlpt' }, 20],
  [{ learningGoal: 'casual', pace: 'intense' }, 50],
  [{}, 20],
])('with %j a day brings %i new cards', (settings, count) => {
  learner.settings = settings;
  expect(open().today.cards).toHaveLength(count);
});

test('no word comes before its kana', () => {
  const cards = newCards().filter(({ kind }) => kind === 'kana' || kind === 'word');
  const [first = '', ...others] = cards.map(nameOf);
  const known = new Set([first, 'っ', 'ゃ', 'ゅ', 'ょ']);
  for (const name of others) {
    const unknown = Array.from(name).filter((one) => !known.has(one));
    if (name.length === 1) known.add(name);
    else if (/^[あ-ん]+$/.test(name)) expect([name, ...unknown]).toEqual([name]);
  }
  expect(others.slice(0, 5)).toEqual(['い', 'いい', 'う', 'あう', 'え']);
});

test('who begins with N4 gets its words, also when the first cards came before that was said', () => {
  open();
  learner.settings = { level: 'N4' };
  const cards = newCards();
  const words = cards.slice(0, 600).flatMap((card) => wordOf(card) ?? []);
  expect(new Set(words.map(({ level }) => level))).toEqual(new Set(['N4']));
  expect(cards.filter(({ kind }) => kind === 'kana')).toEqual([]);
});

test('after a lesson come its cards, then the words that can be read now, and only then others', () => {
  open();
  const [lesson = expect.fail()] = tracks[0]?.units[0]?.lessons ?? [];
  const { study } = open();
  for (const step of lesson.steps.keys()) recordStep(study, lesson, step, Date.now());
  const sources = newCards().map(({ data }) => data.source);
  const taught = sources.lastIndexOf('lesson') + 1;
  expect(sources.slice(0, taught)).toEqual(Array(taught).fill('lesson'));
  const next = newCards().slice(taught).map(nameOf);
  const firstUnknown = next.findIndex((name) => /[^あいうえお]/.test(name));
  expect(next.slice(0, firstUnknown)).toEqual(['あう', 'ええ', 'おおい']);
  expect(next.slice(firstUnknown).filter((name) => /^[あいうえお]+$/.test(name))).toEqual([]);
});

test('the letters of all lessons come before their words, those of the oldest lesson first', () => {
  const lessons = tracks[0]?.units[0]?.lessons.slice(0, 3) ?? [];
  for (const lesson of lessons) {
    const { study } = open();
    for (const step of lesson.steps.keys()) recordStep(study, lesson, step, Date.now());
  }
  const names = newCards().map(nameOf);
  expect(names.slice(0, 15).join('')).toBe('あいうえおかきくけこさしすせそ');
  const ofEachLesson = ['いえ', 'えき', 'あさ'];
  expect(names.filter((name) => ofEachLesson.includes(name))).toEqual(ofEachLesson);
});

test('the collection has as many words due as a review would bring', async () => {
  learner.settings = { learningGoal: 'casual' };
  const { study } = open();
  for (const { id } of allWords.slice(0, 8)) collectWord(study, id);
  expect(open().hub().decks.words).toEqual({ due: 5, newAvailable: 8, total: 8 });
  expect((await statsOf(open())).totals).toMatchObject({ collected: 8, due: 5 });
});

test('while more than a hundred reviews are due no new cards come', () => {
  const { study } = open();
  const due = isoText(Date.now() - 1000);
  const review = ({ id }: (typeof allWords)[number]) => {
    const card = wordCard({ id });
    study.put('wordCards', card.id, { ...newCard(card.identity, 'lesson'), state: 'review', due });
  };
  allWords.slice(0, 100).forEach(review);
  expect(open().today.cards).toHaveLength(120);
  allWords.slice(100, 101).forEach(review);
  expect(open().today.cards).toHaveLength(101);
  expect(open().hub().queue.newRemainingToday).toBe(0);
});

const missed = (identity: Json, lapses: number) => ({
  ...newCard(identity, 'lesson'),
  state: 'review',
  lapses,
});

test.each([
  ['word', { wordId: 7, direction: 'jp_to_en' }, true],
  ['word', { wordId: 7, direction: 'en_to_jp' }, false],
  ['kana', { kana: 'ぬ' }, false],
  ['grammar', { grammarPointId: 7 }, true],
] as const)(
  'a %s card %j that is missed again and again is paused: %s',
  (kind, identity, pauses) => {
    const study = new Study(world, learner);
    const { scope } = cardKinds[kind];
    const again = (lapses: number): Json =>
      gradeCard(missed(identity, lapses), kind, 'x', 'again', Date.now());
    const [seventh, eighth, ninth, sixteenth] = [6, 7, 8, 15].map(again);
    expect(eighth?.leechAt).not.toBeNull();
    const isPaused = [seventh, eighth, ninth, sixteenth].map((card) => card?.suspendedAt !== null);
    expect(isPaused).toEqual([false, pauses, false, pauses]);
    // Also one that was paused when all of them were.
    study.put(scope, 'x', { ...missed(identity, 8), suspendedAt: isoText(0) });
    open();
    expect(study.find(scope, 'x')?.data?.suspendedAt).toBe(pauses ? isoText(0) : null);
  },
);
