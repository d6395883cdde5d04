import { containsKanji, isKanaOnly, katakanaToHiragana } from '../../src/core/text/kana';
import { readingOfCount } from './counts';
import { isOurs, type DictionaryWord } from './dictionary';
import { joinedTokens, type JoinedToken } from './joined-tokens';
import { placedTokens, type PlacedToken } from './placed-tokens';
import { readingsByPlace } from './spoken-words';
import { withoutReadings, type AnnotatedText } from './text-tables';
import { readingsIn, wordOfToken, wordsByName } from './token-words';
import type { Token } from './tokenizer';

/** A word as it stands in a text, with its entry in the dictionary. */
export interface TextWord {
  readonly text: string;
  /** In hiragana. */
  readonly reading: string;
  readonly baseForm: string;
  readonly partOfSpeech: string;
  readonly word: DictionaryWord | null;
}

/**
 * The words of a text, to be looked up. Readings in brackets are right. The others are the tokenizer's, unless we
 * know better: it errs on numbers, and on some words that we teach.
 */
export async function textWords(text: AnnotatedText): Promise<readonly TextWord[]> {
  const [plain, known, names] = [withoutReadings(text), readingsByPlace(text), await wordsByName()];
  const words = joinedTokens(placedTokens(plain), {
    isOurs: (name) =>
      names.get(name)?.some((word) => isOurs(word) && word.writing === name) ?? false,
    isWithin: (place) => known.get(place) === '',
  });
  return Promise.all(words.map((word) => textWord(word, readingAbove(word, known))));
}

async function textWord(token: JoinedToken, known: string | null): Promise<TextWord> {
  const { surface: text, baseForm, partOfSpeech, partOfSpeechSubcategory1: kind, counter } = token;
  const read = { ...token, reading: known ?? (counter ? countIn(token, counter) : token.reading) };
  const word = await (counter ? wordOfCount(read, counter) : wordOfToken(read));
  const reading = known || counter ? read.reading : likelyReading(token, word);
  // What only leans on another word is grammar, if it has no entry.
  const leans = !word && ['非自立', '接尾', '数接続'].includes(kind);
  return {
    text,
    reading: katakanaToHiragana(reading),
    baseForm,
    partOfSpeech: leans ? '助動詞' : partOfSpeech,
    word,
  };
}

function countIn({ surface, isDate }: PlacedToken, counter: Token): string {
  const kana = isKanaOnly(counter.surface) ? counter.surface : katakanaToHiragana(counter.reading);
  const number = surface.slice(0, -counter.surface.length);
  const reading = readingOfCount(number, counter.surface, kana);
  return reading === 'ついたち' && !isDate ? 'いちにち' : reading;
}

/** 二人 has an entry, 七人 has that of ～人. */
async function wordOfCount({ reading }: Token, counter: Token): Promise<DictionaryWord | null> {
  const alike = (await wordsByName()).get(katakanaToHiragana(reading)) ?? [];
  const whole = alike.find(({ writing, taught }) => taught && writing.endsWith(counter.surface));
  const baseForm = counter.baseForm.replace('時半', '時');
  return whole ?? wordOfToken({ ...counter, baseForm, partOfSpeechSubcategory1: '接尾' });
}

/** As we teach it, unless the tokenizer knows another right one: いえ and うち for 家. */
function likelyReading(token: Token, word: DictionaryWord | null): string {
  const { baseForm, reading, partOfSpeechSubcategory1: kind } = token;
  if (!word || !isOurs(word) || word.writing !== baseForm || kind === '接尾') return reading;
  const right = readingsIn(word, token);
  return right.includes(katakanaToHiragana(reading)) ? reading : (right[0] ?? reading);
}

/** What the text itself says; null where it leaves a kanji without reading. */
function readingAbove(
  { surface, place }: PlacedToken,
  known: ReadonlyMap<number, string>,
): string | null {
  const letters = Array.from({ length: surface.length }, (_, index) => {
    const letter = surface.charAt(index);
    return known.get(place + index) ?? (containsKanji(letter) ? null : letter);
  });
  return letters.includes(null) ? null : letters.join('');
}
