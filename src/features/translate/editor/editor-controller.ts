/*
 * Runs the work on one passage: starts from its draft, fetches the reference on request and
 * records each verdict. The shared text controller is the base, and this class supplies the state,
 * the draft key, the repository and what to keep after a check. Drafts belong to a passage and a
 * language together, so reads and saves have to build their key from both.
 */
import { family } from '../../../core/account/provider';
import { TypedText } from '../../../core/models/typed-text';
import { dismissPracticeStatus } from '../../../core/practice/session-steps';
import { TextController } from '../../../core/practice/text/text-controller';
import { controller } from '../../../core/state/notifier';
import { translateSourceLangControllerProvider } from '../data/source-lang';
import type {
  TranslationCheckResult,
  TranslationPassage,
  TranslationSourceLang,
} from '../data/translation';
import { translateRepositoryProvider } from '../data/translation-repository';
import { TranslationEditorState } from './editor-state';

/** One text and the learner's attempts at it. */
export class TranslationEditorController extends TextController<
  TranslationEditorState,
  TranslationPassage,
  TranslationCheckResult
> {
  constructor() {
    super('translate');
  }

  protected initialState(): TranslationEditorState {
    const lang = this.ref.watch(translateSourceLangControllerProvider);
    // The key is put together here from lang, since the about getter takes the language from the
    // state, which is only now being made.
    const draft = this.drafts.read(draftKeyOf(this.key, lang));
    return new TranslationEditorState({ lang, draft });
  }

  /**
   * Empties the text only; copy leaves the last score and last text in the draft, so the next
   * attempt can still be compared.
   */
  discardDraft(): void {
    this.draftChanged('');
    this.change({ draft: this.state.draft.copy({ text: '' }) });
  }

  async revealReferenceTranslation(): Promise<void> {
    const { ref, repository, key, state } = this;
    // A second tap does nothing while a request is under way or once the reference is there.
    if (state.isRevealing || state.reveal) return;
    this.again = () => this.revealReferenceTranslation();
    const session = dismissPracticeStatus(state.session);
    this.change({ session, isRevealing: true, revealNeedsAttempt: false });
    const answer = await repository.revealReference(key);
    // The learner may have left during the wait, and a controller that is no longer alive must not
    // change its state.
    if (!ref.alive) return;
    this.change({ isRevealing: false });
    // A conflict is not passed on as a failure; it turns on the note that asks for an attempt
    // first.
    if (answer.is === 'Ok') this.change({ reveal: answer.value });
    else if (answer.failure.is === 'conflict') this.change({ revealNeedsAttempt: true });
    else this.fail(answer.failure);
  }

  override dismiss(): void {
    super.dismiss();
    this.change({ revealNeedsAttempt: false });
  }

  protected keepVerdict(written: string, { score }: TranslationCheckResult): void {
    const { about, drafts } = this;
    const text = written.trim();
    // Read before the save below replaces them. With 0.6 kept and 0.75 just scored, the state gets
    // 0.6 as previousScore, which makes a gain of 15 points, and the draft keeps 0.75 for the next
    // comparison.
    const { lastScore, lastText } = drafts.read(about);
    const draft = new TypedText({ text, lastScore: score, lastText: text });
    drafts.save(about, draft);
    this.change({
      draft,
      previousScore: lastScore,
      previousText: lastText,
      revealNeedsAttempt: false,
    });
  }

  protected override get about(): string {
    return draftKeyOf(this.key, this.state.lang);
  }

  /**
   * Looked up at each use and not held in a field, since the provider makes a repository for the
   * language chosen.
   */
  protected get repository() {
    return this.ref.read(translateRepositoryProvider);
  }
}

/** The same text in another language has a draft of its own. */
export const draftKeyOf = (passageId: string, lang: TranslationSourceLang) =>
  `${passageId}:${lang}`;

export const translationEditorControllerProvider = family(
  'translationEditorControllerProvider',
  controller(() => new TranslationEditorController()),
  { auto: true },
);
