import { beforeEach, expect, test } from 'vitest';

import { seededLearners } from '../shared/learners';
import { inboxOf, isUnread } from '../shared/notices';
import type { Json } from '../shared/reply';
import { World } from '../shared/world';
import { Arena } from './arena';
import { QuickClock } from './quick-clock';
import { callToRoom } from './room-calls';
import type { Player } from './seat';

const player = (id: string): Player => ({ key: id, userId: id, displayName: id, locale: 'en' });
const [dewi, budi, sari] = [player('Dewi'), player('Budi'), player('Sari')];
const second = 1000;

let world: World;
let clock: QuickClock;
let arena: Arena;
let room: Json;
beforeEach(() => {
  world = new World(null);
  world.state.learners.push({ ...seededLearners()[0]!, id: dewi.key });
  clock = new QuickClock();
  const tell = (_: Player, event: string, payload: Json) => {
    if (event === 'versus:created') room = payload;
  };
  arena = new Arena({ clock, tell, call: (call) => callToRoom(world, call) });
  const terms = { mode: 'PARTICLE_WAR', matchType: 'custom', jlptLevel: 'N5' };
  arena.receive(dewi, 'versus:create', terms);
});

const pass = (time: number) => {
  const end = clock.now() + time;
  clock.after(time, () => {});
  clock.runUntil(() => clock.now() >= end);
};
const come = (by: Player) => arena.receive(by, 'versus:join', room);
const comeBack = (by: Player) => arena.receive(by, 'versus:sync', room);
const leave = (by: Player) => arena.receive(by, 'versus:forfeit', room);
const calls = () =>
  inboxOf(world, world.state.learners[0]!)
    .filter(isUnread)
    .map(({ title, link }) => [title.en, link]);
const callOf = (name: string) => [
  `${name} is here to play`,
  `/play/versus/${String(room.matchId)}`,
];

test('who has closed the application is called while a friend waits in their room', () => {
  come(budi);
  expect(calls()).toEqual([]); // she is there
  leave(budi);
  arena.lose(dewi);
  come(budi);
  come(sari);
  expect(calls()).toEqual([callOf('Budi')]);
  leave(budi);
  expect(calls()).toEqual([callOf('Sari')]);
  comeBack(dewi);
  expect(calls()).toEqual([]);
});

test.each([
  ['whose friend leaves again', () => leave(budi)],
  ['whose friend is gone, too', () => arena.lose(budi)],
  ['whose room has closed', () => pass(11 * 60 * second)],
  [
    'whose place others have taken',
    () => ['Made', 'Rina', 'Ken', 'Yuki', 'Sari'].forEach((id) => come(player(id))),
  ],
  [
    'without whom it begins',
    () => {
      come(sari);
      for (const one of [budi, sari]) arena.receive(one, 'versus:ready', {});
    },
  ],
])('nobody is called %s', (_, end) => {
  come(budi);
  arena.lose(dewi); // her line was dead already when he came
  pass(40 * second);
  expect(calls()).toEqual([callOf('Budi')]);
  end();
  expect(calls()).toEqual([]);
});
