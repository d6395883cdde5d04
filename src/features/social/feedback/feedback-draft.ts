import { accountIdOf } from '../../../core/account/account';
import { family } from '../../../core/account/provider';
import { sessionProvider } from '../../../core/account/session';
import { newUuid } from '../../../core/data/uuid';
import { FeedbackCategory } from '../../../core/models/social';
import { prefsProvider } from '../../../core/platform/prefs';
import { lenientReader, or } from '../../../core/records/json/readers';
import { isTrue, textOrNull } from '../../../core/records/json/values';
import { flag, initial, optional, text } from '../../../core/records/kinds';
import { record } from '../../../core/records/record';
import { controller, Notifier } from '../../../core/state/notifier';

/** What the learner is writing, until it has arrived. */
export class FeedbackDraft extends record('FeedbackDraft', {
  category: optional(FeedbackCategory),
  text: initial(text, ''),
  anonymous: initial(flag, false),
  /** The id under which exactly this has left. The server takes it only once. */
  sentAs: optional(text),
}) {}

const readDraft = lenientReader(FeedbackDraft, {
  category: (value) => FeedbackCategory.fromWire(value),
  text: or(textOrNull, ''),
  anonymous: isTrue,
  sentAs: textOrNull,
});

/** Stays on the device when the page is left or the application ends. */
class FeedbackDraftController extends Notifier<FeedbackDraft, string> {
  private place = '';

  build(): FeedbackDraft {
    const ownerId = this.ref.watch(sessionProvider, accountIdOf) ?? '';
    this.place = `velunkora_feedback_draft ${ownerId} ${this.key}`;
    return readDraft(this.prefs.readJson(this.place));
  }

  write(changes: Partial<Pick<FeedbackDraft, 'category' | 'text' | 'anonymous'>>): void {
    this.keep(this.state.copy({ ...changes, sentAs: null }));
  }

  /** What is to be sent now. */
  seal(): FeedbackDraft & { readonly sentAs: string } {
    const sentAs = this.state.sentAs ?? newUuid();
    this.keep(this.state.copy({ sentAs }));
    return this.state as FeedbackDraft & { readonly sentAs: string };
  }

  /** It has arrived. What the learner has written meanwhile stays. */
  clear({ sentAs }: FeedbackDraft): void {
    if (this.state.sentAs === sentAs) this.keep(new FeedbackDraft());
  }

  private keep(draft: FeedbackDraft): void {
    this.state = draft;
    const { category, text: written, anonymous, sentAs } = draft;
    if (written === '') return this.prefs.remove(this.place);
    const wire = category && FeedbackCategory.wire[category];
    this.prefs.writeJson(this.place, { category: wire, text: written, anonymous, sentAs });
  }

  private get prefs() {
    return this.ref.read(prefsProvider);
  }
}

/** By the id of the thread that is answered; empty for a new one. */
export const feedbackDraft = family(
  'feedbackDraft',
  controller(() => new FeedbackDraftController()),
);
