import { family } from '../../../core/account/provider';
import { sessionStartedEvent } from '../../../core/data/telemetry/product-events';
import { telemetryEmitterProvider } from '../../../core/data/telemetry/providers';
import { TypedText } from '../../../core/models/typed-text';
import { delayed, type Delayed } from '../../../core/platform/delayed';
import { PracticeController } from '../../../core/practice/practice-controller';
import {
  beginPracticeSubmit,
  completePracticeSession,
  dismissPracticeStatus,
  loadingPracticeSession,
  runningPracticeSession,
} from '../../../core/practice/session-steps';
import { typedTexts } from '../../../core/practice/typed-texts';
import { controller } from '../../../core/state/notifier';
import { translateSourceLangControllerProvider } from '../data/source-lang';
import { translateRepositoryProvider } from '../data/translation-repository';
import { hasCheckInFlight, passageOf, TranslationEditorState } from './editor-state';

/** One text and the learner's attempts at it. Its key is the id in the address. */
export class TranslationEditorController extends PracticeController<
  TranslationEditorState,
  string
> {
  private isTracked = false;
  private saving!: Delayed;
  /** Does once more what has failed, with what is written by then. */
  private again = (_written: string): Promise<void> => this.loadTranslationPassage(true);

  protected initialState(): TranslationEditorState {
    const { ref, key } = this;
    const lang = ref.watch(translateSourceLangControllerProvider);
    this.saving = delayed(ref, 700);
    queueMicrotask(() => void this.loadTranslationPassage());
    const draft = ref.read(typedTexts('translation')).read(draftKeyOf(key, lang));
    return new TranslationEditorState({ lang, draft });
  }

  protected override backOnline(): void {
    if (passageOf(this.state)) super.backOnline();
    else if (this.state.session.failure) void this.loadTranslationPassage(true);
  }

  async loadTranslationPassage(isForced = false): Promise<void> {
    const { ref, repository, key } = this;
    if (!ref.alive) return;
    const { lang } = this.state;
    this.again = () => this.loadTranslationPassage(true);
    this.change({ session: loadingPracticeSession(this.state.session) });
    const answer = await repository.fetchTranslatePassage(key, lang, isForced);
    if (!this.isCurrent(ref, lang)) return;
    if (answer.is === 'Err') return this.fail(answer.failure);
    const now = repository.serverNow();
    this.change({ session: runningPracticeSession(this.state.session, [answer.value], now) });
    if (this.isTracked) return;
    this.isTracked = true;
    ref.read(telemetryEmitterProvider).trackEvent(sessionStartedEvent('translate'));
  }

  /** Kept on the device as soon as the learner rests. */
  draftChanged(written: string): void {
    const { key, drafts } = this;
    const { lang } = this.state;
    this.saving.schedule(() => drafts.write(draftKeyOf(key, lang), written));
  }

  async submitTranslation(written: string): Promise<void> {
    const { ref, repository, drafts, key, state } = this;
    const text = written.trim();
    if (!passageOf(state) || hasCheckInFlight(state) || text === '') return;
    const { lang } = state;
    this.saving.flush();
    const about = draftKeyOf(key, lang);
    const id = drafts.seal(about, written);
    const session = beginPracticeSubmit(state.session.copy({ heldKey: null }), id);
    if (session.submitKey === null) return;
    this.again = (now) => this.submitTranslation(now);
    this.change({ session, revealNeedsAttempt: false });
    const answer = await repository.checkTranslation(key, lang, text, id);
    if (!this.isCurrent(ref, lang)) return;
    if (answer.is === 'Err') return this.fail(answer.failure);
    const { lastScore, lastText } = drafts.read(about);
    const draft = new TypedText({ text, lastScore: answer.value.score, lastText: text });
    drafts.save(about, draft);
    this.change({
      session: completePracticeSession(this.state.session, repository.serverNow()),
      draft,
      check: answer.value,
      previousScore: lastScore,
      previousText: lastText,
    });
  }

  /** The same text once more. What was written before can still be compared. */
  startNewAttempt(): void {
    const passage = passageOf(this.state);
    if (!passage) return;
    const now = this.repository.serverNow();
    const session = runningPracticeSession(this.state.session, [passage], now);
    this.change({ session, check: null });
  }

  discardDraft(): void {
    this.saving.cancel();
    this.drafts.write(draftKeyOf(this.key, this.state.lang), '');
    this.change({ draft: this.state.draft.copy({ text: '' }) });
  }

  async revealReferenceTranslation(): Promise<void> {
    const { ref, repository, key, state } = this;
    if (state.isRevealing || state.reveal) return;
    const { lang } = state;
    this.again = () => this.revealReferenceTranslation();
    const session = dismissPracticeStatus(state.session);
    this.change({ session, isRevealing: true, revealNeedsAttempt: false });
    const answer = await repository.revealReference(key, lang);
    if (!this.isCurrent(ref, lang)) return;
    this.change({ isRevealing: false });
    if (answer.is === 'Ok') this.change({ reveal: answer.value });
    else if (answer.failure.is === 'conflict') this.change({ revealNeedsAttempt: true });
    else this.fail(answer.failure);
  }

  /** What the server has ended begins anew. */
  retry(written: string): void {
    if (this.state.session.phase === 'halted') return void this.loadTranslationPassage(true);
    this.dismiss();
    void this.again(written);
  }

  override dismiss(): void {
    super.dismiss();
    this.change({ revealNeedsAttempt: false });
  }

  /** What was asked for in another language is not the answer any more. */
  private isCurrent(ref: typeof this.ref, lang: TranslationEditorState['lang']): boolean {
    return ref.alive && this.state.lang === lang;
  }

  private get drafts() {
    return this.ref.read(typedTexts('translation'));
  }

  private get repository() {
    return this.ref.read(translateRepositoryProvider);
  }
}

/** The same text in another language has a draft of its own. */
export const draftKeyOf = (passageId: string, lang: string) => `${passageId}:${lang}`;

export const translationEditorControllerProvider = family(
  'translationEditorControllerProvider',
  controller(() => new TranslationEditorController()),
  { auto: true },
);
