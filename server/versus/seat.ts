import type { UiLocale } from '../../src/core/models/account';
import type { MatchPlayer } from '../../src/features/play/live/wire';
import type { Told } from '../shared/reply';

/** Who plays: a learner by their id, or a guest for as long as they are connected. */
export interface Player {
  /** All the devices of a learner are one player. */
  readonly key: string;
  readonly userId: string | null;
  readonly displayName: string;
  readonly locale: UiLocale;
}

/** A player's place in a match. */
export class Seat {
  isReady = false;
  isConnected = true;
  hasLeft = false;
  hasAnswered = false;
  score = 0;
  streak = 0;
  lives: number | null = null;
  placement: number | null = null;
  /** Rounds won, where a match has several. */
  wins = 0;
  /** Ends the wait for a player who has lost the connection. */
  stopWaiting = (): void => {};

  constructor(
    public player: Player,
    readonly isBot: boolean,
  ) {}

  get isOut(): boolean {
    return this.hasLeft || this.lives === 0;
  }

  beginRound(lives: number | null): void {
    Object.assign(this, { score: 0, streak: 0, lives, placement: null });
  }

  /** What everybody in the match may know. A guest has no id, and so is nobody's friend or rival. */
  get shown(): Told<MatchPlayer> {
    const { player, score, streak, lives, isReady, isConnected, isBot, hasLeft, placement } = this;
    return {
      userId: player.userId,
      displayName: player.displayName,
      avatarUrl: null,
      score,
      streak,
      lives,
      ready: isReady,
      connected: isConnected,
      isBot,
      hasLeft,
      placement,
    };
  }
}
