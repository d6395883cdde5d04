import { wordsAnswered } from './answers';
import { numberAtStart } from './counts';
import { hasTopic, wordsAround, wordsDescribed } from './described-words';
import { endOfVerb, isNaAdjective, isName, isPlain, isSign, isVerb, namesOf } from './named-words';
import type { TextWord } from './text-words';

/** A word that goes with another one, by all its names, and what ties it to that: 電気, を. */
export interface Companion {
  /** The most telling first. The last may be `～`, which is any word right before the verb. */
  readonly names: readonly string[];
  /** が, を, に …, は for a topic, く for 寒く and 静かに, な for what is described. Empty where nothing stands between. */
  readonly particle: string;
}

/** How many words before the verb a companion may stand, also in a text without signs. */
const farthest = 20;

/** The likeliest first: those in the clause of the word, the noun after かけた in かけた鍵, what was named before. */
export function companionsOf(words: readonly TextWord[], at: number): readonly Companion[] {
  const [own, word] = [companionsBefore(words, at), words[at]];
  if (!word || isPlain(word) || isOneVerb(words, at)) return own;
  const isComplete = own.some(({ particle }) => /[がを]/.test(particle));
  const topics = isComplete ? [] : topicsBefore(words, at);
  return isVerb(word)
    ? [...own, ...companionsAfter(words, at), ...topics]
    : withDescribed(words, at, [...own, ...topics]);
}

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
    ...before.filter((one) => !isTopic(one) && !(isBeside && /^で?$/.test(one.particle))),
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
  // どうしたらいい, 明日ならいい
  if (before?.partOfSpeech === '助動詞') return [{ names: [before.text], particle: '' }];
  const found = companionsIn(words, startOfClause(words, at), at);
  const [nearest, ...others] = found;
  // In 行くと聞く, 行かなくていい and 行くのを忘れる a whole sentence stands there.
  if (particle && leaning && !isName(leaning)) {
    const isAny =
      /^([とかもば]|なんて|ちゃ|じゃ)$/.test(particle) ||
      (/^[てで]$/.test(particle) && /^(いい|ほしい|欲しい)$/.test(word?.baseForm ?? ''));
    const any = isAny ? ['～'] : [];
    const own = leaning.partOfSpeech === '助詞' ? [] : [leaning.text];
    return [{ names: [...own, ...any], particle }, ...found];
  }
  if (nearest && isOneVerb(words, at)) return [nearest];
  // 店の前, but in 私の出した手紙 somebody has sent it.
  const open = word && isVerb(word) ? /^[にくとかで]$/ : /^[にくとかでの]$/;
  if (!nearest || !open.test(nearest.particle)) return found;
  return [{ ...nearest, names: [...nearest.names, '～'] }, ...others];
}

/** Where the verb has no noun of its own: 電話が鳴っても出ない. */
function topicsBefore(words: readonly TextWord[], at: number): readonly Companion[] {
  const end = startOfClause(words, at);
  let start = end;
  while (start > Math.max(0, at - farthest) && !isSign(words[start - 1])) start--;
  const particles = words[at] && isVerb(words[at]) ? /[がをは]/ : /[がは]/;
  return companionsIn(words, start, end)
    .filter(({ particle }) => particles.test(particle))
    .map(({ names }) => ({ names, particle: 'は' }));
}

/** The くる of ついてくる, and the noun of かけた鍵. */
function companionsAfter(words: readonly TextWord[], at: number): readonly Companion[] {
  const isEnding = (place: number) => words[place]?.partOfSpeech === '助動詞';
  const isLinked = (place: number) =>
    /^[てで]$/.test(words[place]?.text ?? '') && isEnding(place + 1);
  const helper = isLinked(at + 1) ? [`て${words[at + 2]?.baseForm}`] : [];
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
  ];
}

function companionsIn(words: readonly TextWord[], start: number, end: number) {
  const found: Companion[] = [];
  let particles = '';
  for (const word of words.slice(start, end).reverse()) {
    if (word.partOfSpeech === '助詞') {
      particles = word.text + particles;
      continue;
    }
    const particle = particleIn(particles, word);
    // Of 母の電話に出る only the last goes with the verb, but in 電気のついた部屋 the 電気 does.
    const isOwner = particle === 'の' && found.length > 0;
    const counted = numberAtStart(word.text) === '' ? [] : ['counted']; // 三日ほど
    if (isName(word) && !isOwner) found.push({ names: [...namesOf(word), ...counted], particle });
    particles = word.text === '、' ? '、' : '';
  }
  return found;
}

function particleIn(particles: string, word: TextWord): string {
  const { text, partOfSpeech } = word;
  if (partOfSpeech === '形容詞' && particles === '') return text.endsWith('く') ? 'く' : '';
  const [, particle = ''] =
    /^(?:だけ|しか|ばかり)?(から|まで|より|って|でも|[がをにへともかはの、]|で)/.exec(particles) ??
    [];
  if (particle === 'に' && isNaAdjective(word)) return 'く';
  return { へ: 'に', も: 'は', って: 'は', '、': 'は' }[particle] ?? particle;
}

function startOfClause(words: readonly TextWord[], at: number): number {
  let start = at;
  const first = Math.max(0, at - farthest);
  while (start > first && !endsClause(words[start - 1], words[start])) start--;
  return start;
}

function endsClause(word: TextWord | undefined, next: TextWord | undefined): boolean {
  if (!word || isVerb(word) || isSign(word)) return true;
  const { text, partOfSpeech } = word;
  // 寒いので ends one, and neither 寒い朝 nor 寒さが.
  if ((partOfSpeech === '形容詞' && !text.endsWith('さ')) || text === 'な')
    return (next?.partOfSpeech.startsWith('助') && next.text !== 'もの') ?? false;
  return ['助動詞', '接続詞'].includes(partOfSpeech) && text !== 'よう';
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
