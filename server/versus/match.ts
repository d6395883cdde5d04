import type { JlptLevel } from '../../src/core/models/jlpt-level';
import type { Clock } from '../../src/core/platform/clock';
import type { MatchSummary, VersusNews } from '../../src/features/play/live/wire';
import { VersusMode } from '../../src/features/play/versus/modes';
import type { Json, Told } from '../shared/reply';
import { questionsFor } from './questions';
import { Round, type Table } from './round';
import { rulesOf, type LiveMode } from './rules';
import { Seat, type Player } from './seat';

type MatchType = 'quick' | 'ranked' | 'custom' | 'bot' | 'tournament';

export interface MatchTerms {
  readonly id: string;
  readonly matchType: MatchType;
  /** One for each round. Who wins most of them wins the match. */
  readonly modes: readonly [LiveMode, ...LiveMode[]];
  readonly jlptLevel: JlptLevel;
  readonly inviteCode: string | null;
  readonly tournament?: { readonly id: string; readonly isFinal: boolean };
}

/** What remains of a match. */
export type PlayedMatch = Told<MatchSummary, 'matchType' | 'endedAt' | 'jlptLevel'>;

export interface MatchOutcome {
  readonly match: Match;
  readonly winner: Seat | null;
}

/** Somebody waits in a room for a player who is away; without a guest nobody does any more. */
export interface RoomCall {
  readonly matchId: string;
  readonly player: Player;
  readonly guest: Player | null;
}

interface Surroundings {
  readonly clock: Clock;
  readonly random: () => number;
  readonly tell: (player: Player, event: string, payload: VersusNews) => void;
  /** What follows from it: rating, history, XP. */
  readonly ended: (outcome: MatchOutcome) => void;
  readonly call: (call: RoomCall) => void;
}

/** How long (ms) a seat is kept for a player without a connection, and a room where nobody begins. */
const patience = 30_000;
const roomLife = 10 * 60_000;
/** Strangers who were brought together are there, or will not come. */
const lifeAmongStrangers = 60_000;
const mostRounds = 3;

/** One match, from the waiting room to its result. */
export class Match implements Table {
  seats: readonly Seat[] = [];
  /** Who opened it, also while they are away; once they have left it for good, who was there next. */
  host: Player | null = null;
  stage: 'waiting' | 'counting' | 'playing' | 'over' = 'waiting';
  readonly clock: Clock;
  readonly random: () => number;
  /** Of the round that is played, or was played last. */
  mode: LiveMode;
  /** Once it has been played. */
  summary: PlayedMatch | null = null;
  /** What it has done to the ratings of its players, once that is known. */
  ratings: VersusNews | null = null;
  private round: Round | null = null;
  private rounds = 0;
  private last: readonly [event: string, payload: VersusNews] | null = null;
  private stopStage = (): void => {};
  /** All who have come and have not left the room themselves, also if they were away for too long. */
  private readonly visitors = new Map<string, Player>();

  constructor(
    readonly terms: MatchTerms,
    private readonly around: Surroundings,
  ) {
    [this.mode] = terms.modes;
    this.clock = around.clock;
    this.random = around.random;
  }

  get isFull(): boolean {
    return this.seats.length >= rulesOf[this.mode].mostPlayers;
  }

  tell = (seat: Seat, event: string, payload: VersusNews): void => {
    if (!seat.isBot && !seat.hasLeft) this.around.tell(seat.player, event, payload);
  };

  seatOf = (player: Player): Seat | undefined =>
    this.seats.find((seat) => seat.player.key === player.key && !seat.hasLeft);

  /**
   * The seat of who comes back. A guest is known only by the connection, so a new one has to name the
   * match: nobody else has been told its id.
   */
  seatToResume(player: Player): Seat | undefined {
    const isTheirs = (seat: Seat) =>
      player.userId ? seat.player.key === player.key : !seat.player.userId;
    const seat = this.seats.find((one) => isTheirs(one) && (!one.hasLeft || this.stage === 'over'));
    if (seat) seat.player = player;
    return seat;
  }

  isMissing = (player: Player): boolean => !this.seatOf(player) && this.visitors.has(player.key);

  sit(player: Player, isBot = false): void {
    this.host ??= player;
    const seat = new Seat(player, isBot);
    seat.isReady = isBot;
    seat.lives = rulesOf[this.mode].lives;
    this.tellAll('versus:player:joined', { player: seat.shown });
    this.seats = [...this.seats, seat];
    this.tell(seat, 'versus:joined', this.room);
    this.waitForAll();
    this.visitors.set(player.key, player);
    this.callAbsent();
  }

  makeReady(seat: Seat): void {
    if (this.stage !== 'waiting' || seat.isReady) return;
    seat.isReady = true;
    this.tellAll('versus:player:ready', { userId: seat.player.userId });
    this.beginIfReady();
  }

  answer(seat: Seat, { questionIndex, answer }: Json): void {
    this.round?.answer(seat, questionIndex, answer);
  }

  /** Leaving the waiting room costs nothing here; leaving a running match loses it. */
  leave(seat: Seat, isLost = false): void {
    seat.stopWaiting();
    if (this.stage === 'over' || seat.hasLeft) return;
    if (this.stage === 'waiting') {
      if (isLost && this.isInviting) return;
      if (!isLost) this.visitors.delete(seat.player.key);
      this.leaveRoom(seat);
      return;
    }
    seat.hasLeft = true;
    const [rival = null, another] = this.seats.filter(({ hasLeft }) => !hasLeft);
    // Who is away as well has to come back to win: the same cut line may have taken both.
    const isNobodyThere = isLost && rival?.isConnected === false;
    if (!another && !isNobodyThere) {
      this.finish(rival);
      this.tellResult(seat);
      return;
    }
    this.tellAll('versus:opponent:disconnected', { userId: seat.player.userId });
    this.round?.checkEnd();
  }

  /** Phones put the application to sleep while its learner writes to a friend in another one. */
  private get isInviting(): boolean {
    return this.stage === 'waiting' && this.terms.inviteCode !== null && this.seats.length === 1;
  }

  /** The connection is gone, and may come back. */
  lose(seat: Seat): void {
    if (this.stage === 'over') return;
    seat.isConnected = false;
    this.tellAll('versus:opponent:disconnected', { userId: seat.player.userId });
    seat.stopWaiting();
    this.callAbsent();
    if (this.isInviting) return;
    seat.stopWaiting = this.clock.after(patience, () => this.leave(seat, true));
  }

  /** Gives a player their place back, or the result that they have missed. */
  resume(seat: Seat): void {
    seat.stopWaiting();
    // The others have gone on by then, perhaps into another match.
    if (this.last) {
      this.tellResult(seat);
      return;
    }
    if (!seat.isConnected) {
      seat.isConnected = true;
      this.callAbsent();
      if (this.stage !== 'waiting' && this.seats.every((one) => one === seat || one.hasLeft)) {
        this.finish(seat);
        return;
      }
      for (const one of this.seats) if (one !== seat) this.tell(one, 'versus:joined', this.room);
    }
    const round = this.stage === 'playing' ? this.round : null;
    const { jlptLevel, inviteCode } = this.room;
    const status = round ? 'ACTIVE' : 'LOBBY';
    const mode = VersusMode.wire[this.mode];
    const players = this.seats.map(({ shown }) => shown);
    const room: VersusNews = { status, mode, jlptLevel, inviteCode, players };
    this.tell(seat, 'versus:rejoined', { ...room, ...round?.stateFor(seat) });
    this.tell(seat, 'versus:joined', this.room);
    const outcome = round?.outcomeFor(seat);
    if (outcome) this.tell(seat, ...outcome);
    if (this.stage === 'waiting') this.beginIfReady();
  }

  cancel(reason: string): void {
    if (this.stage === 'over') return;
    this.close(['versus:cancelled', { reason }]);
    this.around.ended({ match: this, winner: null });
  }

  /** Names the room as long as its only player waits there for others. */
  get lonelyRoom(): VersusNews {
    const { inviteCode, tournament } = this.terms;
    if (this.stage !== 'waiting' || this.seats.length > 1) return {};
    return { inviteCode: inviteCode ?? undefined, tournamentId: tournament?.id };
  }

  get created(): VersusNews {
    const { id, matchType, inviteCode } = this.terms;
    const mode = VersusMode.wire[this.mode];
    return { matchId: id, mode, matchType, inviteCode: inviteCode ?? undefined };
  }

  private get room(): VersusNews {
    return {
      players: this.seats.filter(({ hasLeft }) => !hasLeft).map(({ shown }) => shown),
      hostUserId: this.seats[0]?.player.userId,
      jlptLevel: this.terms.jlptLevel.toUpperCase(),
      inviteCode: this.terms.inviteCode,
      tournamentId: this.terms.tournament?.id,
    };
  }

  /** Whoever has just come has time to get ready, however long the others were there. */
  private waitForAll(): void {
    const { matchType } = this.terms;
    const areStrangers = matchType === 'quick' || matchType === 'ranked';
    this.stopStage();
    this.stopStage = this.clock.after(areStrangers ? lifeAmongStrangers : roomLife, () =>
      this.giveUpWaiting(),
    );
  }

  /** In a tournament one of them goes on all the same: who was ready, else who came last. */
  giveUpWaiting(): void {
    if (this.stage !== 'waiting') return;
    const present = this.seats.find(({ isReady }) => isReady) ?? this.seats.at(-1);
    if (this.terms.matchType !== 'tournament' || !present) this.cancel('stale_lobby');
    else this.end(present, this.resultFor(present));
  }

  /** Also for those who have given up, or were away for too long. */
  private tellResult(seat: Seat): void {
    if (this.last) this.around.tell(seat.player, ...this.last);
    if (this.ratings) this.around.tell(seat.player, 'versus:mmr:result', this.ratings);
  }

  private leaveRoom(seat: Seat): void {
    this.seats = this.seats.filter((one) => one !== seat);
    if (this.host && !this.visitors.has(this.host.key)) this.host = this.seats[0]?.player ?? null;
    this.tellAll('versus:player:left', { userId: seat.player.userId });
    this.callAbsent();
    const { matchType } = this.terms;
    const isOpen = matchType === 'custom' && this.seats.length > 0;
    if (!isOpen && matchType !== 'tournament') this.cancel('left');
    else this.beginIfReady(); // perhaps only they were waited for
  }

  /** Who sends the code to a friend may look around, and is called when they come. */
  private callAbsent(): void {
    if (this.terms.inviteCode === null) return;
    const isOpen = this.stage === 'waiting';
    const guest = isOpen ? this.seats.find(({ isConnected }) => isConnected) : undefined;
    for (const player of this.visitors.values()) {
      const isAway = this.seatOf(player)?.isConnected !== true;
      const matchId = this.terms.id;
      this.around.call({ matchId, player, guest: (isAway && guest?.player) || null });
    }
  }

  private beginIfReady(): void {
    const areThere = this.seats.every(({ isReady, isConnected }) => isReady && isConnected);
    if (this.seats.length > 1 && areThere) this.countDown(3);
  }

  private countDown(seconds: number): void {
    this.stopStage();
    this.stage = 'counting';
    this.callAbsent();
    this.tellAll('versus:countdown', { seconds });
    this.stopStage = this.clock.after(1000, () =>
      seconds > 0 ? this.countDown(seconds - 1) : this.play(),
    );
  }

  private play(): void {
    this.stage = 'playing';
    for (const seat of this.seats) seat.beginRound(rulesOf[this.mode].lives);
    this.round = new Round(this, this.mode, questionsFor(this.mode, this.terms.jlptLevel), () =>
      this.endRound(),
    );
    this.round.begin();
  }

  private endRound(): void {
    const present = this.seats.filter(({ hasLeft }) => !hasLeft);
    const best = onlyBest(present, ({ score }) => score);
    if (best) best.wins++;
    this.rounds++;
    const needed = Math.floor(this.terms.modes.length / 2) + 1;
    const isDecided = this.seats.some(({ wins }) => wins >= needed);
    if (this.isTied && this.rounds < mostRounds) this.beginNextRound();
    else if (isDecided || this.rounds >= this.terms.modes.length) this.finish(this.winner);
    else this.beginNextRound();
  }

  /** Of two in a tournament only one can go on. */
  private get isTied(): boolean {
    return this.terms.matchType === 'tournament' && this.winner === null;
  }

  private beginNextRound(): void {
    this.mode = this.terms.modes[this.rounds] ?? this.mode;
    for (const seat of this.seats) seat.beginRound(rulesOf[this.mode].lives);
    const mode = VersusMode.wire[this.mode];
    this.tellAll('versus:custom:reset', { ...this.room, mode });
    this.countDown(3);
  }

  private get winner(): Seat | null {
    return onlyBest(this.seats, ({ wins }) => wins);
  }

  private finish(winner: Seat | null): void {
    this.summary = this.resultFor(winner);
    this.end(winner, this.summary);
  }

  private resultFor(winner: Seat | null): PlayedMatch {
    const isSeries = this.terms.modes.length > 1;
    return {
      matchId: this.terms.id,
      mode: VersusMode.wire[this.mode],
      matchType: this.terms.matchType,
      players: this.seats.map(({ shown, wins }) => (isSeries ? { ...shown, score: wins } : shown)),
      isSeries,
      winnerId: winner?.player.userId ?? null,
      isDraw: winner === null,
      tournamentId: this.terms.tournament?.id,
      isFinal: this.terms.tournament?.isFinal,
    };
  }

  private end(winner: Seat | null, match: PlayedMatch): void {
    this.close(['versus:end', { match }]);
    this.around.ended({ match: this, winner });
  }

  private close(last: readonly [event: string, payload: VersusNews]): void {
    this.stage = 'over';
    this.last = last;
    this.stopStage();
    this.round?.stop();
    for (const seat of this.seats) seat.stopWaiting();
    this.callAbsent();
    this.tellAll(...last);
  }

  private tellAll(event: string, payload: VersusNews): void {
    for (const seat of this.seats) this.tell(seat, event, payload);
  }
}

/** Null where several are as good. */
function onlyBest(seats: readonly Seat[], countOf: (seat: Seat) => number): Seat | null {
  const most = Math.max(...seats.map(countOf));
  const [best = null, another] = seats.filter((seat) => countOf(seat) === most);
  return another ? null : best;
}
