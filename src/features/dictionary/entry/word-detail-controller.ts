import { family } from '../../../core/account/provider';
import { Reader, type Reading } from '../../../core/data/reading';
import { runCommand } from '../../../core/design/overlay/command';
import { commands } from '../../../core/state/commands';
import { controller } from '../../../core/state/notifier';
import { collectionNews } from '../../collection/collect-word';
import { collecting, collectShown } from '../collecting';
import { dictionaryRepositoryProvider, wordDocument } from '../data/dictionary-repository';
import type { ExamplePage } from '../data/examples';
import type { WordDetail } from '../data/word-detail';

/** The name of the command, for `useIsBusy`. */
export const turningExamples = (wordId: number): string => `examples:${wordId}`;

/** All that is known of a word. Its examples come page by page. */
class WordDetailController extends Reader<WordDetail, number> {
  /** The page that the learner has turned to. It stays when the word is read again. */
  private turnedTo: ExamplePage | null = null;

  constructor() {
    super((_, wordId) => wordDocument(wordId));
  }

  override build(): Reading<WordDetail> {
    const { ref, key: wordId } = this;
    ref.listen(collectionNews, () => {
      if (!ref.read(commands).has(collecting(wordId))) void this.refresh();
    });
    return super.build();
  }

  /** When it does not come, the page shown stays. */
  async showExamplesPage(page: number): Promise<void> {
    const { ref, key: wordId } = this;
    const answer = await runCommand(ref, turningExamples(wordId), {
      send: () => ref.read(dictionaryRepositoryProvider).fetchWordFull(wordId, page),
    });
    if (answer?.is !== 'Ok' || !ref.alive) return;
    this.turnedTo = answer.value.value.examples;
    this.publish({ known: this.state.known });
  }

  /** Which meanings are open then, only the server knows: so the word is read again. */
  async collect(): Promise<void> {
    const word = this.state.known?.value;
    if (word?.collection.collected) return;
    const taken = () => this.refresh();
    await collectShown(this.ref, this.key, { level: word?.jlptLevel, taken });
  }

  protected override publish(changes: Partial<Reading<WordDetail>>): void {
    const { known } = changes;
    const examples = this.turnedTo;
    if (!known || !examples) return super.publish(changes);
    super.publish({ ...changes, known: known.copy({ value: known.value.copy({ examples }) }) });
  }
}

export const wordDetailControllerProvider = family(
  'wordDetailControllerProvider',
  controller(() => new WordDetailController()),
  { auto: true },
);
