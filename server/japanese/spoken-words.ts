import { containsKanji, katakanaToHiragana } from '../../src/core/text/kana';
import { romajiOf } from '../../src/core/text/romaji-of';
import { piecesOf, withoutReadings, type AnnotatedText, type Piece } from '../content/text-tables';
import { tokensOf, type Token } from './tokenizer';

/** A word as it stands in a text, with all that belongs to it: 起きます and not 起き. */
export interface SpokenWord {
  readonly text: string;
  /** In kana, as it is written. */
  readonly kana: string;
  /** In kana, as it is heard: わ for the particle は. */
  readonly sound: string;
  readonly isPunctuation: boolean;
  /** Its first part, which tells the kind of word. */
  readonly token: Token;
}

export const isSpoken = ({ isPunctuation }: SpokenWord): boolean => !isPunctuation;

/** What learners see of a word. Quotation marks have no place between words in romaji. */
export const wordContent = ({ text, kana, sound, isPunctuation }: SpokenWord) => ({
  text,
  reading: containsKanji(text) ? kana : null,
  romaji: isPunctuation ? (romajiMarks[text] ?? null) : romajiOf(sound),
});

const romajiMarks: { readonly [mark: string]: string } = {
  '。': '.',
  '、': ',',
  '！': '!',
  '？': '?',
  '…': '…',
};

/** The words of a text. Readings in brackets are right; where there are none, the tokenizer's may err. */
export function spokenWords(text: AnnotatedText): readonly SpokenWord[] {
  const [readings, plain] = [readingsByPlace(piecesOf(text)), withoutReadings(text)];
  const words: SpokenWord[] = [];
  let [at, before]: [number, Token | null] = [0, null];
  for (const token of tokensOf(plain)) {
    at = plain.indexOf(token.surface, at); // the tokenizer leaves out blanks
    const word = wordOf(token, readings, at);
    const last = words.at(-1);
    const isCut = readings.get(at) === '' || last?.kana.endsWith('っ');
    if (last && before && (isCut || continues(token, before))) {
      words[words.length - 1] = joined(last, word);
    } else words.push(word);
    before = token;
    at += token.surface.length;
  }
  return words;
}

/** Of characters with a reading in brackets. The first of them has it, the others have nothing. */
export function readingsByPlace(pieces: readonly Piece[]): ReadonlyMap<number, string> {
  const readings = new Map<number, string>();
  let at = 0;
  for (const piece of pieces) {
    const { length } = piece.text;
    if (piece.reading !== undefined) {
      for (let index = 0; index < length; index++) {
        readings.set(at + index, index === 0 ? piece.reading : '');
      }
    }
    at += length;
  }
  return readings;
}

function wordOf(token: Token, readings: ReadonlyMap<number, string>, at: number): SpokenWord {
  const { surface: text, partOfSpeech } = token;
  const places = Array.from(text, (_, index) => at + index);
  const isKnown = places.some((place) => readings.has(place)) || !containsKanji(text);
  const kana = isKnown
    ? places.map((place, index) => readings.get(place) ?? text[index]).join('')
    : katakanaToHiragana(token.reading || text);
  const isPunctuation = partOfSpeech === '記号' || !/[\p{L}\p{N}]/u.test(text);
  return { text, kana, sound: soundOf(token, kana), isPunctuation, token };
}

const particles: { readonly [written: string]: string } = { は: 'わ', へ: 'え', を: 'お' };

function soundOf({ surface, partOfSpeech }: Token, kana: string): string {
  if (partOfSpeech === '助詞') return particles[surface] ?? kana;
  return kana.replace(/^(こんにち|こんばん|で|それで)は$/, '$1わ');
}

const joined = (a: SpokenWord, b: SpokenWord): SpokenWord => ({
  ...a,
  text: a.text + b.text,
  kana: a.kana + b.kana,
  sound: a.sound + b.sound,
  isPunctuation: false,
});

const inflected = ['動詞', '形容詞', '助動詞'];

/** Endings belong to their word. です is one of its own. */
function continues(token: Token, before: Token): boolean {
  const { surface, baseForm, partOfSpeech, partOfSpeechSubcategory1: kind } = token;
  if (before.partOfSpeech === '接頭詞') return true;
  if (!inflected.includes(before.partOfSpeech)) return false;
  // After a verb, だ is its past: 飲んだ.
  if (partOfSpeech === '助動詞') {
    return !['です', 'だ'].includes(baseForm) || before.partOfSpeech === '動詞';
  }
  if (partOfSpeech === '動詞') return kind === '接尾';
  return kind === '接続助詞' && ['て', 'で', 'ば'].includes(surface);
}
