import type { JlptLevel } from '../../src/core/models/jlpt-level';
import type { Clock } from '../../src/core/platform/clock';
import type { VersusNews } from '../../src/features/play/live/wire';
import type { Player } from './seat';

type QueuedType = 'quick' | 'ranked';

interface Waiting {
  readonly player: Player;
  readonly matchType: QueuedType;
  readonly level: JlptLevel;
  readonly stop: () => void;
}

const minute = 60_000;
/** Where nothing is at stake, a bot takes the place of who does not come. */
const botWait = 4000;
const longWait = 30_000;
const mostWait = 5 * minute;

/** Who leaves waiting rooms again and again lets others wait: they have to wait themselves. */
const leaves = { most: 3, within: 10 * minute, penalty: 2 * minute };

interface Surroundings {
  readonly clock: Clock;
  readonly tell: (player: Player, event: string, payload: VersusNews) => void;
  readonly mayMeet: (one: Player, other: Player) => boolean;
  /** Who is matched alone plays a bot. */
  readonly matched: (players: readonly Player[], matchType: QueuedType, level: JlptLevel) => void;
}

/** The line of those who look for somebody to play with. */
export class Queue {
  private waiting: readonly Waiting[] = [];
  private readonly left = new Map<string, readonly number[]>();
  private readonly penalties = new Map<string, number>();

  constructor(private readonly around: Surroundings) {}

  has = (player: Player): boolean => this.waiting.some((one) => one.player.key === player.key);

  enter(player: Player, matchType: QueuedType, level: JlptLevel): void {
    this.leave(player);
    // Ranked questions follow the players, not their choice.
    const isRival = (one: Waiting) =>
      one.matchType === matchType &&
      (matchType === 'ranked' || one.level === level) &&
      this.around.mayMeet(one.player, player);
    const rival = this.waiting.find(isRival);
    if (rival) {
      this.leave(rival.player);
      this.around.matched([rival.player, player], matchType, level);
      return;
    }
    const stops =
      matchType === 'quick'
        ? [this.around.clock.after(botWait, () => this.meetBot(player, level))]
        : [
            this.around.clock.after(longWait, () =>
              this.around.tell(player, 'versus:queue:long_wait', {}),
            ),
            this.around.clock.after(mostWait, () => this.giveUp(player)),
          ];
    const stop = () => stops.forEach((one) => one());
    this.waiting = [...this.waiting, { player, matchType, level, stop }];
    this.around.tell(player, 'versus:queue:waiting', { position: this.waiting.length });
  }

  leave(player: Player): void {
    this.waiting.find((one) => one.player.key === player.key)?.stop();
    this.waiting = this.waiting.filter((one) => one.player.key !== player.key);
  }

  noteLeave({ key }: Player): void {
    const now = this.around.clock.now();
    const recent = [...this.recentLeaves(key), now];
    this.left.set(key, recent);
    if (recent.length >= leaves.most) this.penalties.set(key, now + leaves.penalty);
  }

  isPenalized = ({ key }: Player): boolean => this.penaltyOf(key) > 0;

  tellPenalty(player: Player): void {
    const left = this.penaltyOf(player.key);
    const leaveCount = this.recentLeaves(player.key).length;
    const penalty: VersusNews =
      left > 0 ? { penalized: true, retryAfter: left / 1000 } : { penalized: false };
    this.around.tell(player, 'versus:penalty:status', { ...penalty, leaveCount });
  }

  private meetBot(player: Player, level: JlptLevel): void {
    this.leave(player);
    this.around.matched([player], 'quick', level);
  }

  private giveUp(player: Player): void {
    this.leave(player);
    this.around.tell(player, 'versus:queue:timeout', {});
  }

  private penaltyOf = (key: string) => (this.penalties.get(key) ?? 0) - this.around.clock.now();

  private recentLeaves(key: string): readonly number[] {
    const since = this.around.clock.now() - leaves.within;
    return (this.left.get(key) ?? []).filter((time) => time > since);
  }
}
