import { provider } from '../../../core/account/provider';
import { sessionProvider } from '../../../core/account/session';
import { ApiFailure, Ok, type Result } from '../../../core/network/failure';
import { clockProvider } from '../../../core/platform/clock';
import { controller, RecordController } from '../../../core/state/notifier';
import { StrokeDataMissing, strokeSourceProvider } from '../../../core/strokes/stroke-source';
import {
  DrawSessionStart,
  untoldItem,
  type DrawAttempt,
  type DrawAttemptSaved,
  type DrawSessionItem,
} from '../data/draw-records';
import {
  drawRepositoryProvider,
  type DrawCatalogScript,
  type DrawIntent,
} from '../data/draw-repository';
import {
  currentDrawItem,
  DrawAttemptKept,
  DrawAttemptLocal,
  DrawAttemptUnsaved,
  DrawSessionState,
  isLastDrawItem,
  tallied,
  withGains,
  type DrawAttemptOutcome,
} from './draw-session-state';

const mostMistakes = 3;

/** Characters that are written one after the other. */
export class DrawSessionController extends RecordController<DrawSessionState> {
  build() {
    return new DrawSessionState({});
  }

  drawNow = () => this.repository.serverNow();

  async startSession(characters: readonly string[], intent: DrawIntent): Promise<void> {
    const { ref } = this;
    if (characters.length === 0 || !['setup', 'halted', 'summary'].includes(this.state.phase))
      return;
    this.state = new DrawSessionState({ phase: 'loading' });
    const localOnly = await this.isWithoutAccount();
    if (!ref.alive) return; // somebody else is here, with a session of their own
    const reply = await this.begin(characters, intent, localOnly);
    if (!ref.alive) return;
    if (reply.is === 'Err') return this.change({ phase: 'halted', failure: reply.failure });
    const { sessionId, items } = reply.value;
    if (items.length === 0) return this.change({ phase: 'halted' });
    this.change({ phase: 'running', sessionId, items, localOnly });
    void this.loadSessionCatalog(items);
    await this.loadCurrentStrokes();
    // The connection may be gone when their turn comes.
    for (const { character } of items) void ref.read(strokeSourceProvider).load(character);
  }

  /** Gives what became of it. One that nobody has kept may be sent again under the same id. */
  async submitAttempt(attempt: DrawAttempt, clientMutationId: string): Promise<DrawAttemptOutcome> {
    const { ref, repository } = this;
    const passed = attempt.mistakes <= mostMistakes;
    if (this.state.localOnly) return this.tallyOutcome(attempt, new DrawAttemptLocal({ passed }));
    const { sessionId } = this.state;
    const { soon, answer } = await repository.sendDrawAttempt(attempt, clientMutationId, sessionId);
    const reply = await soon;
    const outcome =
      reply?.is === 'Ok'
        ? reply.value
        : reply
          ? new DrawAttemptUnsaved({})
          : new DrawAttemptKept({ passed, verdict: this.lateVerdict(attempt, answer) });
    if (!ref.alive) return outcome;
    if (outcome.is === 'DrawAttemptSaved') this.applySavedResult(attempt, outcome);
    return this.tallyOutcome(attempt, outcome);
  }

  async advanceItem(): Promise<void> {
    if (isLastDrawItem(this.state)) return this.change({ phase: 'summary' });
    this.change({ index: this.state.index + 1, attemptRecorded: false });
    await this.loadCurrentStrokes();
  }

  skipItem(): Promise<void> {
    const { tally } = this.state;
    this.change({ tally: tally.copy({ skipped: tally.skipped + 1 }) });
    return this.advanceItem();
  }

  async loadCurrentStrokes(): Promise<void> {
    const { ref } = this;
    const item = currentDrawItem(this.state);
    if (!item) return;
    this.change({ strokes: null, strokesFailure: null });
    const strokes = await ref.read(strokeSourceProvider).load(item.character);
    if (!ref.alive || currentDrawItem(this.state)?.character !== item.character) return;
    if (!strokes) this.change({ strokesFailure: ApiFailure.network({ kind: 'unreachable' }) });
    else if (strokes instanceof StrokeDataMissing) this.change({ strokesFailure: strokes });
    else this.change({ strokes });
  }

  /**
   * An attempt counts without a session, too: offline a learner writes what this device can show. What is
   * open to a guest only the server says.
   */
  private async begin(
    characters: readonly string[],
    intent: DrawIntent,
    isGuest: boolean,
  ): Promise<Result<DrawSessionStart>> {
    const { ref, repository } = this;
    const reply = await repository.createDrawSession(characters, intent);
    if (reply.is === 'Ok' || reply.failure.is !== 'network' || isGuest || !ref.alive) return reply;
    const source = ref.read(strokeSourceProvider);
    const strokes = await Promise.all(characters.map((character) => source.load(character)));
    const here = characters.filter((_, index) => {
      const known = strokes[index];
      return known && !(known instanceof StrokeDataMissing);
    });
    return here.length > 0 ? Ok(new DrawSessionStart({ items: here.map(untoldItem) })) : reply;
  }

  /** For readings and meanings; writing does not wait for them. */
  private async loadSessionCatalog(items: readonly DrawSessionItem[]): Promise<void> {
    const { ref, repository } = this;
    const scripts = new Set(items.flatMap(({ script }) => scriptsOf[script]));
    for (const script of scripts) {
      const reply = await repository.fetchDrawCatalog(script);
      if (!ref.alive) return;
      if (reply.is === 'Err') continue;
      const entries = reply.value.value.map((entry) => [entry.char, entry] as const);
      this.change({ catalog: new Map([...this.state.catalog, ...entries]) });
    }
  }

  /** The learner may have gone on meanwhile: it counts where it belongs. */
  private tallyOutcome(attempt: DrawAttempt, outcome: DrawAttemptOutcome): DrawAttemptOutcome {
    const { state } = this;
    const isCurrent = currentDrawItem(state)?.character === attempt.character;
    this.change({
      tally: tallied(state.tally, outcome),
      ...(isCurrent && { attemptRecorded: outcome.is !== 'DrawAttemptUnsaved' }),
    });
    return outcome;
  }

  private async lateVerdict(
    attempt: DrawAttempt,
    answer: Promise<Result<DrawAttemptSaved>>,
  ): Promise<DrawAttemptSaved | null> {
    const { ref } = this;
    const reply = await answer;
    if (reply.is === 'Err') return null;
    if (!ref.alive) return reply.value;
    this.applySavedResult(attempt, reply.value);
    this.change({ tally: withGains(this.state.tally, reply.value) });
    return reply.value;
  }

  private applySavedResult({ character }: DrawAttempt, verdict: DrawAttemptSaved): void {
    const { passCount, level, masteryAchieved } = verdict;
    const masteredAt = masteryAchieved ? { masteredAt: this.ref.read(clockProvider).now() } : {};
    this.change({
      items: this.state.items.map((item) =>
        item.character === character
          ? item.copy({ passCount, level, effectiveLevel: level, ...masteredAt })
          : item,
      ),
    });
  }

  /** After a start it can take a moment until it is known who is here. */
  private async isWithoutAccount(): Promise<boolean> {
    const { ref } = this;
    if (ref.read(sessionProvider).is === 'resolving') {
      await ref.control(sessionProvider).refreshSession();
    }
    const { is } = ref.read(sessionProvider);
    return is === 'guest' || is === 'blocked';
  }

  private get repository() {
    return this.ref.read(drawRepositoryProvider);
  }
}

const scriptsOf: Readonly<Record<DrawSessionItem['script'], readonly DrawCatalogScript[]>> = {
  kana: ['hiragana', 'katakana'],
  kanji: ['kanji'],
};

export const drawSessionControllerProvider = provider(
  'drawSessionControllerProvider',
  controller(() => new DrawSessionController()),
  { auto: true },
);
