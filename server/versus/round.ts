import type { Clock } from '../../src/core/platform/clock';
import type { VersusNews } from '../../src/features/play/live/wire';
import { isRight } from '../practice/questions';
import type { Told } from '../shared/reply';
import { botMove } from './bots';
import type { VersusQuestion } from './questions';
import { gainOf, penaltyOf, rulesOf, type LiveMode, type ModeRules } from './rules';
import type { Seat } from './seat';

/** Where a match is played: who sits there, and what reaches them. */
export interface Table {
  readonly clock: Clock;
  readonly random: () => number;
  readonly seats: readonly Seat[];
  readonly tell: (seat: Seat, event: string, payload: VersusNews) => void;
}

/** What became of the open question for a player, as they are told: again when they come back to it. */
type Outcome = readonly [event: string, payload: VersusNews];

/** How long an answer is looked at before the next question (ms). */
const pause = 1200;

/** One set of questions. Here alone it is known what is right, and when time is up. */
export class Round {
  private readonly rules: ModeRules;
  /** The question that is open. In a race each player has their own. */
  private index = 0;
  private readonly places = new Map<Seat, number>();
  private readonly outcomes = new Map<Seat, Outcome>();
  private openedAt = 0;
  private isOver = false;
  private isPausing = false;
  private stops: (() => void)[] = [];

  constructor(
    private readonly table: Table,
    private readonly mode: LiveMode,
    private readonly questions: readonly VersusQuestion[],
    private readonly ended: () => void,
  ) {
    this.rules = rulesOf[mode];
  }

  begin(): void {
    for (const seat of this.table.seats) {
      this.table.tell(seat, 'versus:start', { ...this.termsFor(seat), allowKana: false });
    }
    this.open();
  }

  answer(seat: Seat, questionIndex: unknown, answer: unknown): void {
    const question = this.questions[this.placeOf(seat)];
    // Answers come late, twice, or to a question that is not open. They change nothing.
    if (this.isOver || this.isPausing || seat.isOut || !question) return;
    if (questionIndex !== this.placeOf(seat) || this.outcomes.has(seat)) return;
    this.grade(seat, isRight(question, answer));
  }

  /** Somebody has left: perhaps nobody else has to answer any more. */
  checkEnd(): void {
    if (this.isOver || this.isPausing) return;
    const playing = this.table.seats.filter((seat) => !seat.isOut);
    if (this.rules.isRace) {
      if (playing.every((seat) => this.placeOf(seat) >= this.questions.length)) this.end();
    } else if (playing.every((seat) => this.outcomes.has(seat))) this.close();
  }

  stop(): void {
    this.isOver = true;
    for (const stop of this.stops) stop();
  }

  /** For who returns to it. Their time has gone on. */
  stateFor(seat: Seat): VersusNews {
    const { score, streak, lives } = seat;
    const timePerQuestion = Math.max(0, this.openedAt + this.rules.time - this.table.clock.now());
    const currentQuestion = this.placeOf(seat);
    return { ...this.termsFor(seat), timePerQuestion, currentQuestion, score, streak, lives };
  }

  outcomeFor = (seat: Seat): Outcome | undefined => this.outcomes.get(seat);

  private termsFor(seat: Seat): VersusNews {
    const { isRace, time } = this.rules;
    return {
      questions: this.questions.map(({ shown }) => shown[seat.player.locale]),
      raceMode: isRace,
      timePerQuestion: time,
      totalQuestions: this.questions.length,
    };
  }

  private placeOf = (seat: Seat): number =>
    this.rules.isRace ? (this.places.get(seat) ?? 0) : this.index;

  private open(): void {
    this.openedAt = this.table.clock.now();
    this.isPausing = false;
    this.outcomes.clear();
    this.stops = [];
    this.later(this.rules.time, () => (this.rules.isRace ? this.end() : this.close()));
    for (const seat of this.table.seats) if (seat.isBot && !seat.isOut) this.letBotThink(seat);
  }

  private letBotThink(seat: Seat): void {
    const { delay, isRight } = botMove(this.mode, this.rules, this.table.random);
    if (delay === null) return;
    this.later(delay, () => {
      if (this.isOver || this.isPausing || this.placeOf(seat) >= this.questions.length) return;
      this.grade(seat, isRight);
      if (this.rules.isRace && !this.isOver) this.letBotThink(seat);
    });
  }

  private grade(seat: Seat, isRight: boolean): void {
    const left = 1 - (this.table.clock.now() - this.openedAt) / this.rules.time;
    seat.hasAnswered = true;
    seat.streak = isRight ? seat.streak + 1 : 0;
    const answer = { isRight, streak: seat.streak, left };
    const { score, speedBonus, streakBonus } = gainOf(this.mode, answer);
    seat.score += score;
    if (!isRight) this.loseLife(seat);
    const result: VersusNews = {
      correct: isRight,
      ...standingOf(seat),
      speedBonus,
      streakBonus,
    };
    this.settle(seat, 'versus:answer:result', result);
    this.tellOthers(seat, 'versus:opponent:answered');
    this.tellIfEliminated(seat);
    this.checkEnd();
  }

  /** Time is up, or everybody has answered. */
  private close(): void {
    const { right } = this.questions[this.index] ?? {};
    this.isPausing = true;
    for (const stop of this.stops) stop();
    for (const seat of this.table.seats) {
      if (!seat.isOut && !this.outcomes.has(seat)) this.runOut(seat, right);
    }
    this.later(pause, () => this.goOn());
  }

  private runOut(seat: Seat, correctAnswer: unknown): void {
    const penalty = penaltyOf(seat.score);
    seat.score -= penalty;
    seat.streak = 0;
    this.loseLife(seat);
    const payload: Told<VersusNews, 'correctAnswer'> = {
      ...standingOf(seat),
      penalty,
      correctAnswer,
    };
    this.settle(seat, 'versus:answer:timeout', payload);
    this.tellOthers(seat, 'versus:opponent:progress');
    this.tellIfEliminated(seat);
  }

  private settle(seat: Seat, ...outcome: Outcome): void {
    if (this.rules.isRace) this.places.set(seat, this.placeOf(seat) + 1);
    else this.outcomes.set(seat, outcome);
    this.table.tell(seat, ...outcome);
  }

  private goOn(): void {
    this.index++;
    const playing = this.table.seats.filter((seat) => !seat.isOut);
    if (this.index >= this.questions.length || playing.every(({ isBot }) => isBot)) {
      this.end();
      return;
    }
    for (const seat of this.table.seats) {
      const payload: VersusNews = { index: this.index, timeLimit: this.rules.time };
      this.table.tell(seat, 'versus:question', payload);
    }
    this.open();
  }

  private loseLife(seat: Seat): void {
    if (seat.lives === null) return;
    seat.lives = Math.max(0, seat.lives - 1);
    const left = this.table.seats.filter((one) => !one.isOut).length;
    if (seat.lives === 0) seat.placement = left + 1;
  }

  private tellIfEliminated(seat: Seat): void {
    if (seat.lives !== 0) return;
    const payload: VersusNews = { userId: seat.player.userId, placement: seat.placement };
    for (const one of this.table.seats) {
      this.table.tell(one, 'versus:player:eliminated', payload);
    }
  }

  private tellOthers(seat: Seat, event: string): void {
    const payload: VersusNews = { userId: seat.player.userId, ...standingOf(seat) };
    for (const one of this.table.seats) if (one !== seat) this.table.tell(one, event, payload);
  }

  private end(): void {
    if (this.isOver) return;
    this.stop();
    this.ended();
  }

  private later(delay: number, run: () => void): void {
    this.stops.push(this.table.clock.after(delay, run));
  }
}

const standingOf = ({ score, streak, lives }: Seat): VersusNews => ({ score, streak, lives });
