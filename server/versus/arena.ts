import { randomBytes } from 'node:crypto';

import { parseJlptLevel, type JlptLevel } from '../../src/core/models/jlpt-level';
import type { Clock } from '../../src/core/platform/clock';
import { shuffled } from '../../src/core/practice/shuffled';
import {
  VersusErrorCode,
  type VersusError,
  type VersusNews,
} from '../../src/features/play/live/wire';
import { VersusMode } from '../../src/features/play/versus/modes';
import { readJson, textOf, type Json, type Told } from '../shared/reply';
import { botPlayer } from './bots';
import { Match, type MatchOutcome, type MatchTerms, type RoomCall } from './match';
import { Pace } from './pace';
import { Queue } from './queue';
import { liveModes, type LiveMode } from './rules';
import type { Player } from './seat';

/** Refuses an event; the player is told why. */
class Refusal extends Error {
  constructor(readonly code: VersusErrorCode) {
    super(code);
  }
}

export interface ArenaSettings {
  readonly clock: Clock;
  readonly random?: () => number;
  readonly tell: (player: Player, event: string, payload: VersusNews | Told<VersusError>) => void;
  readonly ended?: (outcome: MatchOutcome) => void;
  readonly call?: (call: RoomCall) => void;
  readonly mayPlayRanked?: (player: Player) => boolean;
  /** False where one of them has shut out the other. */
  readonly mayMeet?: (one: Player, other: Player) => boolean;
  /** In place of any mode, for tests. */
  readonly quickMode?: () => LiveMode | null;
  /** In the order in which they want them. */
  readonly favouritesOf?: (player: Player) => readonly LiveMode[];
  /** Ranked questions are as hard as the players are good. */
  readonly rankedLevelOf?: (players: readonly Player[]) => JlptLevel;
  /** The match of a tournament that waits for the player under this id. */
  readonly appointmentOf?: (player: Player, matchId: string) => Appointment | null;
}

/** A match that was arranged elsewhere, and opens when the first player comes. */
export interface Appointment {
  readonly jlptLevel: JlptLevel;
  readonly bot: Player | null;
  readonly tournament: NonNullable<MatchTerms['tournament']>;
}

/** Matches of an earlier run of the server have another name, and nobody can go on with them. */
const run = randomBytes(4).toString('hex');

/** A passage has nothing to answer. */
const playable = liveModes.filter((mode) => mode !== 'readingSprint');

/** How long (ms) nobody begins another match, and how long a result can still be asked for. */
const cooldown = 5000;
const memory = 10 * 60_000;

/** Brings players together, and keeps their matches. */
export class Arena {
  private readonly matches = new Map<string, Match>();
  private readonly playing = new Map<string, Match>();
  private readonly startedAt = new Map<string, number>();
  private readonly queue: Queue;
  private readonly pace: Pace;

  constructor(private readonly settings: ArenaSettings) {
    this.pace = new Pace(settings.clock);
    this.queue = new Queue({
      clock: settings.clock,
      tell: settings.tell,
      mayMeet: this.mayMeet,
      matched: (players, matchType, jlptLevel) => {
        const isRanked = matchType === 'ranked';
        const modes = isRanked ? this.seriesFor(players) : ([this.anyMode()] as const);
        const level = (isRanked && settings.rankedLevelOf?.(players)) || jlptLevel;
        this.beginFor(players, { matchType, jlptLevel: level, modes });
      },
    });
  }

  /**
   * What a player's device says. Nothing of it is taken for true, and no fault ends the others' matches.
   * A refusal is for that device alone: the player's others have asked for nothing.
   */
  receive(
    player: Player,
    event: string,
    payload: Json,
    refuse = (refusal: Told<VersusError>) => this.settings.tell(player, 'versus:error', refusal),
  ): void {
    try {
      if (!this.pace.allows(player.key)) throw new Refusal('rateLimited');
      this.answers.get(event)?.(player, readJson(JSON.stringify(payload)));
    } catch (error) {
      const isMeant = error instanceof Refusal;
      if (!isMeant) console.error(error);
      const { code } = isMeant ? error : new Refusal('internal');
      refuse({ code: VersusErrorCode.wire[code], event });
    }
  }

  /** All of a player's devices are gone. */
  lose(player: Player): void {
    this.queue.leave(player);
    this.withSeat(player, (match, seat) => match.lose(seat));
  }

  /** The account of a player is closed: they cannot come back, and whoever waits for them wins. */
  expel(key: string, appointments: readonly string[]): void {
    const match = this.playing.get(key);
    const seat = match?.seats.find(({ player }) => player.key === key);
    if (seat) match?.leave(seat);
    for (const id of appointments) this.matches.get(id)?.giveUpWaiting();
  }

  open(
    terms: Omit<MatchTerms, 'id' | 'inviteCode'>,
    inviteCode: string | null = null,
    id = `${run}-${randomBytes(12).toString('hex')}`,
  ): Match {
    const match = new Match(
      { ...terms, id, inviteCode },
      {
        clock: this.settings.clock,
        random: this.settings.random ?? Math.random,
        tell: this.settings.tell,
        ended: (outcome) => this.close(outcome),
        call: (call) =>
          this.settings.call?.(this.isOpenTo(call.player, match) ? call : noCall(call)),
      },
    );
    this.matches.set(id, match);
    return match;
  }

  seat(player: Player, match: Match): void {
    this.queue.leave(player); // perhaps they search on another device
    this.playing.set(player.key, match);
    match.sit(player);
  }

  private readonly answers = new Map<string, (player: Player, payload: Json) => void>([
    ['versus:status:check', (player) => this.tellStatus(player)],
    ['versus:penalty:check', (player) => this.queue.tellPenalty(player)],
    ['versus:create', (player, terms) => this.create(player, terms)],
    ['versus:join', (player, { inviteCode }) => this.join(player, textOf(inviteCode))],
    ['versus:queue:join', (player, terms) => this.enterQueue(player, terms)],
    ['versus:queue:leave', (player) => this.queue.leave(player)],
    ['versus:ready', (player) => this.withSeat(player, (match, seat) => match.makeReady(seat))],
    [
      'versus:bot:client-ready',
      (player) => this.withSeat(player, (match, seat) => match.makeReady(seat)),
    ],
    [
      'versus:answer',
      (player, answer) => this.withSeat(player, (match, seat) => match.answer(seat, answer)),
    ],
    ['versus:forfeit', (player, { matchId }) => this.forfeit(player, textOf(matchId))],
    ['versus:sync', (player, { matchId }) => this.resume(player, textOf(matchId))],
    ['versus:rejoin', (player, { matchId }) => this.resume(player, textOf(matchId))],
  ]);

  private create(player: Player, { mode, jlptLevel, matchType }: Json): void {
    const liveMode = liveModes.find((one) => VersusMode.wire[one] === mode);
    const level = parseJlptLevel(jlptLevel);
    const isBot = matchType === 'bot';
    if (!liveMode || !level || !(isBot || matchType === 'custom')) {
      throw new Refusal('invalidPayload');
    }
    if (!isBot && !player.userId) throw new Refusal('forbidden');
    this.checkFree(player);
    const code = isBot ? null : inviteCode();
    const match = this.open({ matchType, jlptLevel: level, modes: [liveMode] }, code);
    this.startedAt.set(player.key, this.settings.clock.now());
    this.settings.tell(player, 'versus:created', match.created);
    if (isBot) match.sit(botPlayer(), true);
    this.seat(player, match);
  }

  private join(player: Player, code: string): void {
    const isMeant = ({ terms, stage }: Match) =>
      terms.inviteCode === code.trim().toUpperCase() && stage !== 'over';
    const match = Array.from(this.matches.values()).find(isMeant);
    if (!match) throw new Refusal('notFound');
    if (!player.userId) throw new Refusal('forbidden');
    if (this.matchOf(player) === match) return this.resume(player, match.terms.id);
    this.checkFree(player);
    if (!this.hasPlaceFor(player, match)) throw new Refusal('forbidden');
    this.seat(player, match);
  }

  /** Only who is the host of a room keeps somebody out, not who came to it before them. */
  private hasPlaceFor = (player: Player, { stage, isFull, host }: Match): boolean =>
    stage === 'waiting' && !isFull && (!host || this.mayMeet(player, host));

  /** Nobody is called to a room that they could not come back to. */
  private isOpenTo = (player: Player, match: Match): boolean =>
    match.seatOf(player) !== undefined || this.hasPlaceFor(player, match);

  private enterQueue(player: Player, { matchType, jlptLevel }: Json): void {
    const level = parseJlptLevel(jlptLevel);
    if (!level || !(matchType === 'quick' || matchType === 'ranked')) {
      throw new Refusal('invalidPayload');
    }
    if (!player.userId) throw new Refusal('forbidden');
    if (matchType === 'ranked' && this.settings.mayPlayRanked?.(player) === false) {
      throw new Refusal('forbidden');
    }
    if (this.queue.isPenalized(player)) throw new Refusal('penalized');
    this.checkFree(player);
    this.queue.enter(player, matchType, level);
  }

  private checkFree(player: Player): void {
    if (this.matchOf(player)) throw new Refusal('alreadyInMatch');
    const since = this.settings.clock.now() - (this.startedAt.get(player.key) ?? -Infinity);
    if (since < cooldown) throw new Refusal('cooldown');
  }

  private beginFor(players: readonly Player[], terms: Omit<MatchTerms, 'id' | 'inviteCode'>): void {
    const match = this.open(terms);
    for (const player of players) {
      this.startedAt.set(player.key, this.settings.clock.now());
      this.settings.tell(player, 'versus:queue:matched', { matchId: match.terms.id });
      this.settings.tell(player, 'versus:created', match.created);
    }
    if (players.length === 1) match.sit(botPlayer(), true);
    for (const player of players) this.seat(player, match);
  }

  private mayMeet = (one: Player, other: Player): boolean =>
    this.settings.mayMeet?.(one, other) ?? true;

  private anyMode = (): LiveMode =>
    this.settings.quickMode?.() ?? shuffled(playable)[0] ?? 'speedQuiz';

  /** A series asks for what its players have pinned, and then for anything. */
  private seriesFor(players: readonly Player[]): readonly [LiveMode, LiveMode, LiveMode] {
    const pinned = players.flatMap(
      (player) => this.settings.favouritesOf?.(player).slice(0, 1) ?? [],
    );
    const wanted = new Set([...pinned, ...shuffled(playable)]);
    const [first = 'speedQuiz', second = 'kanaBlitz', third = 'particleWar'] = wanted;
    return [first, second, third];
  }

  /** It may be heard late, after a cut line: by then the player has perhaps begun another match. */
  private forfeit(player: Player, id: string): void {
    const match = id ? this.matches.get(id) : this.matchOf(player);
    const seat = match?.seatToResume(player);
    if (!match || !seat) return;
    const isRoom = match.stage === 'waiting';
    if (this.playing.get(player.key) === match) this.playing.delete(player.key);
    if (isRoom && match.terms.matchType !== 'custom') this.queue.noteLeave(player);
    match.leave(seat);
  }

  private resume(player: Player, id: string): void {
    this.keepAppointment(player, id);
    const match = this.matches.get(id);
    if (!match && /^[\da-f]{8}-/.test(id) && !id.startsWith(run)) {
      this.settings.tell(player, 'versus:cancelled', { reason: 'server_shutdown' });
      return;
    }
    if (match?.isMissing(player) && this.hasPlaceFor(player, match)) {
      if (this.matchOf(player)) throw new Refusal('alreadyInMatch');
      this.seat(player, match);
    }
    const seat = match?.seatToResume(player);
    if (!match || !seat) throw new Refusal('notInMatch');
    if (match.stage !== 'over') this.playing.set(player.key, match);
    match.resume(seat);
  }

  /** Opens an arranged match when its first player comes, and gives each of them their seat. */
  private keepAppointment(player: Player, id: string): void {
    const known = this.matches.get(id);
    if (known?.seatToResume(player)) return;
    const appointment = this.settings.appointmentOf?.(player, id);
    if (!appointment) return;
    if (this.matchOf(player)) throw new Refusal('alreadyInMatch');
    const { jlptLevel, bot, tournament } = appointment;
    const modes = ['speedQuiz'] as const;
    const terms = { matchType: 'tournament', jlptLevel, modes, tournament } as const;
    const opened = known?.stage === 'over' ? null : known; // a room may have closed on nobody
    const match = opened ?? this.open(terms, null, id);
    if (!opened && bot) match.sit(bot, true);
    this.seat(player, match);
  }

  private tellStatus(player: Player): void {
    const match = this.matchOf(player);
    const status = match ? 'in_match' : this.queue.has(player) ? 'in_queue' : 'idle';
    const matchId = match?.terms.id;
    this.settings.tell(player, 'versus:status:result', { status, matchId, ...match?.lonelyRoom });
    const seat = match?.seatOf(player);
    // A running match wants them there; a room only has to be able to call them.
    if (match?.stage === 'waiting' && seat?.isConnected === false) match.resume(seat);
  }

  /** None for who was away for too long: a match of several goes on without them. */
  private matchOf(player: Player): Match | undefined {
    const match = this.playing.get(player.key);
    return match?.seatOf(player) && match;
  }

  private withSeat(
    player: Player,
    act: (match: Match, seat: Match['seats'][number]) => void,
  ): void {
    const match = this.playing.get(player.key);
    const seat = match?.seatOf(player);
    // A match that has just ended: its result is on the way.
    if (match && seat) act(match, seat);
  }

  private close(outcome: MatchOutcome): void {
    const { match } = outcome;
    for (const [key, one] of this.playing) if (one === match) this.playing.delete(key);
    const { id } = match.terms;
    this.settings.clock.after(memory, () => {
      if (this.matches.get(id) === match) this.matches.delete(id);
    });
    this.settings.ended?.(outcome);
  }
}

const noCall = (call: RoomCall): RoomCall => ({ ...call, guest: null });

/** Without letters and figures that look alike. */
const signs = 'ABCDEFGHJKLMNPQRSTUVWXYZ23456789';
const inviteCode = () => Array.from(randomBytes(6), (byte) => signs[byte % signs.length]).join('');
