import { randomUUID } from 'node:crypto';

import { JlptLevel } from '../../src/core/models/jlpt-level';
import { shuffled } from '../../src/core/practice/shuffled';
import type { Time } from '../../src/core/records/time';
import type { TournamentStatus } from '../../src/features/play/data/tournaments';
import type { World } from '../shared/world';
import { botNames } from './bots';
import type { Entrant, Pairing, Tournament } from './bracket';
import { callPlayers, endFor, endLinksTo, takeBackCall } from './tournament-news';

export const places = 8;
const minute = 60_000;
/** Others have so long (ms) to register after the first learner. Then bots take the free places. */
const registration = 15_000;
const untilWalkover = 10 * minute;
/** Three rounds, where the first two end in a draw. */
const longestMatch = 10 * minute;
const finishedKept = 20;

export function statusOf({ rounds }: Tournament): TournamentStatus {
  if (rounds.length === 0) return 'registration';
  return rounds.at(-1)?.[0]?.isOver ? 'completed' : 'active';
}

/**
 * The newest first; at each level one is open to who asks. They move on by themselves, also while nobody
 * looks.
 */
export function tournamentsIn(
  world: World,
  now: Time,
  mayEnter: (one: Tournament) => boolean = () => true,
): readonly Tournament[] {
  const kept = world.shared<{ all: readonly Tournament[] }>('tournaments', () => ({ all: [] }));
  for (const one of kept.all) moveOn(world, one, now);
  for (const level of JlptLevel.members.toReversed()) {
    const isOpen = (one: Tournament) =>
      one.level === level && statusOf(one) === 'registration' && mayEnter(one);
    if (!kept.all.some(isOpen)) kept.all = [newTournament(level), ...kept.all];
  }
  const finished = kept.all.filter((one) => statusOf(one) === 'completed').slice(finishedKept);
  kept.all = kept.all.filter((one) => !finished.includes(one));
  for (const one of finished) endLinksTo(world, one);
  return kept.all;
}

const newTournament = (level: JlptLevel): Tournament => {
  const entrants = botNames.slice(0, places / 2).map(bot);
  return { id: randomUUID(), level, entrants, startsAt: null, rounds: [] };
};
const bot = (name: string): Entrant => ({ id: `bot-${randomUUID()}`, name, isBot: true });

/** False where it has begun, or is full. */
export function register(one: Tournament, entrant: Entrant, now: Time): boolean {
  if (isIn(one, entrant.id)) return true;
  if (statusOf(one) !== 'registration' || one.entrants.length >= places) return false;
  one.entrants = [...one.entrants, entrant];
  one.startsAt ??= now + registration;
  return true;
}

export function withdraw(one: Tournament, id: string): boolean {
  if (statusOf(one) !== 'registration') return false;
  one.entrants = one.entrants.filter((entrant) => entrant.id !== id);
  if (one.entrants.every(({ isBot }) => isBot)) one.startsAt = null;
  return true;
}

export const isIn = ({ entrants }: Tournament, id: string): boolean =>
  entrants.some((entrant) => entrant.id === id);

/** Gives all that somebody has there to another. */
export function replace(one: Tournament, id: string, other: Entrant): void {
  const replaced = (entrant: Entrant) => (entrant.id === id ? other : entrant);
  one.entrants = one.entrants.map(replaced);
  for (const pairing of one.rounds.flat()) {
    const { players, outcome } = pairing;
    for (const [side, player] of players.entries()) players[side] = player && replaced(player);
    if (outcome?.winnerId === id) pairing.outcome = { ...outcome, winnerId: other.id };
  }
}

/** Nobody waits for who is banned: a bot plays on for them. */
export function sendBotFor(world: World, id: string): void {
  for (const one of tournamentsIn(world, Date.now())) {
    if (isIn(one, id) && statusOf(one) !== 'completed') replace(one, id, bot(freeBotName(one)));
  }
}

export const freeBotName = ({ entrants }: Tournament): string =>
  botNames.find((name) => entrants.every((entrant) => entrant.name !== name)) ?? '';

/** The pairing that a learner has to play now, with the id of its match. */
export function pairingOf(one: Tournament, playerId: string) {
  for (const [at, round] of one.rounds.entries()) {
    for (const [place, pairing] of round.entries()) {
      const isTheirs = pairing.players.some((player) => player?.id === playerId);
      if (isTheirs && pairing.outcome && !pairing.isOver) {
        return { pairing, matchId: `cup-${one.id}-${at}-${place}` };
      }
    }
  }
  return null;
}

/**
 * Who comes to play goes on if another learner stays away. Both may wait as long for each other as for
 * anybody, and then have the time to play.
 */
export function arrive(pairing: Pairing, playerId: string, now: Time): void {
  if (!pairing.players.some((player) => player?.isBot)) {
    pairing.outcome = { winnerId: playerId, scores: [] };
  }
  pairing.endsAt = now + untilWalkover + longestMatch;
}

function moveOn(world: World, one: Tournament, now: Time): void {
  const { startsAt, rounds } = one;
  if (rounds.length === 0 && startsAt !== null && startsAt <= now) draw(one, startsAt);
  for (const [at, round] of one.rounds.entries()) {
    for (const [place, pairing] of round.entries()) {
      const { players, outcome, endsAt, isOver } = pairing;
      if (isOver || !outcome || endsAt > now) continue;
      pairing.isOver = true;
      takeBackCall(world, one, pairing);
      const winner = players.find((player) => player?.id === outcome.winnerId) ?? null;
      const loser = players.find((player) => player?.id !== outcome.winnerId) ?? null;
      const next = one.rounds[at + 1]?.[Math.floor(place / 2)];
      if (next) takeSeat(next, place % 2, winner, endsAt);
      else endFor(world, one, winner, { place: 'first', at: endsAt });
      endFor(world, one, loser, {
        place: losersPlaces[one.rounds.length - 1 - at],
        isMissed: outcome.scores.length === 0,
        at: endsAt,
      });
    }
  }
  for (const pairing of one.rounds.flat()) tellPlayers(world, one, pairing);
}

/** Of who loses in the final, and in the round before. */
const losersPlaces = ['second', 'third'] as const;

function tellPlayers(world: World, one: Tournament, pairing: Pairing): void {
  if (!pairing.outcome || pairing.isOver || pairing.isTold) return;
  pairing.isTold = true;
  callPlayers(world, one, pairing, pairing.endsAt - untilWalkover);
}

function draw(one: Tournament, now: Time): void {
  const free = places - one.entrants.length;
  const taken = new Set(one.entrants.map(({ name }) => name));
  const bots = botNames.filter((name) => !taken.has(name)).slice(0, free);
  one.entrants = shuffled([...one.entrants, ...bots.map(bot)]);
  const sizes = [places / 2, places / 4, places / 8];
  one.rounds = sizes.map((count) => Array.from({ length: count }, open));
  for (const [at, entrant] of one.entrants.entries()) {
    const pairing = one.rounds[0]?.[Math.floor(at / 2)];
    if (pairing) takeSeat(pairing, at % 2, entrant, now);
  }
}

const open = (): Pairing => ({ players: [null, null], outcome: null, endsAt: 0, isOver: false });

/** With both players there it begins. Bots play among themselves, within a minute. */
function takeSeat(pairing: Pairing, side: number, player: Entrant | null, now: Time): void {
  pairing.players[side] = player;
  const [first, second] = pairing.players;
  if (!first || !second) return;
  if (!first.isBot || !second.isBot) {
    const present = first.isBot || !second.isBot ? first : second;
    pairing.outcome = { winnerId: present.id, scores: [] };
    pairing.endsAt = now + untilWalkover;
    return;
  }
  const best = 900 + Math.floor(Math.random() * 500);
  const scores = [best, best - 20 - Math.floor(Math.random() * 300)];
  const isFirst = Math.random() < 0.5;
  pairing.outcome = isFirst
    ? { winnerId: first.id, scores }
    : { winnerId: second.id, scores: scores.toReversed() };
  pairing.endsAt = now + 20_000 + Math.random() * 30_000;
}
