import { randomUUID } from 'node:crypto';

import type { JlptLevel } from '../../src/core/models/jlpt-level';
import { to } from '../../src/core/places';
import { shuffled } from '../../src/core/practice/shuffled';
import type { Time } from '../../src/core/records/time';
import type { Both } from '../../src/core/text/language';
import { isRight } from '../practice/questions';
import { endLinks, notify, takeBack } from '../shared/notices';
import type { World } from '../shared/world';
import { botNames } from './bots';
import { questionsFor, type VersusQuestion } from './questions';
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
const day = 24 * hour;
/** So long a challenge waits for somebody who takes it up, and then for their answers. */
const lifetime = { open: day, takenUp: 7 * day };
const kept = 30 * day;
/** If nobody else takes up an answered challenge within so long (ms), a bot does. */
const botWait = 2 * 60_000;

/** The newest first. One of a bot is always open, so that nobody has to wait for people. */
export function challengesIn(world: World, now: Time): readonly Challenge[] {
  forget(world, ({ sentAt }) => now - sentAt >= kept);
  const all = keptIn(world);
  for (const one of all.list) {
    const isLeftAlone = one.answeredAt !== null && now - one.answeredAt > botWait;
    if (isOpen(one, now) && isLeftAlone) {
      one.challengee = botSide(one.questions);
      tellAnswered(world, one, one.challengee);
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

/** What their players were told of them leads nowhere then. */
function forget(world: World, isGone: (one: Challenge) => boolean): void {
  const all = keptIn(world);
  const gone = all.list.filter(isGone);
  if (gone.length === 0) return;
  for (const one of gone) {
    for (const side of [one.challenger, one.challengee]) {
      const learner = world.learnerById(side?.id ?? '');
      if (learner) endLinks(world, learner, pageOf(one));
    }
  }
  all.list = all.list.filter((one) => !gone.includes(one));
}

const keptIn = (world: World) =>
  world.shared<{ list: readonly Challenge[] }>('challenges', () => ({ list: [] }));

export const isOver = ({ challenger, challengee }: Challenge): boolean =>
  challenger.score !== null && (challengee?.score ?? null) !== null;

export const isExpired = (one: Challenge, now: Time): boolean =>
  !isOver(one) && now - one.sentAt > lifetime[one.challengee ? 'takenUp' : 'open'];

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
  tellAnswered(world, one, answered);
}

export function accept(world: World, one: Challenge, { id, name }: Omit<Side, 'score'>): void {
  one.challengee = { id, name, score: null };
  tell(world, one, one.challenger, takenUpBy(name));
}

const takenUpBy = (name: string): Both => ({
  en: `${name} has taken up your challenge`,
  id: `${name} menerima tantanganmu`,
});

/** Who is gone answers no more: somebody else may, unless it was their own challenge. */
export function quitChallenges(world: World, id: string): void {
  const isDue = (side: Side | null) => side?.id === id && side.score === null;
  forget(world, ({ challenger }) => isDue(challenger));
  for (const one of keptIn(world).list) if (isDue(one.challengee)) one.challengee = null;
}

/** The other has waited for this, or is next. */
function tellAnswered(world: World, one: Challenge, { id, name }: Side): void {
  const other = rivalOf(one, id);
  const learner = world.learnerById(other?.id ?? '');
  if (!other || !learner) return;
  takeBack(world, learner, takenUpBy(name), { link: pageOf(one) });
  tell(world, one, other, {
    en: `${name} has answered the challenge`,
    id: `${name} sudah menjawab tantangannya`,
  });
}

function tell(world: World, one: Challenge, { id }: Side, title: Both): void {
  const learner = world.learnerById(id);
  // The list says how it has ended.
  const link = isOver(one) ? to('/play/challenge') : pageOf(one);
  const about = rivalOf(one, id)?.id;
  if (learner) notify(world, learner, { kind: 'matchResult', title, link, about });
}

const rivalOf = ({ challenger, challengee }: Challenge, id: string): Side | null =>
  challenger.id === id ? challengee : challenger;

const pageOf = ({ id }: Challenge) => to('/play/challenge/:id', { id });

const botSide = (questions: readonly unknown[]): Side => ({
  id: `bot-${randomUUID()}`,
  name: shuffled(botNames)[0] ?? '',
  score: questions.filter(() => Math.random() < 0.7).length,
});
