import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { cardKinds } from '../../src/core/models/card-kinds';
import { isoText } from '../../src/core/records/time';
import { recordStep } from '../course/lesson-progress';
import { tracks } from '../course/outline';
import { newLearner } from '../shared/learners';
import { Worlds } from '../worlds';
import { CardDesk } from './card-desk';
import { isNew, type Card } from './cards';
import { gradeCard } from './grading';

const [minute, day] = [60_000, 86_400_000];
const lessons = tracks.flatMap(({ units }) => units.flatMap((unit) => unit.lessons));

beforeEach(() => void vi.useFakeTimers({ toFake: ['Date'], now: Date.UTC(2026, 0, 5, 12) }));
afterEach(() => void vi.useRealTimers());

test('who learns casually and does a lesson a day soon meets its words again, and never too many', () => {
  const { world } = new Worlds().named('');
  const learner = newLearner({ email: 'tuti@velunkora.test' });
  learner.settings = { learningGoal: 'casual' };
  const open = () => new CardDesk(world, learner);
  let answers = 0;
  const taughtOn = new Map<string, number>();
  /** How many days each word of a lesson has waited. */
  const waits: number[] = [];

  /** Gives how many cards were due, and how many answers they took. */
  const studyAll = (date: number) => {
    const seen = new Set<string>();
    const before = answers;
    for (;;) {
      const desk = open();
      const due = desk.today.cards;
      if (due.length === 0) return { cards: seen.size, answers: answers - before };
      for (const { kind, id, data } of due) {
        const since = taughtOn.get(id);
        if (since !== undefined && data.state === 'new') waits.push(date - since);
        const grade = ++answers % 10 === 0 ? 'again' : 'good';
        const [{ scope }, now] = [cardKinds[kind], Date.now()];
        desk.study.put(scope, id, gradeCard(data, kind, id, grade, now));
        const review = { clientMutationId: `${answers}`, scope, cardId: id, grade, mode: '' };
        desk.study.take({ ...review, occurredAt: isoText(now), before: data });
        seen.add(id);
      }
      vi.setSystemTime(Date.now() + 11 * minute);
    }
  };

  const isWaiting = (card: Card) => isNew(card) && card.data.source === 'lesson';
  for (const [date, lesson] of lessons.slice(0, 60).entries()) {
    vi.setSystemTime(Date.UTC(2026, 0, 5, 12) + date * day);
    const { study } = open();
    for (const step of lesson.steps.keys()) recordStep(study, lesson, step, Date.now());
    const taught = open().cardsOf('words').filter(isWaiting);
    for (const { id } of taught) taughtOn.set(id, taughtOn.get(id) ?? date);
    const { cards, answers: given } = studyAll(date);
    const waiting = open().cardsOf('words').filter(isWaiting).length;
    const most = Math.max(cards, given, waiting);
    expect(most, `${cards} cards, ${given} answers, ${waiting} wait on day ${date}`).toBeLessThan(
      101,
    );
  }
  expect(Math.max(...waits)).toBeLessThanOrEqual(10);
  expect(waits.filter((days) => days > 7).length).toBeLessThan(waits.length / 20);
});
