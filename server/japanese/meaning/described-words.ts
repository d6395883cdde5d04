import { numberAtStart, valueOf } from '../numbers';
import type { TextWord } from '../text-words';
import { isName, isNaAdjective, isPlain, isSign, isVerb, namesOf } from './word-kinds';

type Names = readonly string[];

/**
 * What a word describes stands behind it: 大変な仕事, もう一つ, よく眠る. Its names may end in a kind of words, `adjectives`
 * or `amounts`. Then come the verb of よく川で泳ぐ, and how the sentence ends, with ない for all that is not so.
 */
export function wordsDescribed(words: readonly TextWord[], at: number): readonly Names[] {
  const next = words[at + 1];
  const place = /^[なにのと]$/.test(next?.text ?? '') ? at + 2 : at + 1;
  const [described, behind] = [words[place], words[place + 1]];
  const rest = restOfSentence(words, at + 1);
  const endings = endingsOf(predicateIn(rest)).filter(
    (one) => one !== 'ない' || !isDutyOrRequest(rest),
  );
  const isNamed = described && (isName(described) || isVerb(described));
  const kinds = isNamed ? kindsOf(described, behind, isAdvice(rest) ? [] : endings) : [];
  return [
    isNamed ? [...namesOf(described), ...kinds] : [],
    isAdverb(words[at], next) || next?.text === 'て' ? predicateNames(rest) : [],
    [...appealIn(rest), ...endings],
  ];
}

/** In 行かなくちゃ, 行かないとだめ, 行かなくてもいい and 待ってくれない？ nothing is denied. */
const isDutyOrRequest = (rest: readonly TextWord[]): boolean =>
  /な(くちゃ|くて[はも]|いと(いけ|だめ|。|！|$))|(くれ|もらえ|いただけ)(ない|ません)(か|です|？)/.test(
    rest.map(textOf).join(''),
  );

/** もう三十分待ったほうがいい tells nothing that was. */
const isAdvice = (rest: readonly TextWord[]): boolean =>
  /[ただ](ほう|方)が/.test(rest.map(textOf).join(''));

/** する and なる tell something only with what ties them to their noun: にする. */
function predicateNames(rest: readonly TextWord[]): Names {
  const [verb] = predicateIn(rest);
  if (!verb) return [];
  const tie = rest[rest.indexOf(verb) - 1]?.text ?? '';
  return isPlain(verb) ? [tie + verb.baseForm] : namesOf(verb);
}

/** Who asks 薄くない？ finds that it is, and who ends in 見て！ or 見てね asks for something. */
function appealIn(rest: readonly TextWord[]): Names {
  const text = rest.map(textOf).join('');
  if (/くない(ですか|？)/.test(text)) return ['くない？'];
  return /[てで][ねよ]*[。！」]?$/.test(text) ? ['て！'] : [];
}

/** In 私は暗い道を歩く nobody is gloomy, nor in 私は暗く塗る, but in 私は暗くなる. */
export function hasTopic(words: readonly TextWord[], at: number): boolean {
  const [word, next] = [words[at], words[at + 1]];
  const noun = next?.text === 'な' ? words[at + 2] : word?.text.endsWith('い') ? next : undefined;
  const verb = next?.text === 'に' ? words[at + 2] : next;
  const isDescribed =
    noun && (isName(noun) ? !/^(ほう|方|の|とき|時)$/.test(noun.text) : noun.text === 'もの');
  return !isDescribed && (!isAdverb(word, next) || (verb ? isPlain(verb) : false));
}

/** The least telling: its own form, as すごく, the sign that ends the sentence, and what ties it to others. */
export function wordsAround(words: readonly TextWord[], at: number): readonly Names[] {
  const [text = '', next] = [words[at]?.text, words[at + 1]];
  const end = words.slice(at + 1).find(({ partOfSpeech }) => !partOfSpeech.startsWith('助'));
  const sign = !end ? '。' : isSign(end) ? end.text : '';
  const isTens = valueOf(numberAtStart(text)) >= 10;
  const [tie = '', behind = ''] = isSign(next) ? [] : words.slice(at + 1, at + 3).map(textOf);
  // In いい。社長は the next sentence tells nothing of いい. In 荷物はまだ届かない the 荷物 is what comes.
  const verb = words.slice(at + 2).find((word) => word.partOfSpeech !== '副詞' && !isDay(word));
  const plainly = tie ? [verb?.baseForm, verb?.word?.writing].map((name = '') => tie + name) : [];
  // In すごくて nothing is done すごく, nor anything well in よくない.
  const own = /^(て|な[いくか].*)$/.test(next?.text ?? '') ? [] : [text];
  return [[...own, ...(isTens ? ['tens'] : [])], [sign], [tie + behind, ...plainly, tie]];
}

const isDay = ({ text }: TextWord): boolean => /^([今昨]日|明日|あした|きのう|きょう)$/.test(text);

const textOf = ({ text }: TextWord): string => text;

function kindsOf(word: TextWord, next: TextWord | undefined, endings: Names): Names {
  const [isMuch, isDenied] = [next?.text === 'も', endings.includes('ない')];
  if (numberAtStart(word.baseForm) !== '') {
    if (isPast(word.baseForm, isMuch, endings)) return ['past'];
    return isMuch || isDenied ? [] : ['amounts'];
  }
  const isAdjective = word.partOfSpeech === '形容詞' || isNaAdjective(word);
  return isAdjective && !isDenied ? ['adjectives'] : [];
}

/** Who says もう三日寝ていない, もう三日も来ない or もう三日待った does not mean more, but もう一分も待てない tells no time. */
const isPast = (time: string, isMuch: boolean, [ending = '']: Names): boolean =>
  /[日分間月年]$/.test(time) &&
  (/^[てで]い?[るたなま]/.test(ending) ||
    (!time.startsWith('一') && (isMuch || /^(まし)?た(?!ら)/.test(ending))));

/** よく, 早く and きれいに, but neither 早い, 早くて, 暇そう nor 三日に. */
function isAdverb(word: TextWord | undefined, next: TextWord | undefined): boolean {
  if (!next || isSign(next) || next.text === 'そう') return false;
  if (next.text === 'に') return numberAtStart(word?.text ?? '') === '';
  return !(word?.text.endsWith('い') || next.partOfSpeech.startsWith('助'));
}

/** Up to a noun that says something: もう高校生だから、 tells nothing of 行けない. */
function restOfSentence(words: readonly TextWord[], start: number): readonly TextWord[] {
  const end = words.findIndex(
    (word, at) => at >= start && (isSign(word) || isSaidOfNoun(words, at)),
  );
  return words.slice(start, end < 0 ? undefined : end + 1);
}

/** 高校生だから and 高校生で、, but neither 高校生じゃない nor 静かな部屋. */
function isSaidOfNoun(words: readonly TextWord[], at: number): boolean {
  const [before, word, next] = [words[at - 1], words[at], words[at + 1]];
  if (!before || !isName(before) || word?.partOfSpeech !== '助動詞') return false;
  if (word.text === 'で') return next?.text === '、';
  return word.text === 'な'
    ? /^の[でに]$/.test(next?.text ?? '')
    : /^(だ|です)$/.test(word.baseForm);
}

/**
 * The first verb or adjective, with its endings. In もう甘い物は買わない nothing is sweet by now, and in 全然眠くならない
 * nobody is sleepy.
 */
function predicateIn(words: readonly TextWord[]): readonly TextWord[] {
  const isDescribing = ({ text }: TextWord, next: TextWord | undefined) =>
    next !== undefined &&
    ((text.endsWith('い') && isName(next)) || (text.endsWith('く') && isVerb(next)));
  const start = words.findIndex(
    (word, at) =>
      isVerb(word) ||
      (word.partOfSpeech === '形容詞' && !isDescribing(word, words[at + 1])) ||
      isDeniedNoun(words, at),
  );
  const isEnding = ({ partOfSpeech, baseForm }: TextWord) =>
    partOfSpeech === '助動詞' || /^([てではがも]|じゃ|こと|ない)$/.test(baseForm);
  const end = words.findIndex((word, at) => at > start && !isEnding(word));
  return start < 0 ? [] : words.slice(start, end < 0 ? undefined : end);
}

/** もう子供じゃない and 学生ではありません */
function isDeniedNoun(words: readonly TextWord[], at: number): boolean {
  const [word, ...behind] = words.slice(at, at + 4);
  return (
    !!word && isName(word) && /^(じゃ|では)(な[いくか]|あり)/.test(behind.map(textOf).join(''))
  );
}

/** Of 来ませんでした ない and ん; but 行かなければ and 寒いんです deny nothing. です tells nothing. */
function endingsOf(words: readonly TextWord[]): Names {
  const texts = words.map(textOf);
  const isDenied = texts.some(
    (text, at) => /^(な[いくさ]|なかっ|ず)$/.test(text) || texts[at - 1] === 'ませ',
  );
  const telling = texts.slice(1).filter((text) => !/^(です|でし|だ|だっ|の|ん|こと)$/.test(text));
  return [
    telling.join(''),
    ...telling.filter((text) => !/^[てで]$/.test(text)),
    ...(isDenied ? ['ない'] : []),
  ];
}
