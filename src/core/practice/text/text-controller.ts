import type { handedOnTexts } from '../../account/guest-texts';
import { sentWorkProvider } from '../../data/sync/sent-work';
import { sessionStartedEvent } from '../../data/telemetry/product-events';
import { telemetryEmitterProvider } from '../../data/telemetry/providers';
import type { ApiFailure } from '../../network/failure';
import { delayed, type Delayed } from '../../platform/delayed';
import { PracticeController } from '../practice-controller';
import { practiceStatusOf } from '../practice-status';
import {
  beginPracticeSubmit,
  completePracticeSession,
  loadingPracticeSession,
  runningPracticeSession,
} from '../session-steps';
import { typedTexts, type TypedTexts } from '../typed-texts';
import type { TextVerdict } from './text-records';
import type { TextRepository } from './text-repository';
import { hasCheckInFlight, passageOf, type TextState } from './text-state';

/** How long the learner rests before what they have typed is kept (ms). */
const typingPause = 700;

/**
 * One text and what a learner makes of it. What is typed is kept on the device, leaves under one id until a
 * reply has come, and is judged by the server. The key is the id of the text.
 */
export abstract class TextController<
  State extends TextState<Text, Verdict>,
  Text,
  Verdict extends Pick<TextVerdict, 'xpEarned'>,
> extends PracticeController<State, string> {
  private isTracked = false;
  private saving!: Delayed;
  /** Does once more what has failed, with what is typed by then. */
  protected again = (_typed: string): Promise<void> => this.loadText(true);

  constructor(private readonly practice: keyof typeof handedOnTexts) {
    super();
  }

  protected abstract get repository(): TextRepository<Text, Verdict>;
  /** Notes on the device that what was typed is judged. */
  protected abstract keepVerdict(typed: string, verdict: Verdict): void;
  /** Brings what goes with the text and is not there yet. */
  protected async loadRest(): Promise<void> {}
  /** Under which name this device keeps what is typed. */
  protected get about(): string {
    return this.key;
  }

  override build(): State {
    this.saving = delayed(this.ref, typingPause);
    queueMicrotask(() => void this.loadText(false));
    return super.build();
  }

  private async loadText(isForced: boolean): Promise<void> {
    const { ref, repository, key } = this;
    if (!ref.alive) return;
    this.again = () => this.loadText(true);
    this.show({ session: loadingPracticeSession(this.state.session) });
    const answer = await repository.fetchPassage(key, isForced);
    if (!ref.alive) return;
    if (answer.is === 'Err') return this.fallBackToCachedPassage(answer.failure);
    this.startPassageSession(answer.value.value, null);
    await this.loadRest();
  }

  /** For a text from this device: what goes with it may be had by now. The learner reads on. */
  async freshen(): Promise<void> {
    const { ref, repository, key } = this;
    const answer = await repository.fetchPassage(key, true);
    if (!ref.alive) return;
    this.show({ stale: answer.is === 'Err' ? answer.failure : null });
    if (answer.is === 'Ok') await this.loadRest();
  }

  /** Kept on the device as soon as the learner rests. */
  draftChanged(typed: string): void {
    const { about, drafts } = this;
    this.saving.schedule(() => drafts.write(about, typed));
  }

  async submit(typed: string): Promise<void> {
    const { ref, repository, key, state, about, drafts } = this;
    if (!passageOf(state) || hasCheckInFlight(state) || typed.trim() === '') return;
    this.saving.cancel();
    const id = drafts.seal(about, typed);
    const session = beginPracticeSubmit(state.session.copy({ heldKey: null }), id);
    if (session.submitKey === null) return;
    this.again = (now) => this.submit(now);
    this.show({ session });
    const sentWork = ref.read(sentWorkProvider);
    const answer = await repository.checkAttempt(key, typed, id);
    if (answer.is === 'Ok' && answer.value.xpEarned > 0) sentWork.noteXp();
    if (!ref.alive) return;
    if (answer.is === 'Err') return this.fail(answer.failure);
    this.keepVerdict(typed, answer.value);
    const done = completePracticeSession(this.state.session, repository.serverNow());
    this.show({ session: done, check: answer.value });
    await this.loadRest();
  }

  /** The same text once more. */
  startOver(): void {
    const passage = passageOf(this.state);
    if (passage) this.show({ session: this.sessionOf(passage), check: null });
  }

  /** What the server has ended begins anew. */
  retry(typed: string): void {
    if (this.state.session.phase === 'halted') return void this.loadText(true);
    this.dismiss();
    void this.again(typed);
  }

  protected override backOnline(): void {
    if (passageOf(this.state)) super.backOnline();
    else if (this.state.session.failure) void this.loadText(true);
    if (this.state.stale) void this.freshen();
  }

  protected get drafts(): TypedTexts {
    return this.ref.read(typedTexts(this.practice));
  }

  /** Where the server cannot be reached; what it refuses is not to be read from a copy either. */
  private async fallBackToCachedPassage(failure: ApiFailure): Promise<void> {
    const { ref, repository, key } = this;
    const copy = practiceStatusOf(failure) ? null : await repository.readCachedPassage(key);
    if (!ref.alive) return;
    if (!copy) return this.fail(failure);
    this.startPassageSession(copy, failure);
    await this.loadRest();
  }

  private startPassageSession(passage: Text, stale: ApiFailure | null): void {
    this.show({ session: this.sessionOf(passage), stale });
    if (this.isTracked) return;
    this.isTracked = true;
    this.ref.read(telemetryEmitterProvider).trackEvent(sessionStartedEvent(this.practice));
  }

  private sessionOf(passage: Text): State['session'] {
    return runningPracticeSession(this.state.session, [passage], this.repository.serverNow());
  }
}

/** Whatever the practice is. */
export type AnyTextController = TextController<
  TextState<unknown, TextVerdict>,
  unknown,
  TextVerdict
>;
