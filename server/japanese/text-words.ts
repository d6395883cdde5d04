import { isKanaOnly, katakanaToHiragana } from '../../src/core/text/kana';
import type { DictionaryWord } from '../content/dictionary';
import { withoutReadings, type AnnotatedText } from '../content/text-tables';
import { isOwnName, readingsIn, wordOfToken, wordsByName } from './dictionary-entries';
import { joinedTokens, type Count, type JoinedToken } from './joined-tokens';
import { placesIn, withKanji } from './kana/with-kanji';
import { isRoughNumber, readingOfCount, readingOfRoughCount } from './numbers';
import { placedTokens, type PlacedToken } from './placed-tokens';
import { readingsByPlace } from './spoken-words';
import type { Token } from './tokenizer';

/** A word as it stands in a text, with its entry in the dictionary. */
export interface TextWord {
  readonly text: string;
  /** In hiragana. */
  readonly reading: string;
  readonly baseForm: string;
  readonly partOfSpeech: string;
  readonly word: DictionaryWord | null;
  readonly endsLine: boolean;
}

/**
 * The words of a text, to be looked up. Readings in brackets are right. The others are the tokenizer's, unless we
 * know better: it errs on numbers, and on some words that we teach.
 */
export async function textWords(text: AnnotatedText): Promise<readonly TextWord[]> {
  const [read, names] = [await withKanji(text), await wordsByName()];
  const [plain, known] = [read.map((piece) => piece.text).join(''), readingsByPlace(read)];
  const [shown, places] = [withoutReadings(text), placesIn(withoutReadings(text), read)];
  const isWritten = (place: number) => shown[places[place] ?? -1] === plain[place];
  const words = joinedTokens(placedTokens(plain, isWritten), {
    isOurs: (name) => names.get(name)?.some((word) => isOwnName(word, name)) ?? false,
    isHeard: (kana) =>
      kana.length > 2 &&
      (names.get(kana)?.some((word) => isHeardAlone(word) && word.kana === kana) ?? false),
    isKnown: (name) => names.has(name),
    isWithin: (place) => known.get(place) === '',
  });
  const found = words.map((word) => textWord(word, readingAbove(word, known)));
  return (await Promise.all(found)).map((word, at) => {
    const { place = 0, surface = '' } = words[at] ?? {};
    const end = place + surface.length;
    const endsLine = plain.slice(end, words[at + 1]?.place).includes('\n');
    return { ...word, text: shown.slice(places[place], places[end]), endsLine };
  });
}

/** The tokenizer cuts わりと in two. */
const isHeardAlone = ({ taught, isOurs, senses }: DictionaryWord): boolean =>
  taught !== null || (isOurs && senses[0]?.classes[0] === 'adverb');

async function textWord(
  token: JoinedToken,
  known: string | null,
): Promise<Omit<TextWord, 'endsLine'>> {
  const { surface: text, baseForm, partOfSpeech, partOfSpeechSubcategory1: kind, count } = token;
  const counted = count && readingOf(token, count);
  const read = known ?? counted;
  const word = await (count?.counter
    ? wordOfCount(read ?? '', count.counter)
    : wordOfToken({ ...token, reading: read ?? token.reading }));
  const reading = read ?? (token.isSure ? token.reading : likelyReading(token, word));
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

/** Before the number stands at most an お. */
function readingOf({ surface, isDate, isRough }: PlacedToken, { number, counter }: Count): string {
  const kana = isKanaOnly(counter?.surface)
    ? counter?.surface
    : katakanaToHiragana(counter?.reading ?? '');
  const readingOf =
    isRough || (!isDate && isRoughNumber(number)) ? readingOfRoughCount : readingOfCount;
  const reading = readingOf(number, counter?.surface, kana);
  const before = surface.slice(0, surface.indexOf(number));
  return before + (reading === 'ついたち' && !isDate ? 'いちにち' : reading);
}

/** お二人 has the entry of 二人, 何人 its own, and 七人 that of ～人. */
async function wordOfCount(reading: string, counter: Token): Promise<DictionaryWord | null> {
  const alike = (await wordsByName()).get(reading.replace(/^お(?=ひとり|ふたり)/, '')) ?? [];
  const whole = alike.find(
    ({ writing, taught, isOurs }) =>
      (taught ?? (isOurs && /^[何一]/.test(writing))) && writing.endsWith(counter.surface),
  );
  const baseForm = counter.baseForm.replace('時半', '時');
  return whole ?? wordOfToken({ ...counter, baseForm, partOfSpeechSubcategory1: '接尾' });
}

/** As the dictionary has it, unless the tokenizer knows another right one: いえ and うち for 家. */
function likelyReading(token: Token, word: DictionaryWord | null): string {
  const { baseForm, reading, partOfSpeechSubcategory1: kind } = token;
  if (word?.writing !== baseForm || kind === '接尾') return reading;
  const [right, read] = [readingsIn(word, token), katakanaToHiragana(reading)];
  // The tokenizer writes あづける for あずける. Of a single kanji it knows more readings than the package.
  const same = right.find((kana) => plainZ(kana) === plainZ(read));
  const isSure = word.isOurs || /\p{Script=Han}{2}/u.test(baseForm);
  return same ?? (isSure ? right[0] : null) ?? reading;
}
const plainZ = (kana: string) => kana.replaceAll('づ', 'ず');

/** What the text itself says; null where it leaves a kanji without reading. */
function readingAbove(
  { surface, place }: PlacedToken,
  known: ReadonlyMap<number, string>,
): string | null {
  const letters = Array.from({ length: surface.length }, (_, index) => {
    const letter = surface.charAt(index);
    return known.get(place + index) ?? (isKanaOnly(letter) ? letter : null);
  });
  return letters.includes(null) ? null : letters.join('');
}
