import type { Socket } from 'socket.io-client';
import { expect, test } from 'vitest';

import { Arena } from '../../../../server/versus/arena';
import { liveModes } from '../../../../server/versus/rules';
import type { Player } from '../../../../server/versus/seat';
import { sessionProvider } from '../../../core/account/session';
import { clockProvider } from '../../../core/platform/clock';
import { HeldClock } from '../../../core/platform/held-clock';
import { MemoryStorage } from '../../../core/platform/memory-storage';
import { Prefs, prefsProvider } from '../../../core/platform/prefs';
import type { JsonObject } from '../../../core/records/json/values';
import { Container } from '../../../core/state/container';
import { override } from '../../../core/state/provider';
import { matchControllerProvider } from './match-controller';
import { queueControllerProvider } from './queue-controller';
import { VersusSocketClient, versusSocketProvider } from './versus-socket';

const nothing = () => {};

/** A device whose line the test holds: what it sends, and what it hears. */
function device({
  clock = new HeldClock(0),
  storage = new MemoryStorage(),
  receive = (_event: string, _payload: JsonObject): void => {},
} = {}) {
  const sent: string[] = [];
  const on = new Map<string, () => void>();
  let told = (_event: string, _payload: unknown) => {};
  const socket = {
    connected: true,
    io: { on: nothing },
    active: true,
    on: (event: string, run: () => void) => {
      on.set(event, run);
      if (event === 'connect') queueMicrotask(run);
    },
    onAny: (listener: typeof told) => (told = listener),
    emit(event: string, payload = {}) {
      sent.push(event);
      receive(event, payload);
    },
  };
  const setLine = (connected: boolean) => {
    socket.connected = connected;
    on.get(connected ? 'connect' : 'disconnect')?.();
  };
  const client = new VersusSocketClient({
    clock,
    ready: Promise.resolve(),
    open: () => socket as unknown as Socket,
  });
  const container = new Container([
    override(clockProvider, () => clock),
    override(sessionProvider, () => ({ is: 'guest' }) as never),
    override(versusSocketProvider, () => client),
    override(prefsProvider, () => new Prefs(storage)),
  ]);
  const hear = (event: string, payload: object) => told(event, payload);
  return { clock, sent, container, hear, setLine };
}

test('a match that the server was too busy to give back is asked for until it comes', async () => {
  const { clock, sent, container, hear } = device();
  const match = matchControllerProvider('m');
  container.listen(match, nothing);
  await clock.pass(0);
  hear('versus:start', { questions: [{}] });
  const refusal = { code: 'RATE_LIMITED', event: 'versus:sync' };
  hear('versus:error', refusal);
  hear('versus:error', refusal);
  hear('versus:opponent:answered', { userId: 'rival', score: 10 });
  sent.length = 0;
  await clock.pass(6000);
  expect(sent).toEqual(['versus:sync']);
  hear('versus:rejoined', { status: 'ACTIVE', questions: [{}] });
  expect(container.read(match).phase).toBe('playing');
});

test.each(liveModes.filter((mode) => mode !== 'readingSprint'))(
  'what is answered without a line counts once behind it, also after a reload: %s',
  async (mode) => {
    const [clock, storage] = [new HeldClock(0), new MemoryStorage()];
    const [dewi, budi] = ['Dewi', 'Budi'].map((id): Player => ({
      key: id,
      userId: id,
      displayName: id,
      locale: 'id',
    })) as [Player, Player];
    const tell = (player: Player, event: string, payload: object) =>
      player === dewi && phone.hear(event, payload);
    const arena: Arena = new Arena({ clock, tell });
    const room = arena.open({ matchType: 'custom', jlptLevel: 'n5', modes: [mode] });
    const match = matchControllerProvider(room.terms.id);
    const open = () => {
      const opened = device({ clock, storage, receive: (...said) => arena.receive(dewi, ...said) });
      opened.container.listen(match, nothing);
      return opened;
    };
    let phone = open();
    for (const player of [dewi, budi]) {
      arena.seat(player, room);
      arena.receive(player, 'versus:ready', {});
    }
    await clock.pass(5000);
    phone.setLine(false);
    arena.lose(dewi);
    phone.container.control(match).submitAnswer(0, 0);
    phone.container.dispose();
    phone = open();
    await clock.pass(0);
    expect(phone.sent.filter((event) => event === 'versus:answer')).toHaveLength(1);
    expect(room.seats[0]?.hasAnswered).toBe(true);
  },
);

test('an answer goes out each time its question comes back, until something is heard of it', async () => {
  const { clock, sent, container, hear, setLine } = device();
  const match = matchControllerProvider('m');
  container.listen(match, nothing);
  await clock.pass(0);
  const questions = ['を', 'が'].map((choice) => ({ choices: [choice] }));
  hear('versus:start', { questions });
  const answersAfterCut = (currentQuestion: number) => {
    sent.length = 0;
    setLine(false);
    container.control(match).submitAnswer(0, 0);
    setLine(true);
    expect(sent).toEqual(['versus:sync']);
    const place = { status: 'ACTIVE', questions, currentQuestion };
    for (const answer of [place, place]) hear('versus:rejoined', answer); // asked by two
    return sent.length - 1;
  };
  expect([answersAfterCut(0), answersAfterCut(0)]).toEqual([1, 1]);
  hear('versus:answer:result', { correct: true });
  expect(answersAfterCut(0)).toBe(0);
  hear('versus:question', { index: 0 });
  expect(answersAfterCut(1)).toBe(0);
  expect(container.read(match).given).toBeNull();
});

test.each([
  ['RATE_LIMITED', 2],
  ['INTERNAL', 1],
])('an answer that is refused as %s goes out %i times', async (code, times) => {
  const { clock, sent, container, hear } = device();
  const match = matchControllerProvider('m');
  container.listen(match, nothing);
  await clock.pass(0);
  const questions = [{}];
  hear('versus:start', { questions });
  container.control(match).submitAnswer(0, 0);
  hear('versus:error', { code, event: 'versus:answer' });
  hear('versus:rejoined', { status: 'ACTIVE', questions });
  expect(sent.filter((event) => event === 'versus:answer')).toHaveLength(times);
});

test('an answer that the end of a round has overtaken is not sent into the next', async () => {
  const { clock, sent, container, hear } = device();
  const match = matchControllerProvider('m');
  container.listen(match, nothing);
  await clock.pass(0);
  hear('versus:start', { questions: [{}] });
  container.control(match).submitAnswer(1, 0);
  hear('versus:custom:reset', {});
  sent.length = 0;
  await clock.pass(6000);
  expect(sent).toEqual([]);
});

test('who was ready while the line was cut is ready when it is back', async () => {
  const { clock, sent, container, hear, setLine } = device();
  const match = matchControllerProvider('m');
  container.listen(match, nothing);
  await clock.pass(0);
  hear('versus:joined', { players: [] });
  expect(sent).not.toContain('versus:ready');
  setLine(false);
  container.control(match).sendReady();
  setLine(true);
  expect(sent).not.toContain('versus:ready');
  hear('versus:joined', { players: [] }); // also where their seat was free again meanwhile
  expect(sent).toContain('versus:ready');
});

test('who gives up without a line has given up when it is back, and once', async () => {
  const { clock, sent, container, hear, setLine } = device();
  container.listen(queueControllerProvider, nothing);
  const stop = container.listen(matchControllerProvider('m'), nothing);
  await clock.pass(0);
  setLine(false);
  container.control(matchControllerProvider('m')).forfeitMatch();
  stop();
  await clock.pass(10_000);
  sent.length = 0;
  setLine(true);
  expect(sent.slice(0, 2)).toEqual(['versus:forfeit', 'versus:status:check']);
  hear('versus:status:result', { status: 'idle' });
  sent.length = 0;
  setLine(false);
  setLine(true);
  expect(sent).not.toContain('versus:forfeit');
});

test('a tap before the first connection is there is not lost', async () => {
  const { clock, sent, container } = device();
  container.listen(queueControllerProvider, nothing);
  container.control(queueControllerProvider).joinQueue('n5', false);
  expect(sent).toEqual([]);
  await clock.pass(0);
  expect(sent.filter((event) => event === 'versus:queue:join')).toHaveLength(1);
});

test('a way into a match rests from its press to the answer, also where the line is dead', async () => {
  const { clock, sent, container, hear, setLine } = device();
  container.listen(queueControllerProvider, nothing);
  await clock.pass(0);
  const queue = container.control(queueControllerProvider);
  const asked = () => container.read(queueControllerProvider).asked;
  sent.length = 0;
  queue.openRoom('speedQuiz', 'n5');
  queue.startBotMatch('speedQuiz', 'n5');
  expect(sent).toEqual(['versus:create']);
  expect(asked()).toBe('room');
  setLine(false);
  expect(asked()).toBeNull();
  setLine(true);
  queue.startBotMatch('speedQuiz', 'n5');
  hear('versus:status:result', { status: 'idle' }); // asked before
  expect(asked()).toBe('bot');
  hear('versus:created', { matchId: 'm' });
  expect(asked()).toBeNull();
});

test('a search goes on after a cut line, until it is stopped', async () => {
  const { clock, sent, container, hear, setLine } = device();
  container.listen(queueControllerProvider, nothing);
  await clock.pass(0);
  const queue = container.control(queueControllerProvider);
  const isSearching = () => container.read(queueControllerProvider).activity === 'inQueue';
  const cutLine = () => {
    setLine(false);
    sent.length = 0;
    setLine(true);
    hear('versus:status:result', { status: 'idle' });
    return sent.filter((event) => event === 'versus:queue:join').length;
  };
  queue.joinQueue('n5', true);
  hear('versus:queue:waiting', { position: 1 });
  expect(cutLine()).toBe(1);
  expect(isSearching()).toBe(true);
  sent.length = 0;
  queue.leaveQueue();
  hear('versus:queue:waiting', { position: 1 }); // on its way when the search was stopped
  if (sent.includes('versus:status:check')) hear('versus:status:result', { status: 'idle' });
  expect(isSearching()).toBe(false);
  expect(cutLine()).toBe(0);
});

test('a search that is stopped without a line has ended behind it', async () => {
  const { clock, sent, container, hear, setLine } = device();
  container.listen(queueControllerProvider, nothing);
  await clock.pass(0);
  const queue = container.control(queueControllerProvider);
  queue.joinQueue('n5', false);
  hear('versus:queue:waiting', { position: 1 });
  setLine(false);
  queue.leaveQueue();
  sent.length = 0;
  setLine(true);
  expect(sent.slice(0, 2)).toEqual(['versus:queue:leave', 'versus:status:check']);
  hear('versus:status:result', { status: 'idle' });
  sent.length = 0;
  setLine(false);
  setLine(true);
  expect(sent).not.toContain('versus:queue:leave');
});

test('a search that has found its match shows until that opens, and no other match looks like one', async () => {
  const { clock, container, hear } = device();
  container.listen(queueControllerProvider, nothing);
  await clock.pass(0);
  const queue = container.control(queueControllerProvider);
  const isFound = () => container.read(queueControllerProvider).isFound;
  const search = () => hear('versus:queue:waiting', { position: 1 });
  search();
  hear('versus:queue:matched', { matchId: 'm' });
  queue.forgetCall();
  hear('versus:created', { matchId: 'm' });
  expect(isFound()).toBe(true);
  queue.forgetMatch();
  hear('versus:created', { matchId: 'with a bot' });
  expect(isFound()).toBe(false);
  search();
  hear('versus:status:result', { status: 'in_match', matchId: 'found without a line' });
  expect(isFound()).toBe(false);
});

test('what was refused because of a match is over with it', async () => {
  const { clock, container, hear } = device();
  container.listen(queueControllerProvider, nothing);
  await clock.pass(0);
  const queue = container.control(queueControllerProvider);
  hear('versus:created', { matchId: 'm' });
  queue.forgetCall();
  hear('versus:error', { code: 'ALREADY_IN_MATCH', event: 'versus:create' }); // tapped twice
  queue.forgetMatch();
  expect(container.read(queueControllerProvider).lastError).toBeNull();
});

test.each([
  ['versus:sync', 'NOT_FOUND', 'result'],
  ['versus:sync', 'FORBIDDEN', 'result'],
  ['versus:sync', 'INTERNAL', 'playing'],
  ['versus:ready', 'NOT_IN_MATCH', 'playing'],
])(
  'nobody waits in vain for a match whose server has refused %s as %s',
  async (event, code, phase) => {
    const { clock, sent, container, hear } = device();
    const match = matchControllerProvider('m');
    container.listen(match, nothing);
    await clock.pass(0);
    hear('versus:error', { code, event });
    sent.length = 0;
    await clock.pass(6000);
    if (sent.includes('versus:sync'))
      hear('versus:rejoined', { status: 'ACTIVE', questions: [{}] });
    expect(container.read(match).phase).toBe(phase);
  },
);

test('a server that takes no id gives up the match all the same, and nothing else is refused', async () => {
  const told: JsonObject[] = [];
  const { clock, container, hear } = device({
    receive(event, payload) {
      if (event === 'versus:forfeit') told.push(payload);
    },
  });
  const match = matchControllerProvider('m');
  container.listen(queueControllerProvider, nothing);
  container.listen(match, nothing);
  await clock.pass(0);
  container.control(match).forfeitMatch();
  hear('versus:error', { code: 'INVALID_PAYLOAD', event: 'versus:forfeit' });
  hear('versus:status:result', { status: 'in_match', matchId: 'm' }); // asked before
  expect(told).toEqual([{ matchId: 'm' }, {}]);
  const free = { activity: 'idle', lastError: null };
  expect(container.read(queueControllerProvider)).toMatchObject(free);
});

test.each([
  ['before', 'm', 2],
  ['before', 'next', 1],
  ['after', 'm', 1],
  ['after', 'next', 0],
])(
  'a server that refuses the id %s a cut line, after which the learner is in match %s, is told without it %i times',
  async (when, matchId, times) => {
    const told: JsonObject[] = [];
    const { clock, container, hear, setLine } = device({
      receive(event, payload) {
        if (event === 'versus:forfeit' && !payload.matchId) told.push(payload);
      },
    });
    const match = matchControllerProvider('m');
    container.listen(match, nothing);
    await clock.pass(0);
    const refuse = () => hear('versus:error', { code: 'INVALID_PAYLOAD', event: 'versus:forfeit' });
    container.control(match).forfeitMatch();
    if (when === 'before') {
      refuse();
      hear('versus:status:result', { status: 'in_match', matchId: 'm' });
    }
    setLine(false);
    setLine(true);
    if (when === 'after') refuse();
    for (let answers = 0; answers < 3; answers++) {
      hear('versus:status:result', { status: 'in_match', matchId });
    }
    expect(told).toHaveLength(times);
  },
);

test('an open room is known as empty until somebody comes, also after a reload and where no server says so', async () => {
  const storage = new MemoryStorage();
  const open = async () => {
    const opened = device({ storage });
    opened.container.listen(queueControllerProvider, nothing);
    await opened.clock.pass(0);
    return opened;
  };
  const before = await open();
  before.hear('versus:created', { matchId: 'm', inviteCode: 'ABC234' });
  before.container.dispose();
  const { container, hear } = await open();
  const isAlone = () => {
    hear('versus:status:result', { status: 'in_match', matchId: 'm' });
    return container.read(queueControllerProvider).isAlone;
  };
  expect(isAlone()).toBe(true);
  hear('versus:joined', { players: [{}, {}] });
  expect(isAlone()).toBe(false);
});

test('a match that is given up on one device ends on the other, and stands in the way no more', async () => {
  const { clock, sent, container, hear } = device();
  const match = matchControllerProvider('m');
  container.listen(queueControllerProvider, nothing);
  container.listen(match, nothing);
  await clock.pass(0);
  hear('versus:joined', { players: [{ userId: 'dewi' }] });
  hear('versus:error', { code: 'ALREADY_IN_MATCH', event: 'versus:join' });
  hear('versus:status:result', { status: 'in_match', matchId: 'm' });
  expect(container.read(queueControllerProvider).lastError).not.toBeNull();
  sent.length = 0;
  hear('versus:status:result', { status: 'idle' });
  expect(container.read(queueControllerProvider).lastError).toBeNull();
  expect(sent).toEqual(['versus:sync']);
  hear('versus:error', { code: 'NOT_IN_MATCH', event: 'versus:sync' });
  expect(container.read(match).phase).toBe('result');
});

test('each match calls the learner once, though the server tells of it twice', async () => {
  const { clock, container, hear } = device();
  container.listen(queueControllerProvider, nothing);
  await clock.pass(0);
  const isCalled = () => container.read(queueControllerProvider).isCalled;
  for (const matchId of ['first', 'second']) {
    hear('versus:queue:matched', { matchId });
    expect(isCalled()).toBe(true);
    container.control(queueControllerProvider).forgetCall();
    hear('versus:created', { matchId });
    expect(isCalled()).toBe(false);
  }
});

test('a room that closes while its learner looks elsewhere does not wait for them any more', async () => {
  const { clock, sent, container, hear } = device();
  container.listen(queueControllerProvider, nothing);
  await clock.pass(0);
  hear('versus:created', { matchId: 'm' });
  container.control(queueControllerProvider).forgetCall();
  hear('versus:status:result', { status: 'in_match', matchId: 'm' }); // gone back to where it began
  sent.length = 0;
  hear('versus:cancelled', { reason: 'stale_lobby' });
  expect(sent).toEqual(['versus:status:check']);
  hear('versus:status:result', { status: 'idle' });
  expect(container.read(queueControllerProvider).activity).toBe('idle');
});

test.each(['versus:end', 'versus:cancelled'])(
  'nobody is called to a match after %s',
  async (end) => {
    const { clock, container, hear } = device();
    container.listen(queueControllerProvider, nothing);
    await clock.pass(0);
    hear('versus:queue:matched', { matchId: 'm' });
    hear(end, {});
    const idle = { activity: 'idle', isCalled: false, matchId: null };
    expect(container.read(queueControllerProvider)).toMatchObject(idle);
  },
);

test('who still has a room of their own open is not led there by the code of another', async () => {
  const { clock, container, hear, setLine } = device();
  container.listen(queueControllerProvider, nothing);
  await clock.pass(0);
  const state = () => container.read(queueControllerProvider);
  const own = { inviteCode: 'MYROOM' };
  container.control(queueControllerProvider).joinByInviteCode('friend');
  const hearOfOwn = () => {
    hear('versus:status:result', { status: 'in_match', matchId: 'own', ...own });
    hear('versus:joined', { players: [], ...own });
  };
  hearOfOwn(); // asked before the code was sent
  expect(state()).toMatchObject({ isCalled: false, asked: 'code' });
  setLine(false);
  setLine(true);
  hearOfOwn();
  hearOfOwn();
  hear('versus:error', { code: 'ALREADY_IN_MATCH', event: 'versus:join' });
  hearOfOwn();
  const refused = { isCalled: false, isAlone: true, asked: null };
  expect(state()).toMatchObject({ ...refused, lastError: { code: 'alreadyInMatch' } });
});

test('a code sent before the first connection is there leads into the room', async () => {
  const { clock, sent, container, hear } = device();
  container.listen(queueControllerProvider, nothing);
  container.control(queueControllerProvider).joinByInviteCode('ABC123');
  await clock.pass(0);
  expect(sent).toContain('versus:join');
  hear('versus:status:result', { status: 'idle' }); // asked before the code was sent
  hear('versus:joined', { players: [] });
  hear('versus:status:result', { status: 'in_match', matchId: 'm' });
  const { isCalled, matchId, asked } = container.read(queueControllerProvider);
  expect({ isCalled, matchId, asked }).toEqual({ isCalled: true, matchId: 'm', asked: null });
  expect(sent.filter((event) => event === 'versus:status:check')).toHaveLength(2);
});
