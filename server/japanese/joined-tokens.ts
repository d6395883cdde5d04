import { containsKanji, isKanaOnly } from '../../src/core/text/kana';
import { isGrammar } from './dictionary-entries';
import { numberAtStart } from './numbers';
import type { PlacedToken } from './placed-tokens';
import type { Token } from './tokenizer';
import { verbBehind } from './verb-forms';

/** One word for who looks it up, though the tokenizer may have cut it. */
export interface JoinedToken extends PlacedToken {
  readonly count: Count | null;
}

export interface Count {
  readonly number: string;
  /** What it counts, if anything: 人 in 三百人. */
  readonly counter: Token | null;
}

interface Names {
  /** On our own lists. */
  readonly isOurs: (name: string) => boolean;
  /** How a word that we teach sounds. */
  readonly isHeard: (kana: string) => boolean;
  /** In the dictionary. */
  readonly isKnown: (name: string) => boolean;
  /** Whether one reading stands over what lies before and behind a place. */
  readonly isWithin: (place: number) => boolean;
}

/** The longest that we have as a word goes first: 一人, 何でも, 昼ご飯. A number takes what it counts. */
export function joinedTokens(tokens: readonly PlacedToken[], names: Names): readonly JoinedToken[] {
  const words: JoinedToken[] = [];
  let at = 0;
  for (let first = tokens[at]; first; first = tokens[at]) {
    const next = unbroken(tokens.slice(at, at + mostParts));
    const found = wordAt(next, tokens[at - 1], names);
    let { length } = found;
    while (names.isWithin(tokens[at + length]?.place ?? -1)) length++;
    const word = joined(first, tokens.slice(at, at + length), names);
    at += length;
    words.push({ ...withVerb(word, tokens.slice(at, at + 2), names), count: found.count });
  }
  return words;
}

/** お出かけする is no humble form: who says it goes out as others do. */
const doneByAll = /^お(出かけ|出掛け|泊ま?り|着替え|片付け|祝い|祈り)$/;

/** Who お帰りになる, お帰りください or お帰りです goes home, though お帰り is a greeting. */
function withVerb(
  word: PlacedToken,
  [next, behind]: readonly Token[],
  { isKnown }: Names,
): PlacedToken {
  const [, stem] = /^お(?!越し|賭け)(\p{Script=Han}+[ぁ-ん]{1,2})$/u.exec(word.surface) ?? [];
  if (next?.baseForm === 'する' && doneByAll.test(word.surface)) return word;
  const isDone =
    (next?.baseForm === 'です' && /^お(決まり|帰り|疲れ|使い)$/.test(word.surface)) ||
    /^(する|いたす|くださる|下さる|ください|いただく|いただける)$/.test(next?.baseForm ?? '') ||
    (next?.surface === 'に' && behind?.baseForm === 'なる');
  const verb = stem && isDone ? verbBehind(stem) : stem;
  return verb && verb !== stem && isKnown(verb) ? { ...word, baseForm: verb } : word;
}

const mostParts = 12;

/** Up to a blank or the end of a line. */
function unbroken(tokens: readonly PlacedToken[]): readonly PlacedToken[] {
  const end = tokens.findIndex(({ place }, at) => {
    const before = tokens[at - 1];
    return !!before && place > before.place + before.surface.length;
  });
  return end < 0 ? tokens : tokens.slice(0, end);
}

interface Found {
  /** How many tokens belong to the word. */
  readonly length: number;
  readonly count: Count | null;
}

function wordAt(tokens: readonly PlacedToken[], before: Token | undefined, names: Names): Found {
  const [first, next] = tokens;
  if (!first) return { length: 0, count: null };
  const found = countAt(tokens, names) ?? { length: ownLength(tokens, before, names), count: null };
  if (found.length > 1 || !next || !/^[おご御]$/.test(first.surface)) return found;
  const { length, count } = wordAt(tokens.slice(1), before, names);
  return { length: length + 1, count };
}

function countAt(tokens: readonly Token[], { isOurs }: Names): Found | null {
  // 万一 is an adverb.
  const written = tokens[0]?.partOfSpeech === '副詞' ? '' : numberAtStart(textOf(tokens));
  let length = 0;
  while (length < tokens.length && textOf(tokens.slice(0, length + 1)).length <= written.length)
    length++;
  const number = textOf(tokens.slice(0, length));
  const next = number === '' ? undefined : tokens[length];
  const isCounter = ({ surface, partOfSpeechSubcategory1: kind }: Token) =>
    kind === '接尾' || isOurs(`～${surface}`) || /^(月|部屋|[ァ-ヶー]+)$/.test(surface);
  if (next && isCounter(next)) return { length: length + 1, count: { number, counter: next } };
  // 二, 何 and 七五三 are words by themselves.
  const isWord = /^(\D|)$/.test(number.normalize('NFKC')) || isOurs(number);
  return isWord ? null : { length, count: { number, counter: null } };
}

function ownLength(
  tokens: readonly PlacedToken[],
  before: Token | undefined,
  names: Names,
): number {
  const [first, next] = tokens;
  // お茶でも
  if (first?.partOfSpeechSubcategory1 === '格助詞' && next?.surface === 'も')
    return first.surface === 'で' ? 2 : 1;
  if (!first || isGrammar(first) || isEnding(first)) return 1;
  const leans = !!before && isGrammar(before) && before.partOfSpeech !== '記号';
  // In お水をいただきます nobody begins to eat, nor is 三日たった only three days.
  const isVerb =
    first.partOfSpeech === '動詞' && (leans || (first.isSure && isKanaOnly(first.surface)));
  for (let length = 6; length > 1; length--) {
    const parts = tokens.slice(0, length);
    // いつ in 誕生日はいつですか is none: it has an old つ there. 持ってくる is a word of its own.
    const [last] = parts.slice(-1);
    const isHelped = last?.partOfSpeech === '助動詞' && !/^(つ|来る|くる)$/.test(last.baseForm);
    if (isVerb && isHelped) continue;
    // 悪いけど is an apology, and none in 口が悪いけど.
    if (leans && first.partOfSpeech === '形容詞' && last?.partOfSpeech === '助詞') continue;
    if (isChance(textOf(parts), before, tokens[length])) continue;
    if (names.isOurs(textOf(parts)) || names.isOurs(nameOf(parts))) return parts.length;
    // The tokenizer cuts がっこう in two. 彼氏いない is no 以内, nor いいんじゃない 委員.
    const isForm = /^動詞ない$|^形容詞ん$/.test(first.partOfSpeech + last?.surface);
    if (!isForm && names.isHeard(textOf(parts))) return parts.length;
    // What leans on the word before it begins none: 横浜市｜中区, and not 市中.
    const isWord = first.partOfSpeechSubcategory1 !== '接尾' && parts.every(isKanjiNoun);
    if (isWord && names.isKnown(textOf(parts))) return parts.length;
  }
  return 1;
}

/** It leans on the word before it: 元気そう｜ですね, さくらちゃん｜と, 持って｜っ｜て. */
const isEnding = ({ surface, partOfSpeechSubcategory1: kind }: Token): boolean =>
  (kind === '接尾' && /^(そう|ちゃん)$/.test(surface)) || surface === 'っ';

/** They only stand side by side, behind what is named here: すぐ｜そこ｜で, 仕事のあと｜で, 彼は誰｜か. */
const chances: readonly (readonly [text: RegExp, before: RegExp, behind?: RegExp])[] = [
  // 高いところ｜が苦手
  [/^(ところが|ので)$/, /^/],
  // 切るの｜に使う and 赤いの｜にします, but 待っていたのに来ない
  [/^のに$/, /^(?!([ただな]|いる|ある|(つい)?てる|.*い)$)/],
  [/^のに$/, /^/, /^(は|しよ?|する|な[っりる]|[気決違].*)$/],
  [/^(すると|ところで|なのか|なるほど)$/, /[^、]/],
  [/^そこで$/, /./],
  [/^あとで$/, /^[ただの]$/],
  // 駅はどこ｜か教えて, but 週末は何か予定がある
  [/^(どこ|[誰何]|だれ|いつ|なに)か$/, /^は$/, /^(分か|わか|知|教え|[、。]|$)/],
  // それ｜ではありません and それ｜じゃない, but それで、来ました
  [/^それ(では?|じゃ)$/, /^/, /^(は|あり|な[いく]|なかっ)$/],
  // 宿題｜やった, but やった！
  [/^やった$/, /[^、]/],
  // 天気が｜よかった, but 間に合って、よかった and よかったら、どうぞ
  [/^よかったら?$/, /^[がはも]$/],
  // その靴を｜どうした｜の, 宿題を｜やって｜くる
  [/^(どうしたの|やって[くきこ])/, /^を$/],
];

function isChance(text: string, before: Token | undefined, next: Token | undefined): boolean {
  const isFirst = !before || (before.partOfSpeech === '記号' && before.surface !== '、');
  const [last, rest] = [isFirst ? '' : before.surface, next?.surface ?? ''];
  return chances.some(
    ([words, place, behind = /^/]) => words.test(text) && place.test(last) && behind.test(rest),
  );
}

const isKanjiNoun = ({ surface, partOfSpeech }: Token): boolean =>
  /^\p{Script=Han}+$/u.test(surface) && ['名詞', '接頭詞', 'UNK'].includes(partOfSpeech);

const textOf = (tokens: readonly Token[]) => tokens.map(({ surface }) => surface).join('');

/** As a dictionary lists it: only the last part is inflected. いただきました is no いただきます, and よかったら no よかった. */
function nameOf(tokens: readonly Token[]): string {
  const [last] = tokens.slice(-1);
  const isSaid = last?.baseForm === 'ます' || last?.surface === 'たら';
  return textOf(tokens.slice(0, -1)) + ((isSaid ? last?.surface : last?.baseForm) ?? '');
}

function joined(
  first: PlacedToken,
  tokens: readonly PlacedToken[],
  { isOurs, isKnown }: Names,
): PlacedToken {
  const surface = textOf(tokens);
  if (tokens.length === 1) {
    const isNoun = first.isNoun && containsKanji(surface) && isOurs(surface);
    return isNoun ? { ...first, baseForm: surface, partOfSpeechSubcategory1: '*' } : first;
  }
  const [second, last] = [tokens[1], tokens.at(-1)];
  // のに is a particle, though its の is none.
  const isLastMain = last?.partOfSpeech === '動詞' || surface === 'のに';
  const { partOfSpeech } =
    (isLastMain && last) || (first.partOfSpeech === '接頭詞' && second) || first;
  return {
    ...first,
    surface,
    baseForm: isKnown(surface) ? surface : nameOf(tokens),
    reading: tokens.map(({ reading }) => reading).join(''),
    isSure: false,
    partOfSpeech,
    partOfSpeechSubcategory1: '*',
  };
}
