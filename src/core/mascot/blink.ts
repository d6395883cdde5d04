import type { MascotShapeSlot } from '../models/mascot';
import type { MascotRandom } from './chance';
import type { MascotRenderState } from './render-state';

const closing = 60;
const opening = 90;
/** The right lid follows the left one. */
const lag = 12;

type BlinkPhase = 'idle' | 'closing' | 'closed' | 'opening';
type Look = { readonly [S in (typeof lidded)[number]]?: string };

/** Face parts that change while the eyes are shut. */
const lidded = ['brows', 'eyes', 'lids'] as const satisfies readonly MascotShapeSlot[];

/** Blinks now and then, and changes the look of the eyes behind closed lids. */
export class MascotBlink {
  private phase: BlinkPhase = 'idle';
  private phaseMs = 0;
  private countdownMs: number;
  private isDouble = false;
  private next: Look | null = null;

  constructor(
    private readonly chance: MascotRandom,
    private readonly state: MascotRenderState,
  ) {
    this.countdownMs = 400 + 4200 * chance.next();
  }

  get rests(): boolean {
    return this.phase === 'idle' && !this.next;
  }

  /** How long (ms) its eyes stay as they are. */
  get pause(): number {
    return this.isShut ? Infinity : this.countdownMs;
  }

  /** Takes effect when the eyes are next shut, which is soon. */
  change(look: Look): void {
    const { faces } = this.state;
    this.next = lidded.some((slot) => faces[slot] !== wear(look, slot)) ? look : null;
  }

  changeAtOnce(look: Look): void {
    for (const slot of lidded) this.state.faces[slot] = wear(look, slot);
    this.next = null;
  }

  /** With its eyes open, whatever it was doing. */
  stop(): void {
    this.enter('idle');
    this.lids(0, 0);
    if (this.next) this.changeAtOnce(this.next);
  }

  step(dt: number): void {
    this.phaseMs += dt;
    switch (this.phase) {
      case 'idle':
        return this.wait(dt);
      case 'closing':
        this.lids(this.phaseMs / closing, (this.phaseMs - lag) / closing);
        if (this.state.lidRight === 1) this.shut();
        return;
      case 'closed': // for one picture
        return this.enter('opening');
      case 'opening':
        this.lids(1 - this.phaseMs / opening, 1 - (this.phaseMs - lag) / opening);
        if (this.state.lidRight === 0) this.open();
    }
  }

  private get isShut(): boolean {
    return this.state.faces.eyes.startsWith('closed');
  }

  private wait(dt: number): void {
    if (!this.next) {
      if (this.isShut) return;
      this.countdownMs -= dt;
      if (this.countdownMs > 0) return;
    }
    this.countdownMs = Math.max(800, this.chance.spread(4200, 1800));
    this.isDouble = this.chance.next() < 0.08;
    this.enter('closing');
  }

  private shut(): void {
    this.enter('closed');
    if (this.next) this.changeAtOnce(this.next);
  }

  private open(): void {
    this.enter('idle');
    if (this.isDouble) this.countdownMs = 140;
    this.isDouble = false;
  }

  private enter(phase: BlinkPhase): void {
    this.phase = phase;
    this.phaseMs = 0;
  }

  private lids(left: number, right: number): void {
    this.state.lidLeft = Math.min(Math.max(left, 0), 1);
    this.state.lidRight = Math.min(Math.max(right, 0), 1);
  }
}

const wear = (look: Look, slot: (typeof lidded)[number]) => look[slot] ?? 'neutral';
