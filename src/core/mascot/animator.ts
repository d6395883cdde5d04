import { eachFrame } from '../design/motion/frames';
import type { MascotCharacter, MascotState } from '../models/mascot';
import { MascotActor, type MascotLifecycle, type MascotManner } from './actor';
import type { MascotAnimationBudget } from './animation-budget';
import type { FxPalette } from './fx-particles';
import type { MascotRenderState } from './render-state';
import { rigFor } from './rigs';

/** After a pause it goes on where it was, and does not leap. */
const longestFrame = 50;
const longestBreath = 700;

/**
 * One mascot and what it expresses. A screen keeps it, gives it to a `MascotView`, and lets it react
 * with `replayMascotState`. It moves only while the view lends it frames.
 */
export class MascotAnimator {
  private readonly actor: MascotActor;
  private readonly watchers = new Set<() => void>();
  private readonly listeners = new Set<(event: MascotLifecycle) => void>();
  private isAwake = false;
  private budget: MascotAnimationBudget | null = null;
  private stopFrames: (() => void) | null = null;

  constructor(
    readonly character: MascotCharacter = 'karasu',
    state: MascotState = 'ambientIdle',
  ) {
    this.actor = new MascotActor(character, state, (event) => {
      for (const tell of this.listeners) tell(event);
    });
    void this.arrive();
  }

  get state(): MascotState {
    return this.actor.state;
  }

  get renderState(): MascotRenderState {
    return this.actor.renderState;
  }

  /** Calls back when there is another picture. Returns the way to stop. */
  readonly watch = (told: () => void): (() => void) => {
    this.watchers.add(told);
    return () => this.watchers.delete(told);
  };

  /** Calls back when an expression begins, has come to rest or has run out. */
  listen(told: (event: MascotLifecycle) => void): () => void {
    this.listeners.add(told);
    return () => this.listeners.delete(told);
  }

  play(state: MascotState): void {
    this.actor.play(state);
    this.wake();
  }

  paintWith(palette: FxPalette): void {
    this.actor.fx.palette = palette;
  }

  behave(manner: MascotManner): void {
    this.actor.behave(manner);
    if (this.isAwake) return this.wake();
    this.actor.rest();
    this.repaint();
  }

  /** Lives while it can be seen, as far as the device bears it. Returns the way to stop. */
  live(budget: MascotAnimationBudget): () => void {
    this.isAwake = true;
    this.budget = budget;
    const leave = budget.register((grant) => {
      this.actor.grant = grant;
      this.wake();
    });
    return () => {
      leave();
      this.isAwake = false;
      this.stopFrames?.();
      this.stopFrames = null;
      this.actor.rest(); // a sheet may leave it in view: not in mid-air, or with half-shut eyes
      this.repaint();
    };
  }

  /** Also out of the pause between two breaths. */
  private wake(): void {
    if (!this.isAwake) return;
    this.stopFrames?.();
    let last = 0;
    this.stopFrames = eachFrame(
      (elapsed) => {
        const longest = this.actor.pause > 0 ? longestBreath : longestFrame;
        this.actor.step(Math.min(elapsed - last, longest));
        last = elapsed;
        this.repaint();
        return !this.rests;
      },
      () => this.actor.pause,
    );
  }

  private get rests(): boolean {
    const isWatched = this.budget?.isWatched ?? true;
    return this.actor.sleeps || (!isWatched && this.actor.hasSettled);
  }

  private async arrive(): Promise<void> {
    try {
      this.actor.dress(await rigFor(this.character));
    } catch {
      return; // its place stays empty
    }
    this.repaint();
  }

  private repaint(): void {
    for (const tell of this.watchers) tell();
  }
}

/** How every screen lets a mascot react. */
export const replayMascotState = (animator: MascotAnimator, state: MascotState): void =>
  animator.play(state);
