import { provider } from '../../../core/account/provider';
import { ApiFailure } from '../../../core/network/failure';
import { flag, initial, int, optional, text } from '../../../core/records/kinds';
import { record } from '../../../core/records/record';
import { controller, RecordController } from '../../../core/state/notifier';
import { collectedHere, collectWord, showCollectRefusal } from '../../collection/collect-word';
import { analyzeText, firstTokenWithWord, TextAnalysis, type LookupToken } from './text-analysis';

class TextLookupState extends record('TextLookupState', {
  collectingWordId: optional(int),
  text: initial(text, ''),
  /** The text came from another application. */
  fromShare: initial(flag, false),
  analysis: optional(TextAnalysis),
  failure: optional(ApiFailure),
  isAnalysing: initial(flag, false),
  /** The token whose entry is shown. */
  selectedIndex: optional(int),
}) {}

/** One text at a time, word by word. */
class TextLookupController extends RecordController<TextLookupState> {
  build(): TextLookupState {
    return new TextLookupState();
  }

  async lookUpText(wanted: string, fromShare = false): Promise<void> {
    const { ref } = this;
    const trimmed = wanted.trim();
    if (trimmed === '') return this.resetTextLookup();
    const asked = new TextLookupState({ text: trimmed, fromShare, isAnalysing: true });
    this.state = asked;
    const answer = await analyzeText(ref, trimmed.toWellFormed());
    // Another text, or none, has taken its place meanwhile.
    if (this.state !== asked) return;
    if (answer.is === 'Err') {
      this.state = asked.copy({ isAnalysing: false, failure: answer.failure });
      return;
    }
    const analysis = answer.value;
    const selectedIndex = firstTokenWithWord(analysis);
    this.state = asked.copy({ isAnalysing: false, analysis, selectedIndex });
  }

  selectLookupToken(index: number): void {
    if (this.state.analysis?.tokens[index]) this.change({ selectedIndex: index });
  }

  async collectLookupWord(wordId: number): Promise<void> {
    const { ref } = this;
    const { collectingWordId, text: lookedUp, analysis } = this.state;
    if (collectingWordId !== null || ref.read(collectedHere).has(wordId)) return;
    this.change({ collectingWordId: wordId });
    const level = analysis?.words.find(({ id }) => id === wordId)?.jlptLevel;
    const answer = await collectWord(ref, wordId, { level });
    if (!ref.alive) return;
    if (answer.is === 'Err') showCollectRefusal(ref, answer.failure);
    if (this.state.text === lookedUp) this.change({ collectingWordId: null });
  }

  retryTextLookup(): void {
    const { text: wanted, fromShare } = this.state;
    if (wanted !== '') void this.lookUpText(wanted, fromShare);
  }

  resetTextLookup(): void {
    this.state = new TextLookupState();
  }
}

export const lookupController = provider(
  'lookupController',
  controller(() => new TextLookupController()),
);

export const selectedLookupToken = provider<LookupToken | null>('selectedLookupToken', (ref) => {
  const { analysis, selectedIndex } = ref.watch(lookupController);
  return analysis?.tokens[selectedIndex ?? -1] ?? null;
});
