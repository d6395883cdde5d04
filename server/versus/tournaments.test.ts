import { expect, test, vi } from 'vitest';

import { seededLearners } from '../shared/learners';
import { inboxOf } from '../shared/notices';
import { World } from '../shared/world';
import { appointmentOf, appointmentsOf, reportMatch } from './appointments';
import { Arena } from './arena';
import type { Entrant, Pairing } from './bracket';
import { forgetName } from './forget-name';
import { QuickClock } from './quick-clock';
import { pairingOf, register, sendBotFor, statusOf, tournamentsIn, withdraw } from './tournaments';

const second = 1000;
const dewi = { id: 'dewi', name: 'Dewi', isBot: false };

test('a tournament with one learner in it begins, goes on and ends by itself', () => {
  const world = new World(null);
  let now = Date.now();
  const [open] = tournamentsIn(world, now);
  if (!open) throw new Error('No tournament is open.');
  register(open, dewi, now);
  withdraw(open, dewi.id);
  tournamentsIn(world, (now += 60 * second));
  expect(statusOf(open)).toBe('registration');

  register(open, dewi, now);
  tournamentsIn(world, (now += 20 * second));
  expect(statusOf(open)).toBe('active');
  expect(register(open, { ...dewi, id: 'late' }, now)).toBe(false);
  const first = pairingOf(open, dewi.id);
  if (!first) throw new Error('There is nobody to play against.');
  first.pairing.outcome = { winnerId: dewi.id, scores: [] };
  first.pairing.endsAt = now;
  tournamentsIn(world, (now += 60 * second));
  const next = pairingOf(open, dewi.id);
  expect(next?.matchId).not.toBe(first.matchId);

  // She does not come to the second match, and is out.
  for (let minutes = 0; minutes < 15; minutes++) tournamentsIn(world, (now += 60 * second));
  expect(pairingOf(open, dewi.id)).toBeNull();
  expect(statusOf(open)).toBe('completed');
  expect(open.rounds.flat().every(({ isOver }) => isOver)).toBe(true);
});

test('whoever has to play is told once for each match, and of nothing that is over', () => {
  const world = new World(null);
  const learner = { ...seededLearners()[0]!, id: dewi.id };
  world.state.learners.push(learner);
  let now = Date.now();
  const [open] = tournamentsIn(world, now);
  if (!open) throw new Error('No tournament is open.');
  const begin = now + 15 * second;
  const told = () => inboxOf(world, learner).map(({ title }) => title.en);
  const call = 'Your tournament match is ready';
  register(open, dewi, now);
  expect(told()).toEqual([]);
  for (let time = 0; time < 3; time++) tournamentsIn(world, (now += 20 * second));
  expect(told()).toEqual([call]);
  const [first] = inboxOf(world, learner);
  const link = `/play/tournament/${open.id}`;
  expect(first).toMatchObject({ link, createdAt: new Date(begin).toISOString() });

  const { pairing } = pairingOf(open, dewi.id) ?? {};
  Object.assign(pairing ?? {}, { outcome: { winnerId: dewi.id, scores: [1, 0] }, endsAt: now });
  for (let time = 0; time < 4; time++) tournamentsIn(world, (now += 20 * second));
  expect(told()).toEqual([call]);
  expect(inboxOf(world, learner)[0]?.id).not.toBe(first?.id);

  tournamentsIn(world, now + 11 * 60 * second);
  expect(inboxOf(world, learner)).toMatchObject([
    {
      title: { en: 'You missed your tournament match' },
      body: { en: 'You reached the semifinals: +25 XP' },
      link,
    },
  ]);
});

test('what a tournament has brought stays told when its page is gone, and leads nowhere', () => {
  const world = new World(null);
  const learner = { ...seededLearners()[0]!, id: dewi.id };
  world.state.learners.push(learner);
  let now = Date.now();
  const [played] = tournamentsIn(world, now);
  if (!played) throw new Error('No tournament is open.');
  register(played, dewi, now);
  for (let round = 0; round < 5; round++) tournamentsIn(world, (now += 11 * 60 * second));
  const told = () => inboxOf(world, learner).map(({ title, link }) => [title.en, link]);
  const missed = 'You missed your tournament match';
  expect(told()).toEqual([[missed, `/play/tournament/${played.id}`]]);

  for (let others = 0; tournamentsIn(world, now).includes(played) && others < 99; others++) {
    tournamentsIn(world, now)[0]!.rounds = played.rounds;
  }
  expect(told()).toEqual([[missed, null]]);
});

test('who has come to a match is not called to it any more, but once the other has come, too', () => {
  const world = new World(null);
  const [one, other] = ['dewi', 'budi'].map((id) => ({ ...seededLearners()[0]!, id }));
  if (!one || !other) throw new Error('Nobody plays.');
  world.state.learners.push(one, other);
  const now = Date.now();
  const [open] = tournamentsIn(world, now);
  if (!open) throw new Error('No tournament is open.');
  const inOrder = vi.spyOn(Math, 'random').mockReturnValue(0.999);
  for (const { id } of [one, other]) register(open, { id, name: id, isBot: false }, now);
  tournamentsIn(world, now + 20 * second);
  inOrder.mockRestore();
  const { matchId = '' } = pairingOf(open, one.id) ?? {};
  expect(pairingOf(open, other.id)?.matchId).toBe(matchId);
  const called = () => [one, other].map((learner) => inboxOf(world, learner).length);
  const come = ({ id }: typeof one) =>
    appointmentOf(world, { key: id, userId: id, displayName: id, locale: 'id' }, matchId);
  expect(called()).toEqual([1, 1]);
  come(one);
  expect(called()).toEqual([0, 1]);
  come(other);
  expect(called()).toEqual([1, 0]);
});

test.each([
  [
    'has deleted their account',
    (world: World) => forgetName(world, { ...seededLearners()[0]!, id: dewi.id }),
  ],
  ['is banned', (world: World) => sendBotFor(world, dewi.id)],
])('a bot plays on for who %s', (_, leave) => {
  const world = new World(null);
  const now = Date.now();
  const [open] = tournamentsIn(world, now);
  if (!open) throw new Error('No tournament is open.');
  register(open, dewi, now);
  const budi = { id: 'budi', name: 'Budi', isBot: false };
  const outcome = { winnerId: dewi.id, scores: [] };
  open.rounds = [[{ players: [dewi, budi], outcome, endsAt: now + second, isOver: false }]];
  leave(world);
  const [pairing] = open.rounds[0] ?? [];
  const [bot] = pairing?.players ?? [];
  expect(pairing?.players).toMatchObject([
    { name: expect.not.stringMatching('Dewi'), isBot: true },
    budi,
  ]);
  expect(open.entrants).toContain(bot);
  expect(pairing?.outcome?.winnerId).toBe(bot?.id);
});

test('only who has to play a match of a tournament finds it', () => {
  const world = new World(null);
  const [open] = tournamentsIn(world, Date.now());
  if (!open) throw new Error('No tournament is open.');
  register(open, dewi, Date.now() - 60 * second);
  tournamentsIn(world, Date.now());
  const player = { key: dewi.id, userId: dewi.id, displayName: 'Dewi', locale: 'id' } as const;
  const { matchId = '' } = pairingOf(open, dewi.id) ?? {};
  expect(appointmentOf(world, player, matchId)?.bot).not.toBeNull();
  expect(appointmentOf(world, { ...player, key: 'budi', userId: 'budi' }, matchId)).toBeNull();
});

/** The final between Dewi and a rival, who come to it by `come`. */
function playFinal(rival: Entrant = { id: 'budi', name: 'Budi', isBot: false }) {
  const world = new World(null);
  const [open] = tournamentsIn(world, Date.now());
  if (!open) throw new Error('No tournament is open.');
  const outcome = { winnerId: dewi.id, scores: [] };
  const pairing: Pairing = { players: [dewi, rival], outcome, endsAt: Infinity, isOver: false };
  open.rounds = [[pairing]];
  const clock = new QuickClock();
  const told = new Map<string, unknown>();
  const arena = new Arena({
    clock,
    tell: (_player, event, payload) => void told.set(event, payload),
    appointmentOf: (player, matchId) => appointmentOf(world, player, matchId),
    ended: (ended) => reportMatch(world, ended),
  });
  const { matchId } = pairingOf(open, dewi.id) ?? {};
  const come = (id: string) => {
    const player = { key: id, userId: id, displayName: id, locale: 'id' } as const;
    arena.receive(player, 'versus:sync', { matchId });
    return () => arena.receive(player, 'versus:ready', {});
  };
  const leave = (id: string) =>
    arena.receive({ key: id, userId: id, displayName: id, locale: 'id' }, 'versus:forfeit', {});
  return { world, pairing, clock, told, arena, come, leave };
}

test('who has left the waiting room finds another one when it has closed', () => {
  const { clock, told, come, leave } = playFinal();
  come('dewi');
  leave('dewi');
  clock.runUntil(() => clock.now() >= 10 * 60 * second);
  const beReady = [come('dewi'), come('budi')];
  beReady.forEach((ready) => ready());
  clock.runUntil(() => told.has('versus:end'));
  expect(told.get('versus:end')).toMatchObject({ match: { players: [{}, {}], isDraw: true } });
});

test('a bot goes on when the learner has left the waiting room', () => {
  const { pairing, clock, come, leave } = playFinal({ id: 'bot', name: 'Raka', isBot: true });
  come('dewi');
  leave('dewi');
  clock.runUntil(() => clock.now() >= 10 * 60 * second);
  expect(pairing.outcome?.winnerId).toBe('bot');
  expect(pairing.endsAt).toBeLessThanOrEqual(Date.now());
});

test.each([
  ['of two learners the one who was ready goes on, whoever came last', ['dewi', 'budi'], 'dewi'],
  ['who waits in vain for another learner goes on', ['dewi'], null],
])('%s, and knows it', (_, coming, ready) => {
  const { pairing, clock, told, come } = playFinal();
  for (const id of coming) {
    const beReady = come(id);
    if (id === ready) beReady();
  }
  expect(pairing.outcome?.winnerId).toBe(coming.at(-1));
  clock.runUntil(() => clock.now() > 11 * 60 * second);
  expect(pairing.outcome).toEqual({ winnerId: dewi.id, scores: [] });
  expect(told.get('versus:end')).toMatchObject({ match: { winnerId: dewi.id } });
});

test('who waits for somebody whose account is gone wins at once', () => {
  const { world, pairing, told, arena, come } = playFinal();
  come('budi');
  arena.expel('dewi', appointmentsOf(world, 'dewi'));
  expect(told.get('versus:end')).toMatchObject({ match: { winnerId: 'budi' } });
  expect(pairing.outcome).toEqual({ winnerId: 'budi', scores: [] });
});

test('who leaves a match has no points beside those of who goes on', () => {
  const { pairing, clock, told, come, leave } = playFinal();
  for (const beReady of ['dewi', 'budi'].map(come)) beReady();
  clock.runUntil(() => told.has('versus:start'));
  leave('dewi');
  expect(pairing.outcome).toEqual({ winnerId: 'budi', scores: [null, 0] });
});

test('a match that begins late counts as it was played', () => {
  const { world, pairing, clock, told, come } = playFinal();
  const begin = Date.now();
  const players = ['dewi', 'budi'].map(come);
  clock.after(9 * 60 * second, () => players.forEach((beReady) => beReady()));
  // Meanwhile others look at the tournament.
  clock.runUntil(() => {
    tournamentsIn(world, begin + clock.now());
    return told.has('versus:end');
  });
  // After a draw the first of the two goes on, though the other came last.
  expect(pairing.outcome).toEqual({ winnerId: dewi.id, scores: [0, 0] });
});
