/*
 * Keeps the choices for a session and loads what they can be made from. loadSources is the full
 * way, with a loading mark and a place for its failure, while countAgain refreshes quietly; both
 * end in takeSources, which fits the choices to what is offered. The setters for source, mode,
 * level and count act only in the setup phase, so a running session keeps the values it began
 * with.
 */
import { chosenLevelProvider } from '../../core/account/chosen-level';
import type { JlptLevel } from '../../core/models/jlpt-level';
import { CountedPractice } from '../../core/practice/counted-practice';
import { practiceStatusOf, withPracticeFailure } from '../../core/practice/practice-status';
import { dismissPracticeStatus } from '../../core/practice/session-steps';
import type { WordPracticeMode } from './data/practice-question';
import type { WordPracticeSource, WordPracticeSources } from './data/practice-replies';
import { wordPracticeRepositoryProvider } from './data/word-practice-repository';
import type { StationRequest } from './station-request';
import { WordPracticeState, type WordPracticeOptions } from './word-practice-state';

/** What the learner chooses before a session, and what there is to choose from. */
export abstract class WordPracticeSetup extends CountedPractice<
  WordPracticeState,
  StationRequest | null
> {
  protected initialState() {
    // Starts from the level the learner has chosen before, until the sources show whether it is
    // offered.
    return new WordPracticeState({ level: this.ref.read(chosenLevelProvider) });
  }

  async loadSources(): Promise<void> {
    const { ref, repository } = this;
    if (this.state.sourcesLoading) return;
    const cleared = dismissPracticeStatus(this.state.session);
    // Removes the last failure before asking, so that an old notice does not stand beside the
    // loading mark.
    this.change({ session: cleared, sourcesLoading: true, unreachable: null });
    const reply = await repository.fetchWordPracticeSources();
    if (!ref.alive) return;
    this.change({ sourcesLoading: false });
    if (reply.is === 'Ok') return this.takeSources(reply.value);
    const { failure } = reply;
    // Nobody waits for a cancelled request, so sources loaded earlier are kept.
    if (failure.is === 'cancelled') return;
    // Built on the state after the wait. A failure with a practice status goes on the session, and
    // one without goes to unreachable.
    const session = withPracticeFailure(this.state.session, failure);
    this.change({
      sources: null,
      ...(practiceStatusOf(failure) ? { session } : { unreachable: failure }),
    });
  }

  /** What was missed or collected in a session can be chosen for the next. */
  protected async countAgain(): Promise<void> {
    const { ref } = this;
    const reply = await this.repository.fetchWordPracticeSources();
    // A failure is passed over: the earlier counts stay, and the set-up goes on working with them.
    if (ref.alive && reply.is === 'Ok') this.takeSources(reply.value);
  }

  setSource(source: WordPracticeSource): void {
    // A ride begins at its station.
    if (this.isInSetup && source !== 'conquest') this.change({ source, poolTooSmall: false });
  }

  setMode(mode: WordPracticeMode): void {
    if (this.isInSetup) this.change({ mode, poolTooSmall: false });
  }

  setLevel(level: JlptLevel): void {
    if (!this.isInSetup) return;
    // Also stored outside this practice, where initialState reads it for the next controller.
    this.ref.control(chosenLevelProvider).chooseLevel(level);
    this.change({ level, poolTooSmall: false });
  }

  setCount(requestedCount: number): void {
    // Both ends are included: 5 and 50 are taken, 4 and 51 change nothing.
    if (this.isInSetup && requestedCount >= 5 && requestedCount <= 50) {
      this.change({ requestedCount });
    }
  }

  /** Also on the way: without repeats, what was to come back does not. */
  setOptions(options: WordPracticeOptions): void {
    const { queue } = this.state;
    this.change({ options, queue: options.smartRepeat ? queue : queue.copy({ repeats: [] }) });
  }

  protected get repository() {
    return this.ref.read(wordPracticeRepositoryProvider);
  }

  private takeSources(sources: WordPracticeSources): void {
    const { level, source } = this.state;
    // If n3 is chosen and n5 and n4 are offered in that order, the level becomes n5; with nothing
    // offered it stays n3. A guest is put back to the level source.
    const offered = sources.levels.map((one) => one.level);
    this.change({
      sources,
      level: offered.includes(level) ? level : (offered[0] ?? level),
      source: sources.guest ? 'level' : source,
    });
  }

  private get isInSetup(): boolean {
    return this.state.session.phase === 'setup';
  }
}
