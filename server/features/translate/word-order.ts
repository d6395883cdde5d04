import type { SpokenWord } from '../../japanese/spoken-words';
import { inOneRomaji, lettersOf } from '../../practice/alignment';

export const lettersIn = ({ sound }: SpokenWord) => lettersOf(inOneRomaji(sound));
export const soundIn = (word: SpokenWord) => lettersIn(word).join('');

/** What friends say behind any phrase. */
export const endsPhrase = /^[ねよなさわぞ]$/;

export const endsSentence = ({ isPunctuation, text }: SpokenWord) =>
  isPunctuation && /[。.！!？?]/.test(text);

/** What it says, without particles. */
type Sentence = readonly string[];

/** A word by its sound, with those around it in its sentence. */
interface PlacedWord {
  readonly word: SpokenWord;
  readonly sound: string;
  readonly before: string;
  readonly after: readonly string[];
  /** Its sentence ends with a noun: だ was left out. */
  readonly isShort: boolean;
  /** What is done to it, or by it: 飲む for お茶を. It comes later, also where a sentence has several verbs. */
  readonly verb: string;
  readonly sentence: Sentence;
  /** Whether the words beside it belong to its phrase. */
  readonly joins: { readonly before: boolean; readonly after: boolean };
}

/**
 * The words that the reference has too, each as often as there. Phrases may change places, but the words in
 * them may not. What ends a sentence comes after all the rest of it, and a verb after its object.
 */
export function wordsInPlace(
  given: readonly SpokenWord[],
  wanted: readonly SpokenWord[],
  wrong: ReadonlySet<SpokenWord>,
): ReadonlySet<SpokenWord> {
  const [mine, theirs] = [inSentences(given), inSentences(wanted)];
  const left = new Set(theirs);
  const isSameSentence = sameSentences(mine, theirs);
  const said = new Set(mine.map(({ sound }) => sound));
  // Any sentence has its edges, and may have a 私.
  const known = new Set(['', 'watashi', ...wanted.map(soundIn)]);
  // What only one of them has there stands for another word, or was left out: that is no matter of order.
  const isLike = (own = '', other = '') => own === other || !said.has(other) || !known.has(own);
  const isInPlace = (own: PlacedWord, other: PlacedWord) => {
    const { sound, before, after, joins, verb } = other;
    const rest = own.isShort && after.at(-1) === 'da' ? after.slice(0, -1) : after;
    // In 傘じゃないです it is not です that decides.
    const not = rest.slice(-2).includes('nai') ? 'nai' : '';
    const later = [rest.at(-1) ?? '', not, verb].filter((one) =>
      mine.some((word) => word.sound === one && isSameSentence(word, other)),
    );
    return (
      own.sound === sound &&
      // The います of 鍵はかばんの中にいます is not that of 子供がいます.
      (!isPredicate(own.word) || isSameSentence(own, other)) &&
      (!isHelping(other) || endsInTe(own.before)) &&
      (!joins.before || isLike(own.before, before)) &&
      // The だ of んだ is not that of another sentence.
      !(sound === 'da' && own.before !== before && said.has(before)) &&
      (!joins.after || isLike(own.after[0], rest[0])) &&
      later.every((one) => own.after.includes(one))
    );
  };
  const used = new Set<SpokenWord>();
  const match = (isSame: typeof isInPlace) => {
    for (const own of mine.filter(({ word }) => !used.has(word) && !wrong.has(word))) {
      const place = Array.from(left).find((other) => isSame(own, other));
      if (place) {
        left.delete(place);
        used.add(own.word);
      }
    }
  };
  match(
    (own, other) =>
      own.word.token.partOfSpeech !== '名詞' &&
      own.before === other.before &&
      isInPlace(own, other),
  );
  match(isInPlace);
  return used;
}

const endsInTe = (sound: string): boolean => /[td]e$/.test(sound);

/** The います of 入っています does not say where something is. */
const isHelping = ({ word, before }: PlacedWord): boolean =>
  word.token.partOfSpeechSubcategory1 === '非自立' && endsInTe(before);

const isPredicate = ({ token }: SpokenWord): boolean =>
  ['動詞', '形容詞', '助動詞'].includes(token.partOfSpeech) &&
  !/^(?:です|だ)$/.test(token.baseForm);

/** Whether two words stand in sentences that say the same. */
function sameSentences(mine: readonly PlacedWord[], theirs: readonly PlacedWord[]) {
  const same = new Map(sentencesOf(mine).map((own) => [own, saidIn(own, sentencesOf(theirs))]));
  return (own: PlacedWord, other: PlacedWord): boolean =>
    same.get(own.sentence)?.includes(other.sentence) === true;
}

const sentencesOf = (words: readonly PlacedWord[]): readonly Sentence[] =>
  Array.from(new Set(words.map(({ sentence }) => sentence)));

/** Those that say what a sentence says. Who writes no full stops says several in one, and then most of each is there. */
function saidIn(own: Sentence, all: readonly Sentence[]): readonly Sentence[] {
  const shared = (other: Sentence) => other.filter((one) => own.includes(one)).join('').length;
  const most = Math.max(...all.map(shared));
  return all.filter((other) => shared(other) === most || shared(other) * 2 > other.join('').length);
}

function inSentences(words: readonly SpokenWord[]): readonly PlacedWord[] {
  const sentences: SpokenWord[][] = [[]];
  for (const word of words) {
    if (endsSentence(word)) sentences.push([]);
    else if (!word.isPunctuation) sentences.at(-1)?.push(word);
  }
  return sentences.flatMap((sentence) => {
    const sounds = sentence.map(soundIn);
    const last = sentence.findLast(({ text }) => !endsPhrase.test(text));
    const isShort = last?.token.partOfSpeech === '名詞';
    const said = sentence.filter(({ token }) => token.partOfSpeech !== '助詞').map(soundIn);
    return sentence.map((word, at) => ({
      word,
      sound: sounds[at] ?? '',
      before: sounds[at - 1] ?? '',
      after: sounds.slice(at + 1),
      isShort,
      verb: sounds[verbOf(sentence, at)] ?? '',
      sentence: said,
      joins: {
        before: isPhrase(sentence[at - 1], word),
        after: isPhrase(word, sentence[at + 1]),
      },
    }));
  });
}

/** The place of the verb that a word belongs to by を or が. */
function verbOf(sentence: readonly SpokenWord[], at: number): number {
  const isObject = sentence
    .slice(at, at + 2)
    .some(
      ({ text, token }) => /^[をが]$/.test(text) && token.partOfSpeechSubcategory1 === '格助詞',
    );
  return isObject
    ? sentence.findIndex(
        ({ token }, place) => place > at && ['動詞', '形容詞'].includes(token.partOfSpeech),
      )
    : -1;
}

/** A particle or です belongs to the word before it, and what describes a thing to the next. */
const isPhrase = (first?: SpokenWord, next?: SpokenWord): boolean =>
  !!first &&
  !!next &&
  (['助詞', '助動詞'].includes(next.token.partOfSpeech) ||
    ['連体詞', '形容詞', '動詞'].includes(first.token.partOfSpeech) ||
    ['の', 'な'].includes(first.text));
