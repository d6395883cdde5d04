import type { Server as HttpServer } from 'node:http';

import { Server, type Socket } from 'socket.io';

import { deviceClock } from '../../src/core/platform/clock';
import { mapOrEmpty, stringOrNull } from '../../src/core/records/json/values';
import { areApart } from '../shared/acquaintances';
import { ownAddress } from '../shared/own-address';
import { learnerOfToken } from '../shared/tokens';
import type { World } from '../shared/world';
import type { NamedWorld, Worlds } from '../worlds';
import { appointmentOf, appointmentsOf, reportMatch } from './appointments';
import { Arena } from './arena';
import { favouritesOf, mayPlayRanked, rankedLevelOf, recordMatch } from './career';
import { prepareHarderWords } from './harder-words';
import { newsFor } from './name-for';
import { callToRoom, endCallsToRooms } from './room-calls';
import { liveModes } from './rules';
import type { Player } from './seat';

/** Matches over live connections, on the same port as everything else. */
export function liveMatches(http: HttpServer, worlds: Worlds): Server {
  const io = new Server(http, {
    path: '/socket.io/',
    serveClient: false,
    cors: { origin: ownAddress, allowedHeaders: ['x-world'] },
    pingInterval: 10_000,
    pingTimeout: 10_000,
  });
  endCallsToRooms(worlds.named('').world); // of an earlier run: only this one is kept
  const arenas = new Map<NamedWorld, Arena>();
  const arenaOf = (of: NamedWorld) => {
    const arena = arenas.get(of) ?? newArena(io, of);
    arenas.set(of, arena);
    return arena;
  };
  io.on('connection', (socket) => {
    void prepareHarderWords();
    const found = worldAndPlayerOf(socket, worlds);
    if (found) serve(io, socket, found, arenaOf(found.of));
    else socket.disconnect();
  });
  return io;
}

interface Connected {
  readonly of: NamedWorld;
  readonly player: Player;
}

const roomOf = ({ name }: NamedWorld, { key }: Pick<Player, 'key'>) => `${name}/${key}`;

function newArena(io: Server, of: NamedWorld): Arena {
  const { world, switches } = of;
  switches.cutLines = () => {
    for (const socket of io.of('/').sockets.values()) {
      if (socket.rooms.has(of.name)) socket.conn.close();
    }
  };
  // Who has to sign in anew can take their seat again, as after a cut line.
  world.hangUp = ({ id: key }) => {
    io.in(roomOf(of, { key })).disconnectSockets();
    if (world.learnerById(key)?.block !== null) arena.expel(key, appointmentsOf(world, key));
  };
  const arena: Arena = new Arena({
    clock: deviceClock,
    random: () => (switches.areBotsQuick ? 0.04 : Math.random()), // with less they are too slow at times
    tell: (player, event, payload) =>
      void io.to(roomOf(of, player)).emit(event, newsFor(world, player, payload)),
    ended: (outcome) => {
      const changes = recordMatch(world, outcome);
      outcome.match.ratings = changes; // also for who comes back later
      reportMatch(world, outcome);
      for (const { player } of outcome.match.seats) {
        if (changes) io.to(roomOf(of, player)).emit('versus:mmr:result', changes);
      }
      world.save();
    },
    call: (call) => callToRoom(world, call),
    mayPlayRanked: (player) => mayPlayRanked(world, player),
    favouritesOf: (player) => favouritesOf(world, player),
    rankedLevelOf: (players) => rankedLevelOf(world, players),
    appointmentOf: (player, matchId) => appointmentOf(world, player, matchId),
    mayMeet: (one, other) => mayMeet(world, one, other),
    quickMode: () => liveModes.find((one) => one === switches.quickMode) ?? null,
  });
  return arena;
}

function mayMeet(world: World, ...players: readonly [Player, Player]): boolean {
  const [one, other] = players.map(({ key }) => world.learnerById(key));
  return !one || !other || !areApart(world, one, other);
}

function serve(io: Server, socket: Socket, { of, player }: Connected, arena: Arena): void {
  const room = roomOf(of, player);
  void socket.join([of.name, room]);
  const { atPlay } = of.world;
  if (player.userId) atPlay.add(player.userId);
  socket.onAny((event: string, payload: unknown) =>
    arena.receive(player, event, mapOrEmpty(payload), (refusal) =>
      socket.emit('versus:error', refusal),
    ),
  );
  socket.on('disconnect', () => {
    const isGone = !io.of('/').adapter.rooms.get(room)?.size;
    if (!isGone) return;
    arena.lose(player);
    if (player.userId) atPlay.delete(player.userId);
  });
}

/** Null for a token that is no good any more: its owner must not play on as a guest. */
function worldAndPlayerOf(socket: Socket, worlds: Worlds): Connected | null {
  const { auth, headers } = socket.handshake;
  const locale = auth.uiLocale === 'id' ? 'id' : 'en';
  const token = stringOrNull(auth.token);
  if (!token) {
    const of = worlds.named(String(headers['x-world'] ?? ''));
    const guest = {
      key: `guest-${socket.id}`,
      userId: null,
      displayName: locale === 'id' ? 'Tamu' : 'Guest',
      locale,
    } as const;
    return { of, player: guest };
  }
  const of = worlds.ofToken(token);
  const learner = of && learnerOfToken(of.world, token);
  if (!learner || learner.block) return null;
  const { id, displayName } = learner;
  return { of, player: { key: id, userId: id, displayName, locale } };
}
