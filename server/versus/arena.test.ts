import { expect, onTestFinished, test, vi } from 'vitest';

import { seededLearners } from '../shared/learners';
import type { Json } from '../shared/reply';
import { World } from '../shared/world';
import { Arena, type ArenaSettings } from './arena';
import { careerOf, recordMatch } from './career';
import { QuickClock } from './quick-clock';
import type { LiveMode } from './rules';
import type { Player } from './seat';

const player = (id: string): Player => ({ key: id, userId: id, displayName: id, locale: 'en' });
const [dewi, budi] = [player('dewi'), player('budi')];
const second = 1000;

function newArena(settings: Partial<ArenaSettings> = {}, Type = Arena) {
  const clock = new QuickClock();
  const heard: { readonly by: Player; readonly event: string; readonly payload: Json }[] = [];
  const tell = (by: Player, event: string, payload: Json) => heard.push({ by, event, payload });
  const arena = new Type({ clock, tell, ...settings });
  return {
    clock,
    arena,
    last: (event: string, by = dewi) =>
      heard.findLast((one) => one.event === event && one.by === by)?.payload,
    all: (event: string) => heard.filter((one) => one.event === event && one.by === dewi),
    pass: (time: number) => {
      const end = clock.now() + time;
      clock.after(time, () => {});
      clock.runUntil(() => clock.now() >= end);
    },
  };
}

function startRanked({ arena }: ReturnType<typeof newArena>): void {
  for (const one of [dewi, budi]) {
    arena.receive(one, 'versus:queue:join', { matchType: 'ranked', jlptLevel: 'N5' });
  }
  for (const one of [dewi, budi]) arena.receive(one, 'versus:ready', {});
}

/** Dewi opens a room, and Budi comes to it with its code. */
function meet({ arena, last }: Pick<ReturnType<typeof newArena>, 'arena' | 'last'>, mode: string) {
  const terms = { mode, matchType: 'custom', jlptLevel: 'N5' };
  arena.receive(dewi, 'versus:create', terms);
  const { inviteCode, matchId } = last('versus:created') ?? {};
  arena.receive(budi, 'versus:join', { inviteCode });
  return { terms, inviteCode, matchId };
}

/** Dewi invites Budi, and the first question is asked. */
function startInvited({ arena, last, pass }: ReturnType<typeof newArena>) {
  const { terms, matchId } = meet({ arena, last }, 'SPEED_QUIZ');
  for (const one of [dewi, budi]) arena.receive(one, 'versus:ready', {});
  pass(6 * second);
  return { terms, matchId };
}

/** The same questions each time. */
function holdLuck(): void {
  let luck = 0;
  const random = vi.spyOn(Math, 'random').mockImplementation(() => (luck = (luck + 0.618) % 1));
  onTestFinished(() => random.mockRestore());
}

/** Hits some of what is asked. */
function answerAll({ arena }: ReturnType<typeof newArena>, by: Player): void {
  for (let index = 0; index < 40; index++) {
    arena.receive(by, 'versus:answer', { questionIndex: index, answer: index % 4 });
  }
}

test('after a restart of the server nobody waits for a match that is gone', async () => {
  const before = newArena();
  startRanked(before);
  before.pass(10 * second);
  expect(before.last('versus:start')).toBeDefined();

  vi.resetModules();
  const restarted = await import('./arena');
  const { arena, last } = newArena({}, restarted.Arena);
  arena.receive(dewi, 'versus:sync', { matchId: before.last('versus:created')?.matchId });
  expect(last('versus:cancelled')).toEqual({ reason: 'server_shutdown' });
  arena.receive(dewi, 'versus:status:check', {});
  expect(last('versus:status:result')).toEqual({ status: 'idle' });
});

test('who leaves three waiting rooms in ten minutes waits for two', () => {
  const { arena, last, pass } = newArena();
  for (let room = 0; room < 3; room++) {
    arena.receive(dewi, 'versus:queue:join', { matchType: 'quick', jlptLevel: 'N5' });
    pass(5 * second);
    arena.receive(dewi, 'versus:forfeit', {});
    pass(5 * second);
  }
  arena.receive(dewi, 'versus:penalty:check', {});
  expect(last('versus:penalty:status')).toMatchObject({ penalized: true, leaveCount: 3 });
  arena.receive(dewi, 'versus:queue:join', { matchType: 'quick', jlptLevel: 'N5' });
  expect(last('versus:error')).toMatchObject({ code: 'PENALIZED', event: 'versus:queue:join' });
  pass(2 * 60 * second);
  arena.receive(dewi, 'versus:queue:join', { matchType: 'quick', jlptLevel: 'N5' });
  expect(last('versus:queue:waiting')).toMatchObject({ position: 1 });
});

test('a forfeit that comes late ends the match that was meant, also from a guest with a new line', () => {
  const { arena, last, pass } = newArena();
  const guest = { ...dewi, userId: null };
  const bot = { mode: 'SPEED_QUIZ', matchType: 'bot', jlptLevel: 'N5' };
  const begin = (by: Player) => {
    arena.receive(by, 'versus:create', bot);
    arena.receive(by, 'versus:ready', {});
    pass(6 * second);
    return { matchId: last('versus:created', by)?.matchId };
  };
  const [first, late] = [begin(guest), { ...guest, key: 'new line' }];
  arena.lose(guest);
  const next = begin(late);
  arena.receive(late, 'versus:forfeit', first);
  expect(last('versus:end', late)).toMatchObject({ match: first });
  arena.receive(late, 'versus:status:check', {});
  expect(last('versus:status:result', late)).toMatchObject(next);
});

test('a ranked series begins with what its players have pinned, and the first with two wins has it', () => {
  const favourites = new Map<Player, readonly LiveMode[]>([
    [dewi, ['vocabShowdown', 'particleWar']],
    [budi, ['speedQuiz']],
  ]);
  const winners: unknown[] = [];
  holdLuck();
  const table = newArena({
    favouritesOf: (one) => favourites.get(one) ?? [],
    ended: ({ match, winner }) =>
      winners.push([match.seats.length, winner?.player.key, match.summary?.mode]),
  });
  startRanked(table);
  expect(table.last('versus:created')).toMatchObject({ mode: 'VOCAB_SHOWDOWN' });
  const { clock, all } = table;
  // Only Dewi answers, and hits some: whoever does nothing has no points.
  const answer = () => {
    answerAll(table, dewi);
    if (winners.length === 0) clock.after(2 * second, answer);
  };
  answer();
  clock.runUntil(() => winners.length > 0);
  expect(all('versus:custom:reset')[0]?.payload).toMatchObject({ mode: 'SPEED_QUIZ' });
  expect(winners).toEqual([[2, 'dewi', 'SPEED_QUIZ']]); // the third mode was not needed
});

test('a series tells the rounds that each has won, also in the history', () => {
  const world = new World(null);
  const learner = { ...seededLearners()[0]!, id: dewi.key };
  world.state.learners.push(learner);
  holdLuck();
  const table = newArena({
    favouritesOf: (one) => [one === dewi ? 'vocabShowdown' : 'speedQuiz'],
    ended: (outcome) => void recordMatch(world, outcome),
  });
  startRanked(table);
  const { clock, last, all } = table;
  const answer = () => {
    const by = [dewi, budi][all('versus:custom:reset').length];
    if (!by) return; // nobody has points in the last round
    answerAll(table, by);
    clock.after(2 * second, answer);
  };
  answer();
  clock.runUntil(() => last('versus:end') !== undefined);
  const result = { isDraw: true, isSeries: true, players: [{ score: 1 }, { score: 1 }] };
  expect(last('versus:end')).toMatchObject({ match: result });
  expect(careerOf(world, learner).matches).toMatchObject([result]);
});

test('a quick match is about anything, whatever has been pinned', () => {
  const modes = new Set<unknown>();
  for (let match = 0; match < 60; match++) {
    const { arena, last, pass } = newArena({ favouritesOf: () => ['particleWar'] });
    arena.receive(dewi, 'versus:queue:join', { matchType: 'quick', jlptLevel: 'N5' });
    pass(5 * second);
    modes.add(last('versus:created')?.mode);
  }
  expect(modes.size).toBeGreaterThan(1);
});

test('who sends more than fingers can is slowed down for a moment', () => {
  const { arena, last, pass } = newArena();
  for (let count = 0; count < 200; count++) arena.receive(dewi, 'versus:status:check', {});
  expect(last('versus:error')).toMatchObject({ code: 'RATE_LIMITED' });
  arena.receive(budi, 'versus:status:check', {});
  expect(last('versus:error', budi)).toBeUndefined();
  pass(10 * second);
  arena.receive(dewi, 'versus:queue:join', { matchType: 'quick', jlptLevel: 'N5' });
  expect(last('versus:queue:waiting')).toBeDefined();
});

test('who was away for too long is free for another match, while the others go on without them', () => {
  const { arena, last, pass } = newArena();
  const { inviteCode, matchId } = meet({ arena, last }, 'PARTICLE_WAR');
  arena.lose(budi);
  pass(40 * second);
  arena.receive(budi, 'versus:status:check', {});
  expect(last('versus:status:result', budi)).toEqual({ status: 'idle' });
  arena.receive(budi, 'versus:join', { inviteCode });
  expect(last('versus:joined', budi)).toBeDefined();
  expect(last('versus:error', budi)).toBeUndefined();
  arena.receive(dewi, 'versus:status:check', {});
  expect(last('versus:status:result')).toEqual({ status: 'in_match', matchId });
});

test('who comes back when the time for a question has just run out is told so', () => {
  const table = newArena();
  const { matchId } = startInvited(table);
  table.arena.lose(dewi);
  table.pass(10.5 * second);
  const told = () => table.all('versus:answer:timeout').length;
  expect(told()).toBe(1); // into the cut line
  table.arena.receive(dewi, 'versus:sync', { matchId });
  expect(told()).toBe(2);
});

test('who begins a match on one device is not searched for any more on the other', () => {
  const { arena, last, pass } = newArena();
  const quick = { matchType: 'quick', jlptLevel: 'N5' };
  arena.receive(dewi, 'versus:queue:join', quick);
  arena.receive(dewi, 'versus:create', { mode: 'SPEED_QUIZ', matchType: 'bot', jlptLevel: 'N5' });
  const { matchId } = last('versus:created') ?? {};
  arena.receive(budi, 'versus:queue:join', quick);
  pass(second);
  expect(last('versus:created', budi)).toBeUndefined();
  arena.receive(dewi, 'versus:status:check', {});
  expect(last('versus:status:result')).toEqual({ status: 'in_match', matchId });
});

test('who is ready for a stranger waits a minute for them at most, and is free then', () => {
  const { arena, last, pass } = newArena();
  for (const one of [dewi, budi]) {
    arena.receive(one, 'versus:queue:join', { matchType: 'ranked', jlptLevel: 'N5' });
  }
  arena.receive(dewi, 'versus:ready', {});
  pass(61 * second);
  expect(last('versus:cancelled')).toEqual({ reason: 'stale_lobby' });
  arena.receive(dewi, 'versus:queue:join', { matchType: 'ranked', jlptLevel: 'N5' });
  expect(last('versus:queue:waiting')).toMatchObject({ position: 1 });
});

test('a room stays while its only player sends the code to a friend, and begins when both are there', () => {
  const { arena, last, pass } = newArena();
  const terms = { mode: 'SPEED_QUIZ', matchType: 'custom', jlptLevel: 'N5' };
  arena.receive(dewi, 'versus:create', terms);
  const { inviteCode, matchId } = last('versus:created') ?? {};
  arena.receive(dewi, 'versus:ready', {});
  arena.lose(dewi); // her phone lets the application sleep behind the other one
  pass(3 * 60 * second);
  arena.receive(budi, 'versus:join', { inviteCode });
  arena.receive(budi, 'versus:ready', {});
  pass(60 * second);
  expect(last('versus:countdown', budi)).toBeUndefined();
  arena.receive(dewi, 'versus:sync', { matchId });
  pass(5 * second);
  expect([last('versus:start'), last('versus:start', budi)]).not.toContain(undefined);
});

test('who has shut somebody out meets others, by chance and by a code', () => {
  const sari = player('sari');
  const { arena, last, pass } = newArena({
    mayMeet: (one, other) => one === sari || other === sari,
  });
  const quick = { matchType: 'quick', jlptLevel: 'N5' };
  for (const one of [dewi, budi, sari]) arena.receive(one, 'versus:queue:join', quick);
  expect(last('versus:created', sari)).toEqual(last('versus:created', dewi));
  pass(10 * second);
  expect(last('versus:created', budi)).not.toEqual(last('versus:created', dewi));

  for (const one of [dewi, budi]) arena.receive(one, 'versus:forfeit', {});
  arena.receive(dewi, 'versus:create', {
    mode: 'PARTICLE_WAR',
    matchType: 'custom',
    jlptLevel: 'N5',
  });
  arena.receive(budi, 'versus:join', { inviteCode: last('versus:created')?.inviteCode });
  expect(last('versus:error', budi)).toMatchObject({ code: 'FORBIDDEN', event: 'versus:join' });
});

test('a room is open to friends of its host who have shut each other out', () => {
  const sari = player('sari');
  const { arena, last } = newArena({ mayMeet: (one, other) => one === dewi || other === dewi });
  const terms = { mode: 'PARTICLE_WAR', matchType: 'custom', jlptLevel: 'N5' };
  arena.receive(dewi, 'versus:create', terms);
  const { inviteCode } = last('versus:created') ?? {};
  for (const one of [budi, sari]) arena.receive(one, 'versus:join', { inviteCode });
  expect(last('versus:joined', sari)?.players).toHaveLength(3);
});

test('a room stays open to friends of its host while the host is away', () => {
  const sari = player('sari');
  const { arena, last, pass } = newArena({
    mayMeet: (one, other) => one === dewi || other === dewi,
  });
  const { inviteCode, matchId } = meet({ arena, last }, 'PARTICLE_WAR');
  arena.lose(dewi);
  pass(40 * second);
  arena.receive(sari, 'versus:join', { inviteCode });
  expect(last('versus:joined', sari)?.players).toHaveLength(2);
  arena.lose(sari);
  pass(40 * second);
  arena.receive(sari, 'versus:sync', { matchId });
  expect(last('versus:rejoined', sari)?.players).toHaveLength(2);
});

test('who has opened another room is told to leave it first, not that the one before has ended', () => {
  const { arena, last, pass } = newArena();
  const { terms, matchId } = meet({ arena, last }, 'PARTICLE_WAR');
  arena.lose(dewi);
  pass(40 * second);
  arena.receive(dewi, 'versus:create', terms);
  arena.receive(dewi, 'versus:sync', { matchId });
  expect(last('versus:error')).toMatchObject({ code: 'ALREADY_IN_MATCH' });
});

test('a room whose host has left is that of who remains, and of whom they may meet', () => {
  const [sari, made] = [player('sari'), player('made')];
  const apart = [
    [dewi, sari],
    [budi, made],
  ];
  const { arena, last } = newArena({
    mayMeet: (one, other) => !apart.some((pair) => pair.includes(one) && pair.includes(other)),
  });
  const { inviteCode } = meet({ arena, last }, 'PARTICLE_WAR');
  arena.receive(dewi, 'versus:forfeit', {});
  for (const one of [sari, made]) arena.receive(one, 'versus:join', { inviteCode });
  expect(last('versus:joined', sari)?.players).toHaveLength(2);
  expect(last('versus:error', made)).toMatchObject({ code: 'FORBIDDEN', event: 'versus:join' });
});

test('a room is not held up by who leaves it, nor closed before the last to come is ready', () => {
  const sari = player('sari');
  const { arena, last, pass } = newArena();
  const terms = { mode: 'PARTICLE_WAR', matchType: 'custom', jlptLevel: 'N5' };
  arena.receive(dewi, 'versus:create', terms);
  const { inviteCode } = last('versus:created') ?? {};
  arena.receive(dewi, 'versus:ready', {});
  pass(9 * 60 * second);
  for (const one of [budi, sari]) arena.receive(one, 'versus:join', { inviteCode });
  pass(2 * 60 * second);
  arena.receive(sari, 'versus:ready', {});
  expect(last('versus:countdown')).toBeUndefined();
  arena.receive(budi, 'versus:forfeit', {});
  pass(5 * second);
  expect(last('versus:start', sari)).toBeDefined();
  expect(last('versus:start', budi)).toBeUndefined();
});

test.each([
  ['nobody wins where both stay away', 60, null],
  ['who comes back in time wins', 28, 'dewi'],
])('of two who lose the line together, %s', (_, away, winnerId) => {
  const evening = newArena();
  const { matchId } = startInvited(evening);
  const { arena, last, pass } = evening;
  arena.lose(budi);
  pass(5 * second);
  arena.lose(dewi);
  pass(away * second);
  for (const one of [dewi, budi]) arena.receive(one, 'versus:sync', { matchId });
  const match = { winnerId, isDraw: winnerId === null };
  expect([last('versus:end'), last('versus:end', budi)]).toMatchObject([{ match }, { match }]);
});

test('who comes back after a ranked match learns what it did to their rating', () => {
  const world = new World(null);
  const evening = newArena({
    ended: (outcome) => void (outcome.match.ratings = recordMatch(world, outcome)),
  });
  world.state.learners.push({ ...seededLearners()[0]!, id: 'dewi' });
  startRanked(evening);
  const { arena, last, pass } = evening;
  pass(6 * second);
  arena.lose(dewi);
  pass(40 * second);
  arena.receive(dewi, 'versus:sync', { matchId: last('versus:created')?.matchId });
  expect(last('versus:mmr:result')).toMatchObject({ players: [{ userId: 'dewi', delta: -32 }] });
});

test('who gives up has lost, also to a rival who is away', () => {
  const evening = newArena();
  startRanked(evening);
  const { arena, last, pass } = evening;
  pass(6 * second);
  arena.lose(budi);
  arena.receive(dewi, 'versus:forfeit', {});
  expect(last('versus:end')).toMatchObject({ match: { winnerId: 'budi' } });
});

test('who comes back to a match that is over disturbs nobody in the next one', () => {
  const evening = newArena();
  const { terms, matchId } = startInvited(evening);
  const { arena, last, all, pass } = evening;
  arena.lose(budi);
  pass(40 * second);
  expect(last('versus:end')).toMatchObject({ match: { winnerId: 'dewi' } });
  arena.receive(dewi, 'versus:create', { ...terms, matchType: 'bot' });
  const heard = all('versus:joined').length;
  arena.receive(budi, 'versus:sync', { matchId });
  expect(last('versus:end', budi)).toEqual(last('versus:end'));
  expect(all('versus:joined')).toHaveLength(heard);
});

test.each([
  ['who sends the code to a second friend finds a place again', [dewi]],
  ['friends who write to each other elsewhere find their room again', [dewi, budi]],
])('%s', (_, away) => {
  const { arena, last, pass } = newArena();
  const { inviteCode, matchId } = meet({ arena, last }, 'KANA_BLITZ');
  for (const one of away) arena.lose(one);
  pass(40 * second);
  for (const one of away) arena.receive(one, 'versus:sync', { matchId });
  expect(last('versus:rejoined')).toMatchObject({ status: 'LOBBY', inviteCode });
  for (const one of [dewi, budi]) arena.receive(one, 'versus:ready', {});
  pass(5 * second);
  expect([last('versus:start'), last('versus:start', budi)]).not.toContain(undefined);
});

test('who is alone in their room is told so, and who comes ends that', () => {
  const { arena, last } = newArena();
  const terms = { mode: 'KANA_BLITZ', matchType: 'custom', jlptLevel: 'N5' };
  arena.receive(dewi, 'versus:create', terms);
  const { inviteCode, matchId } = last('versus:created') ?? {};
  arena.receive(dewi, 'versus:status:check', {});
  expect(last('versus:status:result')).toEqual({ status: 'in_match', matchId, inviteCode });
  arena.receive(budi, 'versus:join', { inviteCode });
  arena.receive(dewi, 'versus:status:check', {});
  expect(last('versus:status:result')).toEqual({ status: 'in_match', matchId });
});

test('who looks elsewhere keeps their place in the room over a cut line, until it has begun', () => {
  const { arena, last, pass } = newArena();
  meet({ arena, last }, 'KANA_BLITZ');
  const cutLine = () => {
    arena.lose(dewi);
    arena.receive(dewi, 'versus:status:check', {});
  };
  cutLine();
  pass(40 * second);
  expect(last('versus:player:left', budi)).toBeUndefined();
  for (const one of [dewi, budi]) arena.receive(one, 'versus:ready', {});
  pass(5 * second);
  cutLine();
  pass(40 * second);
  expect(last('versus:end', budi)).toMatchObject({ match: { winnerId: 'budi' } });
});

test('who leaves a room is not brought back by a second device that shows it', () => {
  const { arena, last, pass } = newArena();
  const { matchId } = meet({ arena, last }, 'KANA_BLITZ');
  arena.lose(budi);
  pass(40 * second);
  arena.receive(budi, 'versus:sync', { matchId });
  arena.receive(budi, 'versus:forfeit', { matchId });
  arena.receive(budi, 'versus:sync', { matchId });
  expect(last('versus:error', budi)).toMatchObject({ code: 'NOT_IN_MATCH' });
  arena.receive(budi, 'versus:status:check', {});
  expect(last('versus:status:result', budi)).toEqual({ status: 'idle' });
});

test.each([
  ['before anybody has answered', 0, 0],
  ['after an answer of the other', 1, 15],
])('who gives up %s is named, and XP are for answers', (_, answers, xp) => {
  const world = new World(null);
  world.state.learners.push({ ...seededLearners()[0]!, id: dewi.key });
  const table = newArena({ ended: (outcome) => void recordMatch(world, outcome) });
  startInvited(table);
  for (let index = 0; index < answers; index++) {
    table.arena.receive(dewi, 'versus:answer', { questionIndex: index, answer: 0 });
  }
  table.arena.receive(budi, 'versus:forfeit', {});
  const players = [{ hasLeft: false }, { userId: budi.userId, hasLeft: true }];
  expect(table.last('versus:end')).toMatchObject({ match: { winnerId: dewi.userId, players } });
  expect(careerOf(world, world.state.learners[0]!).xpToday.xp).toBe(xp);
});
