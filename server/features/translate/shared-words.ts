import type { AnnotatedText } from '../../content/text-tables';
import { isSpoken, spokenWords, type SpokenWord } from '../../japanese/spoken-words';
import { asReadBy } from '../../practice/typed-readings';
import { answerWords, wordsUsed } from './answer-words';
import { endsPhrase, lettersIn, soundIn } from './word-order';

/**
 * The words of an answer beside those of a model, and how many they share. On the way to the nearest wording it
 * may end before the model does, but not in a verdict.
 */
export function sharedWords(reference: AnnotatedText, answer: string, isVerdict = false) {
  const model = asSaidBy(answer, reference);
  const modelWords = spokenWords(model).filter((...word) => !isFiller(...word));
  const wanted = modelWords.filter(isSpoken);
  const paragraphs = answer
    .split(/\n+/)
    .filter((one) => one.trim() !== '')
    .map((one) => answerWords(model, one));
  // Who writes no full stop ends a sentence with its line.
  const end = /[。.]/.test(answer) ? [] : spokenWords('。');
  const words = withoutMine(
    paragraphs.flatMap((line) => [...line, ...end]),
    modelWords,
  );
  const used = wordsUsed(words, modelWords, isVerdict);
  const given = words
    .filter((word, at) => used.has(word) || !isFiller(word, at, words))
    .filter(isSpoken);
  const own = withoutSelf('no', withoutSelf('wa', given, wanted), wanted);
  const counted = withoutSelf('ga', own, wanted);
  // 私を is said, but no 私は.
  const saysSelf = given.some((word, at) => isSelf(word) && given[at + 1]?.text !== 'の');
  const needed = saysSelf ? wanted : withoutSelf('wa', wanted, given);
  const matched = lengthOf(counted.filter((word) => used.has(word)));
  const [said, asked] = [lengthOf(counted), lengthOf(needed)];
  return {
    model,
    paragraphs,
    used,
    counted,
    needed,
    /** How near they are, also on the way from one wording to another. */
    likeness: Math.min((2 * matched) / Math.max(said + asked, 1), 1),
    /** How much of it is right. What was left out weighs as much as what is wrong. */
    share: matched / Math.max(said, asked, 1),
  };
}

/** じゃありません is as good as ではありません. */
const asSaidBy = (answer: string, model: AnnotatedText): AnnotatedText =>
  asReadBy(
    answer,
    /じゃ(あり|な)/.test(answer) ? model.replace(/では(?=あり|な)/g, 'じゃ') : model,
  );

const lengthOf = (words: readonly SpokenWord[]) => words.flatMap(lettersIn).length;

/** ね, よ and あっ add nothing that could be wrong, where a phrase ends. */
const isFiller = ({ text }: SpokenWord, at: number, words: readonly SpokenWord[]): boolean => {
  if (/^(?:とても|すごく|なんか|ちょっと)$/.test(text)) return true;
  const next = words.slice(at + 1).find((word) => !endsPhrase.test(word.text));
  if (next && !next.isPunctuation) return false;
  // 帰るな says not to go.
  const isNot = text === 'な' && /(?<!思)[うくぐすつぬぶむる]$/.test(words[at - 1]?.text ?? '');
  return (endsPhrase.test(text) && !isNot) || /^(?:あ[あっー]*|ねえ|ねぇ|まあ|えっと)$/.test(text);
};

/**
 * "I" is mostly left out in Japanese, so it counts only where both say it. "My" and the "I" of a clause may be
 * added, but not left out.
 */
function withoutSelf(
  particle: 'wa' | 'no' | 'ga',
  words: readonly SpokenWord[],
  others: readonly SpokenWord[],
): readonly SpokenWord[] {
  // 私は may stand there for 姉は, which is somebody else.
  const somebody = others.slice(0, 2).find(({ text }) => /^[母父姉兄妹弟彼]|^みんな$/.test(text));
  if (somebody && !words.some((own) => soundIn(own) === soundIn(somebody))) return words;
  if (others.some((_, at) => isSelfWith(particle, others, at))) return words;
  return words.filter(
    (_, at) => !isSelfWith(particle, words, at) && !isSelfWith(particle, words, at - 1),
  );
}

/** 私の名前 is as good as 名前, also beside 私の傘. In 友達の傘 and この傘 there is no place for 私の. */
function withoutMine(
  words: readonly SpokenWord[],
  others: readonly SpokenWord[],
): readonly SpokenWord[] {
  const described = others
    .filter((_, at) => /[のない]$/.test(others[at - 1]?.text ?? ''))
    .map(soundIn);
  const free = others
    .filter(isThing)
    .map(soundIn)
    .filter((thing) => !described.includes(thing));
  const isMine = (at: number) => {
    // Without kanji, 名前 is cut in two.
    const next = words.slice(at + 2, at + 5).map(soundIn);
    return isSelfWith('no', words, at) && free.some((thing) => next.join('').startsWith(thing));
  };
  return words.filter((_, at) => !isMine(at) && !isMine(at - 1));
}

/** Neither サリ nor これ can be mine. */
const isThing = ({ token }: SpokenWord) =>
  token.partOfSpeech === '名詞' && /^(?:一般|サ変接続)$/.test(token.partOfSpeechSubcategory1);

function isSelfWith(particle: string, words: readonly SpokenWord[], at: number): boolean {
  const [first, next] = words.slice(at, at + 2);
  return !!first && !!next && isSelf(first) && soundIn(next) === particle;
}

const isSelf = (word: SpokenWord) => /^(?:watashi|boku|ore|atashi|uchi)$/.test(soundIn(word));
