import type { TextWord } from '../text-words';
import { wordsAnswered } from './answered-words';
import { companionsIn, farthest, rightBefore, startOfClause, type Companion } from './clauses';
import { hasTopic, wordsAround, wordsDescribed } from './described-words';
import { nounGroups } from './noun-groups';
import { endOfVerb, isName, isPlain, isSign, isVerb, namesOf } from './word-kinds';

/** The likeliest first: those in the clause of the word, the noun after かけた in かけた鍵, what was named before. */
export function companionsOf(words: readonly TextWord[], at: number): readonly Companion[] {
  const [own, word] = [[rightBefore(words, at), ...companionsBefore(words, at)], words[at]];
  if (word && isPlain(word)) return own.filter(isNearestOfItsKind);
  if (!word || isOneVerb(words, at)) return own;
  const topics = own.some(isWhatItIsAbout) ? [] : topicsBefore(words, at);
  return isVerb(word)
    ? [...own, ...companionsAfter(words, at), ...topics]
    : withDescribed(words, at, [...own, ...topics]);
}

/** In 雨のために中止になる and 病気のために静かになる it is not the rain that does good. */
const isNearestOfItsKind = (one: Companion, at: number, all: readonly Companion[]): boolean =>
  !/^[にく]$/.test(one.particle) ||
  all.findIndex(({ particle }) => /^[にく]$/.test(particle)) === at;

/** Nobody has taken the holidays in 夏休みは混むから、切符は取っておいた, but in 電話が鳴っても母は出ない the phone still counts. */
const isWhatItIsAbout = ({ names, particle }: Companion): boolean =>
  /[がを]/.test(particle) || (particle === 'は' && !names.some(isPerson));

const isPerson = (name: string): boolean => nounGroups().get('people')?.includes(name) ?? false;

/** Adjectives, adverbs and places go with what they describe, and only then with the topic. */
function withDescribed(
  words: readonly TextWord[],
  at: number,
  before: readonly Companion[],
): readonly Companion[] {
  const behind = (names: readonly string[]): Companion => ({ names, particle: 'な' });
  const isTopic = ({ particle }: Companion) => particle === 'は';
  // In 彼はこの本が面白い nobody is funny.
  const isComplete = before.some(({ particle }) => particle === 'が');
  // Nor does 今日 tell what いい is in 今日いいことがあった, or テスト in テストでいい点を取る.
  const [{ text } = { text: '' }, next] = words.slice(at);
  const isBeside = text.endsWith('い') && !!next && (isName(next) || next.text === 'こと');
  return [
    ...wordsAnswered(words, at),
    ...before.filter((one) => !isTopic(one) && !(isBeside && /^(で|でも)?$/.test(one.particle))),
    ...wordsDescribed(words, at).map(behind),
    ...(hasTopic(words, at) && !isComplete ? before.filter(isTopic) : []),
    ...wordsAround(words, at).map(behind),
  ];
}

/** The nearest first: of 電話をすぐ母にかける 母 に, すぐ and 電話 を. */
function companionsBefore(words: readonly TextWord[], at: number): readonly Companion[] {
  const [word, before, leaning] = [words[at], words[at - 1], words[at - 2]];
  const particle = before?.partOfSpeech === '助詞' ? before.text : '';
  const stem = particle === 'に' ? leaning : before;
  // お待ちする and お待ちになる, 食べ切る, but no 上り下りする
  const isEnding = before && isVerb(before) && word?.baseForm !== 'する';
  const isExtent = word?.partOfSpeech === '助詞' && before?.partOfSpeech === '形容詞'; // 痛いほど
  if (isEnding || isExtent || (stem && isPoliteStem(stem)))
    return [{ names: ['～'], particle: '' }];
  // どうしたらいい, 明日ならいい, and 分からない所
  if (before?.partOfSpeech === '助動詞') {
    const described = word && isName(word) && leaning && isVerb(leaning) ? namesOf(leaning) : [];
    return [{ names: [before.text, ...described], particle: '' }];
  }
  const found = companionsIn(words, startOfClause(words, at), at);
  const [nearest, ...others] = found;
  // In 行くと聞く, 行かなくていい and 行くのを忘れる a whole sentence stands there.
  const isReason = particle === 'て' && leaning?.partOfSpeech === '形容詞'; // 高くて届かない
  if (particle && leaning && (isReason || !isName(leaning))) {
    const isAny =
      /^([とかもば]|って|という|なんて|ちゃ|じゃ)$/.test(particle) ||
      (/^[てで]$/.test(particle) && /^(いい|ほしい|欲しい)$/.test(word?.baseForm ?? ''));
    const any = isAny && !isReason ? ['～'] : [];
    // 買おうかなと思う, but in 来るだろうと思う nobody intends to
    const place = words.slice(0, at - 1).findLastIndex(({ text }) => !/^[かな]$/.test(text));
    const said = words[place];
    const isGuess = /^(だろ|でしょ)$/.test(words[place - 1]?.text ?? '');
    const own = !said || said.partOfSpeech === '助詞' || isGuess ? [] : [said.text];
    return [{ names: [...own, ...any], particle }, ...found];
  }
  if (nearest && isOneVerb(words, at)) return [nearest];
  // 店の前, but in 私の出した手紙 somebody has sent it.
  const open = word && isVerb(word) ? /^[にくとかで]$/ : /^([にくとかでの]|でも)$/;
  if (!nearest || !open.test(nearest.particle)) return found;
  return [{ ...nearest, names: [...nearest.names, '～'] }, ...others];
}

/** Where the verb has no noun of its own: 電話が鳴っても出ない, 味を見て薄かったら. */
function topicsBefore(words: readonly TextWord[], at: number): readonly Companion[] {
  const end = startOfClause(words, at);
  const isDescribing = describesNext(words, end, at);
  let start = end;
  while (start > Math.max(0, at - farthest) && !isSign(words[start - 1])) start--;
  const isTold = words[at]?.partOfSpeech === '名詞'; // だめ, きれい
  const particles = isDescribing ? /は/ : isTold ? /[がは]/ : /[がをは]/;
  return companionsIn(words, start, end)
    .filter(
      ({ names, particle }) => particles.test(particle || phoned(names)) && !names.some(isTime),
    )
    .map(({ names }) => ({ names, particle: 'は' }));
}

/** 母に電話したけど、出なかった is the same as 電話をした. */
const phoned = (names: readonly string[]): string => (names.includes('電話') ? 'を' : '');

/**
 * What is named before `start` tells in お金を重視する人もいる only who it is, in 風邪を治すのにかかる what for, and in
 * 時計が止まったせいで遅れる why.
 */
function describesNext(words: readonly TextWord[], start: number, at: number): boolean {
  const [last, [first]] = [words[start - 1], words.slice(start, at)];
  if (!last || !first) return false;
  if ([words[start - 2], last].some((word) => word?.text === 'せい')) return true;
  return /^(動詞|形容詞|助動詞)$/.test(last.partOfSpeech) && (first.text === 'の' || isName(first));
}

/** It says when something is done in 夏休みは混むから取っておく, and not what. */
const isTime = (name: string): boolean =>
  /(休み|連休|週末|曜日)$|^([今昨先来毎][日週月年朝晩夜]|[春夏秋冬朝昼夜晩])$/.test(name);

/** The くる of ついてくる, the いた of 思っていた, the noun of かけた鍵, and `お～` for おかけ. */
function companionsAfter(words: readonly TextWord[], at: number): readonly Companion[] {
  const isEnding = (place: number) => words[place]?.partOfSpeech === '助動詞';
  const isLinked = (place: number) =>
    /^[てで]$/.test(words[place]?.text ?? '') && isEnding(place + 1);
  const [link, helping, ending] = words.slice(at + 1, at + 4);
  const helper = /^[てで]$/.test(link?.text ?? '')
    ? [`て${helping?.text}${ending?.text ?? ''}`, `て${helping?.baseForm}`]
    : [];
  let next = at + 1;
  while (isEnding(next) || isLinked(next)) next++;
  const noun = words[next];
  // 出た日 is when somebody left, and no sun has come out. Nor do people agree in 会った気がする, and 眠くなったら夜
  // describes no night.
  const isNamed =
    noun && isName(noun) && !/^[日月年時方気]$/.test(noun.text) && words[next - 1]?.text !== 'たら';
  return [
    { names: helper, particle: '' },
    { names: isNamed ? namesOf(noun) : [], particle: 'な' },
    { names: words.slice(at, at + 1).some(isPoliteStem) ? ['お～'] : [], particle: '' },
  ];
}

/** お待ち, おつなぎ and ご利用, but neither お茶 nor お金. */
const isPoliteStem = ({ text, word }: TextWord): boolean =>
  /^(お電話|ご(?!病気|馳走|褒美)\p{Script=Han}{2})$/u.test(text) ||
  (/^お.*[いきぎしちにびみりえけげせてねべめれ]$/.test(text) &&
    (!word || endOfVerb.test(word.writing)));

/** 尊敬する: what stands before it belongs to 尊敬. 毎日する is two words. */
const isOneVerb = (words: readonly TextWord[], at: number): boolean =>
  /^(する|できる|出来る)$/.test(words[at]?.baseForm ?? '') &&
  /^(?![毎今昨先来明全])(\p{Script=Han}{2,}|[ァ-ヺー]{2,})$/u.test(words[at - 1]?.text ?? '');
