import type { TextWord } from './text-words';

/** A word that goes with a verb, by all its names, and what ties it to the verb: 電気, を. */
export interface Companion {
  /** The most telling first. The last may be `～`, which is any word right before the verb. */
  readonly names: readonly string[];
  /** が, を, に …, は for a topic, く for 寒く and 静かに. Empty where nothing stands between. */
  readonly particle: string;
}

/** How many words before the verb a companion may stand, also in a text without signs. */
const farthest = 20;

/** The likeliest first: those in the clause of the verb, the noun after かけた in かけた鍵, what was named before. */
export function companionsOf(words: readonly TextWord[], at: number): readonly Companion[] {
  const own = companionsBefore(words, at);
  if (/^(する|なる)$/.test(words[at]?.baseForm ?? '') || isOneVerb(words, at)) return own;
  // In 私は暗い道を歩く nobody is gloomy.
  if (isBeforeNoun(words, at))
    return [...own.filter(({ particle }) => particle !== 'は'), ...companionsAfter(words, at)];
  const isComplete = own.some(({ particle }) => /[がを]/.test(particle));
  return [...own, ...companionsAfter(words, at), ...(isComplete ? [] : topicsBefore(words, at))];
}

const isBeforeNoun = (words: readonly TextWord[], at: number): boolean => {
  const next = words[at + 1];
  return words[at]?.partOfSpeech === '形容詞' && next !== undefined && isName(next);
};

/** The nearest first: of 電話をすぐ母にかける 母 に, すぐ and 電話 を. */
function companionsBefore(words: readonly TextWord[], at: number): readonly Companion[] {
  const [before, leaning] = [words[at - 1], words[at - 2]];
  const particle = before?.partOfSpeech === '助詞' ? before.text : '';
  const stem = particle === 'に' ? leaning : before;
  // お待ちする and お待ちになる, 食べ切る, but no 上り下りする
  const isEnding = before && isVerb(before) && words[at]?.baseForm !== 'する';
  if (isEnding || (stem && isPoliteStem(stem))) return [{ names: ['～'], particle: '' }];
  const found = companionsIn(words, startOfClause(words, at), at);
  const [nearest, ...others] = found;
  // In 行くと聞く and 行くのを忘れる a whole sentence stands there.
  if (particle && leaning && !isName(leaning))
    return [{ names: /^[とかも]$/.test(particle) ? ['～'] : [], particle }, ...found];
  if (nearest && isOneVerb(words, at)) return [nearest];
  if (!nearest || !/^[にくとか]$/.test(nearest.particle)) return found;
  return [{ ...nearest, names: [...nearest.names, '～'] }, ...others];
}

/** Where the verb has no noun of its own: 電話が鳴っても出ない. */
function topicsBefore(words: readonly TextWord[], at: number): readonly Companion[] {
  const end = startOfClause(words, at);
  let start = end;
  while (start > Math.max(0, at - farthest) && !isSign(words[start - 1])) start--;
  return companionsIn(words, start, end)
    .filter(({ particle }) => /[がをは]/.test(particle))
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
  // 出た日 is when somebody left, and no sun has come out.
  const isNamed = noun && isName(noun) && !/^[日月年時方]$/.test(noun.text);
  return [
    { names: helper, particle: '' },
    { names: isNamed ? namesOf(noun) : [], particle: 'の' },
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
    if (isName(word) && !isOwner) found.push({ names: namesOf(word), particle });
    particles = '';
  }
  return found;
}

function particleIn(particles: string, { text, partOfSpeech, word }: TextWord): string {
  if (partOfSpeech === '形容詞' && particles === '') return text.endsWith('く') ? 'く' : '';
  const [, particle = ''] =
    /^(?:だけ|しか|ばかり)?(から|まで|より|[がをにへともかはの]|で(?!も))/.exec(particles) ?? [];
  const isNaAdjective = word?.senses[0]?.classes.id.some((name) => name.endsWith('な'));
  if (particle === 'に' && isNaAdjective) return 'く';
  return { へ: 'に', も: 'は' }[particle] ?? particle;
}

/** Its writing in the text, and in dictionaries, and what it ends in: 高速道路 is a 道路. */
function namesOf({ text, baseForm, word }: TextWord): readonly string[] {
  const names = [text, baseForm, ...(word ? [word.writing, ...word.otherWritings] : [])];
  const ends = [6, 5, 4, 3, 2]
    .filter((length) => length < text.length)
    .filter((length) => !/^([ァ-ヺー]{2}|[ぁ-ゖ]{2})/.test(text.slice(-length - 1)))
    .map((length) => text.slice(-length));
  return [...new Set([...names, ...ends].map(plainName))];
}

/** お金 and 金, ～円 and 円 are the same here. */
export const plainName = (name: string): string =>
  name.replace(/^～(?=.)|^[おご御](?=\p{Script=Han})/gu, '');

function startOfClause(words: readonly TextWord[], at: number): number {
  let start = at;
  const first = Math.max(0, at - farthest);
  while (start > first && !endsClause(words[start - 1], words[start])) start--;
  return start;
}

function endsClause(word: TextWord | undefined, next: TextWord | undefined): boolean {
  if (!word || isVerb(word) || isSign(word)) return true;
  const { text, partOfSpeech } = word;
  // 寒いので ends one, and 寒い朝 none.
  if (partOfSpeech === '形容詞' || text === 'な')
    return next?.partOfSpeech.startsWith('助') ?? false;
  return ['助動詞', '接続詞'].includes(partOfSpeech) && text !== 'よう';
}

const endOfVerb = /[うくぐすつぬぶむる]$/;

const isVerb = ({ partOfSpeech, baseForm }: TextWord): boolean =>
  partOfSpeech === '動詞' && endOfVerb.test(baseForm);

/** お待ち and おつなぎ, but neither お茶 nor お金. */
const isPoliteStem = ({ text, word }: TextWord): boolean =>
  /^お.*[いきぎしちにびみりえけげせてねべめれ]$/.test(text) &&
  (!word || endOfVerb.test(word.writing));

/** 尊敬する: what stands before it belongs to 尊敬. 毎日する is two words. */
const isOneVerb = (words: readonly TextWord[], at: number): boolean =>
  /^(する|できる|出来る)$/.test(words[at]?.baseForm ?? '') &&
  /^(?![毎今昨先来明全])(\p{Script=Han}{2,}|[ァ-ヺー]{2,})$/u.test(words[at - 1]?.text ?? '');

const isSign = (word: TextWord | undefined): boolean =>
  word?.partOfSpeech === '記号' && !word.word && !/^[、・]$/.test(word.text);

const isName = (word: TextWord): boolean =>
  !isVerb(word) &&
  (word.text === 'よう' || !['助詞', '助動詞', '接続詞', 'フィラー'].includes(word.partOfSpeech)) &&
  (word.word !== null || word.partOfSpeech !== '記号');
