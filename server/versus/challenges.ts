import { randomUUID } from 'node:crypto';

import type { JlptLevel } from '../../src/core/models/jlpt-level';
import { to } from '../../src/core/places';
import type { Time } from '../../src/core/records/time';
import type { Both } from '../../src/core/text/language';
import { shuffled } from '../shared/cards';
import { notify } from '../shared/notices';
import type { World } from '../shared/world';
import { botNames } from './bots';
import { isRight, questionsFor, type VersusQuestion } from './questions';
import type { LiveMode } from './rules';

export interface Side {
  readonly id: string;
  readonly name: string;
  /** Right answers. Null until they have answered. */
  readonly score: number | null;
}

/** The same questions for two, who need not be there at the same time. */
export interface Challenge {
  readonly id: string;
  readonly mode: LiveMode;
  readonly level: JlptLevel;
  readonly sentAt: Time;
  readonly questions: readonly VersusQuestion[];
  challenger: Side;
  /** Null while it is open to anyone. */
  challengee: Side | null;
  answeredAt: Time | null;
}

const length = 10;
const hour = 60 * 60_000;
const lifetime = 24 * hour;
const kept = 30 * lifetime;
/** If nobody else takes up an answered challenge within so long (ms), a bot does. */
const botWait = 2 * 60_000;

/** The newest first. One of a bot is always open, so that nobody has to wait for people. */
export function challengesIn(world: World, now: Time): readonly Challenge[] {
  const all = keptIn(world);
  all.list = all.list.filter(({ sentAt }) => now - sentAt < kept);
  for (const one of all.list) {
    const isLeftAlone = one.answeredAt !== null && now - one.answeredAt > botWait;
    if (isOpen(one, now) && isLeftAlone) {
      one.challengee = botSide(one.questions);
      tellEnd(world, one, one.challengee);
    }
  }
  const isOfBot = (one: Challenge) => isOpen(one, now) && one.challenger.id.startsWith('bot-');
  if (!all.list.some(isOfBot)) send(world, { mode: 'speedQuiz', level: 'n5', now });
  return all.list;
}

export function send(
  world: World,
  what: {
    readonly mode: LiveMode;
    readonly level: JlptLevel;
    readonly now: Time;
    /** Without one it comes from a bot, who has answered already. */
    readonly from?: Pick<Side, 'id' | 'name'>;
  },
): Challenge {
  const { mode, level, now, from } = what;
  const questions = questionsFor(mode, level).slice(0, length);
  const challenger = from ? { ...from, score: null } : botSide(questions);
  const rest = { challengee: null, answeredAt: null };
  const sent = { id: randomUUID(), mode, level, sentAt: now, questions, challenger, ...rest };
  const all = keptIn(world);
  all.list = [sent, ...all.list];
  return sent;
}

const keptIn = (world: World) =>
  world.shared<{ list: readonly Challenge[] }>('challenges', () => ({ list: [] }));

export const isOver = ({ challenger, challengee }: Challenge): boolean =>
  challenger.score !== null && (challengee?.score ?? null) !== null;

export const isExpired = ({ challengee, sentAt }: Challenge, now: Time): boolean =>
  challengee === null && now - sentAt > lifetime;

export const isOpen = (one: Challenge, now: Time): boolean =>
  one.challengee === null && !isExpired(one, now);

export const sideOf = ({ challenger, challengee }: Challenge, id: string): Side | null =>
  [challenger, challengee].find((side) => side?.id === id) ?? null;

/** Counts once: whoever has seen the questions cannot answer them anew. */
export function answer(
  world: World,
  one: Challenge,
  { id, answers }: { readonly id: string; readonly answers: readonly unknown[] },
): void {
  const side = sideOf(one, id);
  if (!side || side.score !== null) return;
  const right = one.questions.filter((question, at) => isRight(question, answers[at]));
  const answered = { ...side, score: right.length };
  if (one.challenger === side) one.challenger = answered;
  else one.challengee = answered;
  one.answeredAt = Date.now();
  if (isOver(one)) tellEnd(world, one, answered);
}

export function accept(world: World, one: Challenge, { id, name }: Omit<Side, 'score'>): void {
  one.challengee = { id, name, score: null };
  tell(world, one.challenger, {
    en: `${name} has taken up your challenge`,
    id: `${name} menerima tantanganmu`,
  });
}

/** Who is gone answers no more: somebody else may, unless it was their own challenge. */
export function quitChallenges(world: World, id: string): void {
  const all = keptIn(world);
  const isDue = (side: Side | null) => side?.id === id && side.score === null;
  all.list = all.list.filter(({ challenger }) => !isDue(challenger));
  for (const one of all.list) if (isDue(one.challengee)) one.challengee = null;
}

/** Whoever answered first has waited for this. */
function tellEnd(world: World, { challenger, challengee }: Challenge, { id, name }: Side): void {
  const other = challenger.id === id ? challengee : challenger;
  const title = {
    en: `${name} has answered the challenge`,
    id: `${name} sudah menjawab tantangannya`,
  };
  if (other) tell(world, other, title);
}

function tell(world: World, { id }: Side, title: Both): void {
  const learner = world.learnerById(id);
  if (learner) notify(world, learner, { kind: 'matchResult', title, link: to('/play/challenge') });
}

const botSide = (questions: readonly unknown[]): Side => ({
  id: `bot-${randomUUID()}`,
  name: shuffled(botNames)[0] ?? '',
  score: questions.filter(() => Math.random() < 0.7).length,
});
