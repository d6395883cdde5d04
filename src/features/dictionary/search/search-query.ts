import { enumeration } from '../../../core/records/enumeration';
import { list, optional, text, type OneOf } from '../../../core/records/kinds';
import { record } from '../../../core/records/record';
import { isKanaOnly } from '../../../core/text/kana';
import { romajiToKana } from '../../../core/text/romaji';

/** Whether the text typed into the dictionary search can be searched. */
const QueryKind = enumeration('QueryKind', ['empty', 'tooShort', 'ready', 'tooLong']);
type QueryKind = OneOf<typeof QueryKind>;

const kanji = /[㐀-䶿一-鿿]/;
const japanese = /[㐀-䶿一-鿿\u3040-\u30ff\u31f0-\u31ff]/;
const mostLetters = 100;
const mostChips = 4;

/** What the learner looks for, as far as it can be told from the text they have typed. */
export class SearchQuery extends record('SearchQuery', {
  text: text,
  kind: QueryKind,
  /** The same in kana, where it may be romaji. */
  kanaHint: optional(text),
  kanjiChips: list(text),
}) {
  get isEmpty(): boolean {
    return this.kind === 'empty';
  }

  override toString(): string {
    return `SearchQuery("${this.text}", ${this.kind})`;
  }
}

export function parseSearchQuery(input: string): SearchQuery {
  const text = input.trim();
  const isLatin = !japanese.test(text);
  const kind = kindOf(text, isLatin);
  return new SearchQuery({
    text,
    kind,
    kanaHint: kind === 'tooLong' ? null : kanaHintFor(text, isLatin),
    kanjiChips: kanjiChipsOf(text),
  });
}

function kindOf(text: string, isLatin: boolean): QueryKind {
  if (text === '') return 'empty';
  if (text.length > mostLetters) return 'tooLong';
  return isLatin && text.replace(/\s+/g, '').length < 2 ? 'tooShort' : 'ready';
}

function kanaHintFor(text: string, isLatin: boolean): string | null {
  if (!isLatin || text.includes(' ')) return null;
  const kana = romajiToKana(text, { complete: true });
  return kana !== text && isKanaOnly(kana) ? kana : null;
}

const kanjiChipsOf = (text: string): readonly string[] =>
  [...new Set(text)].filter((character) => kanji.test(character)).slice(0, mostChips);
