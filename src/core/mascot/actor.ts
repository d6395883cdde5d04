/*
 * Turns the state a mascot is asked to show into a pose, and moves its body, face, idle life and
 * particles towards it with each step. play, behave and the end of a hold all go the same way:
 * express looks up the pose and restarts its hold, then retargetPose hands the target to the
 * parts. All parts write to one shared render state, which whoever draws reads after a step.
 * Between steps, sleeps and pause tell how long the drawing may be left alone.
 */
import {
  mascotFamilyOf,
  type MascotCharacter,
  type MascotIntensity,
  type MascotState,
} from '../models/mascot';
import { LifeMode } from './animation-budget';
import { MascotBody, swing } from './body';
import { mascotNoise } from './chance';
import { FaceFades } from './face-fades';
import { FxParticleSystem } from './fx-particles';
import { IdleLife } from './idle-life';
import { effectiveIntensity, intensityProfiles, type IntensityProfile } from './intensity';
import { Interlude, squashed } from './interlude';
import { LayerPassages } from './passages';
import { mergePose, scalePose } from './pose-math';
import { resolvePose, type IdleLoop, type MascotPose, type ResolvedPose } from './poses';
import { newRenderState } from './render-state';
import { mascotSeed, type MascotRig } from './rig';
import { stateInfo } from './state-info';

/** Until then a tail that swings as slowly as this moves no further than to the next dot of the screen. */
const swingPause = 60;
/**
 * Loops with at least this period (ms) may pause between pictures.
 */
const slowPeriod = 2000;

/**
 * play reports started, a pose without a loop reports settled when the body rests, and a hold that
 * has run out reports decayed.
 */
type MascotLifecycleKind = 'started' | 'settled' | 'decayed';

/** How the learner wants mascots to be. */
export interface MascotManner {
  readonly isReduced: boolean;
  readonly intensity: MascotIntensity;
  readonly jokes: boolean;
}

/**
 * Names the state that is shown, which can differ from the one asked for, and the intensity after
 * effectiveIntensity, not the one the learner chose.
 */
export interface MascotLifecycle {
  readonly kind: MascotLifecycleKind;
  readonly state: MascotState;
  readonly intensity: MascotIntensity;
}

/** Plays what a mascot expresses, step by step. It knows neither the clock nor the page. */
export class MascotActor {
  /**
   * Has to stay above the fields that take it, since fields are set up in the order they are
   * written.
   */
  readonly renderState = newRenderState();
  readonly fx: FxParticleSystem;
  /** What the device can bear. */
  grant: LifeMode = 'full';

  private readonly seed: number;
  private readonly body = new MascotBody();
  private readonly fades = new FaceFades(this.renderState);
  private readonly life: IdleLife;
  private readonly interlude = new Interlude();
  private readonly passages = new LayerPassages(this.renderState);

  private manner: MascotManner = { isReduced: false, intensity: 'hype', jokes: true };
  private intensity: MascotIntensity = 'subtle';
  private resolved: ResolvedPose = { pose: {}, shown: 'ambientIdle' };
  /**
   * The resolved pose with any interlude merged in, scaled by the amplitude of the profile.
   */
  private target: MascotPose = {};
  /**
   * Time left (ms) until the mascot goes back to ambientIdle; at 0 or less no hold is running.
   */
  private holdMs = 0;
  /**
   * Above 0 once something has been played, which is how dress knows that a reaction was asked
   * for.
   */
  private plays = 0;
  private isSettled = false;

  constructor(
    character: MascotCharacter,
    public state: MascotState,
    private readonly tell: (event: MascotLifecycle) => void,
  ) {
    this.seed = mascotSeed(character);
    this.life = new IdleLife(this.seed, this.renderState);
    this.fx = new FxParticleSystem(this.seed, this.renderState);
  }

  /**
   * The order matters. express ends the old interlude and sets the intensity, so the entrance can
   * begin only after it, and retargetPose must follow to take the entrance in. Playing the same
   * state again restarts its hold.
   */
  play(state: MascotState): void {
    this.plays += 1;
    this.express(state);
    const { entrance, fx = [] } = this.resolved.pose;
    if (entrance && this.profile.springy) this.interlude.begin([squashed(entrance)]);
    this.retargetPose();
    if (this.manner.isReduced) this.fx.clear();
    else this.fx.emit(fx, this.profile.burstCap, this.plays);
    this.report('started');
  }

  /**
   * Expresses the current state anew under the new manner, which restarts its hold and drops a
   * running interlude, but reports no start.
   */
  behave(manner: MascotManner): void {
    this.manner = manner;
    this.express(this.state);
    this.retargetPose();
    if (manner.isReduced) this.fx.clear();
  }

  /** Whoever was asked to react before its drawings came reacts now. */
  dress(rig: MascotRig): void {
    // The rig comes first, because express looks up the pose in it.
    this.renderState.rig = rig;
    if (this.plays > 0) return this.play(this.state);
    this.behave(this.manner);
    this.rest();
  }

  /** Is in its pose at once. */
  rest(): void {
    // Jumps to the end of movements, fades and passages, but leaves the hold and the particles as
    // they are.
    this.body.settle();
    this.fades.step(Infinity);
    this.life.blink.stop();
    this.passages.clear();
    this.composeTransforms();
  }

  /**
   * The transforms are composed after all parts have moved, so a pose that changed during this
   * step is already being drawn from its new target. Settled is reported once for each time a
   * state is expressed, and not at all while a loop runs.
   */
  step(dt: number): void {
    this.body.step(dt);
    this.stepLife(dt);
    if (this.interlude.step(dt)) this.retargetPose();
    this.fades.step(dt);
    this.passages.step(dt);
    this.stepHold(dt);
    this.fx.step(dt);
    this.composeTransforms();
    if (!this.isSettled && !this.loop && this.body.rests) {
      this.isSettled = true;
      this.report('settled');
    }
  }

  /** Whether further steps would change nothing. */
  get sleeps(): boolean {
    // A loop or a living particle needs steps for as long as it lasts, even when everything else
    // rests.
    const neverEnds = this.loop !== null || this.fx.hasLiveParticles;
    return this.hasSettled && this.effectiveLifeMode === 'off' && !neverEnds;
  }

  /** How long (ms) a picture may stand, because nobody could see that it has moved. */
  get pause(): number {
    if (!this.hasSettled) return 0;
    // The most restless part decides: a slow loop allows 60 ms, but a single part that asks for 0
    // means every frame.
    return Math.min(this.loopPause, this.fx.pause, this.life.pause);
  }

  /** Whether nothing is on its way to an end: it may stand still at any time. */
  get hasSettled(): boolean {
    return (
      this.body.rests &&
      this.holdMs <= 0 &&
      !this.interlude.pose &&
      this.fx.rests &&
      this.fades.rests &&
      this.passages.rests &&
      this.life.blink.rests
    );
  }

  private get profile(): IntensityProfile {
    return intensityProfiles[this.intensity];
  }

  private get effectiveLifeMode(): LifeMode {
    // Of what the device grants and what the pose asks for, the one later in LifeMode.members
    // wins. A pose that names none counts as full, so it leaves the choice to the device.
    const modes = [this.grant, this.target.life ?? 'full'];
    return LifeMode.members.findLast((mode) => modes.includes(mode)) ?? 'off';
  }

  private get loopPause(): number {
    // Without a loop there is no limit from this side, so the minimum in pause is left to the
    // particles and the idle life.
    if (!this.loop) return Infinity;
    return this.loop.periodMs >= slowPeriod ? swingPause : 0;
  }

  private get loop(): IdleLoop | null {
    // With reduced motion a looping pose counts as still, so it can settle.
    return this.manner.isReduced ? null : (this.target.idleLoop ?? null);
  }

  /**
   * Changes what is meant, but not yet what moves: retargetPose has to follow.
   */
  private express(state: MascotState): void {
    const { isReduced, intensity, jokes } = this.manner;
    this.state = state;
    this.intensity = effectiveIntensity(state, intensity, isReduced);
    // Jokes are judged by English, whatever the language of the interface.
    this.resolved = resolvePose(this.renderState.rig.poses, state, jokes ? 'en' : null);
    // The pose's own hold goes before that of the state, and the state asked is the one shown, not
    // the one requested.
    this.holdMs = this.resolved.pose.holdMs ?? stateInfo(this.resolved.shown).holdMs;
    this.interlude.begin([]);
    this.isSettled = false;
  }

  private retargetPose(): void {
    const { pose } = this.resolved;
    const { isReduced } = this.manner;
    const over = this.interlude.pose;
    // The getter reads the target, so the old loop must be taken before the target is replaced.
    // Then the layers of both the old and the new loop get a passage, so that neither leaps.
    const { loop } = this;
    this.target = scalePose(over ? mergePose(pose, over) : pose, this.profile.amplitude);
    this.body.retarget(this.target, this.profile, isReduced);
    if (this.loop !== loop)
      [loop, this.loop].forEach((one) => one && this.passages.begin(one.layer));
    this.fades.change(this.target.faces);
    if (isReduced) this.fades.step(Infinity);
    const look = this.target.faces ?? {};
    // Comes after the new target is set, as the life mode depends on it. Without motion there is
    // no blink to hide the change behind, so the eyes change directly.
    if (isReduced || this.effectiveLifeMode === 'off') this.life.blink.changeAtOnce(look);
    else this.life.blink.change(look);
  }

  private stepLife(dt: number): void {
    const { isReduced } = this.manner;
    const mode = this.effectiveLifeMode;
    this.life.step(dt, mode, isReduced);
    // A fidget waits until the last one is over, and does not interrupt a reaction.
    const isIdle = mascotFamilyOf(this.resolved.shown) === 'ambient' && !this.interlude.pose;
    if (mode !== 'full' || isReduced || !isIdle) return;
    const { fidgets } = this.renderState.rig.poses;
    const fidget = this.life.nextFidget(dt, fidgets, this.profile.fidgetRate);
    if (!fidget) return;
    this.interlude.begin(fidget.steps);
    this.retargetPose();
  }

  private stepHold(dt: number): void {
    // Keeps a hold from ending twice. With 20 ms left and steps of 16, the first step leaves 4 and
    // the second, at -12, ends it.
    if (this.holdMs <= 0) return;
    this.holdMs -= dt;
    if (this.holdMs > 0) return;
    // Kept before express overwrites both, because the event is about the state that has just
    // ended. It is told last, so a listener that plays something new in answer is not overruled by
    // ambientIdle.
    const { shown } = this.resolved;
    const { intensity } = this;
    this.express('ambientIdle');
    this.retargetPose();
    this.tell({ kind: 'decayed', state: shown, intensity });
  }

  private composeTransforms(): void {
    // The body writes the transforms, the loop swings them, and the passages come last so that
    // they work on the result with the swing in it.
    this.body.compose(this.renderState);
    if (this.loop) this.applyIdleLoop(this.loop);
    this.passages.compose();
  }

  private applyIdleLoop(loop: IdleLoop): void {
    // Without a spread of its own, a loop may start anywhere within one whole period, so that
    // different characters need not swing in step.
    const { layer, periodMs, phaseSpreadMs = periodMs } = loop;
    const offset = mascotNoise(this.seed ^ 0x2545f491) * phaseSpreadMs;
    const phase = this.life.phaseOf(periodMs, offset);
    swing(this.renderState.transforms[layer], loop, phase, this.profile.amplitude);
  }

  private report(kind: MascotLifecycleKind): void {
    this.tell({ kind, state: this.resolved.shown, intensity: this.intensity });
  }
}
