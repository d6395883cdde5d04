import { inKana, withoutReadings, type AnnotatedText } from '../../content/text-tables';
import { readingOfCount } from '../../japanese/numbers';

/** Where something may be said otherwise, and how. */
export type Rule = readonly [where: RegExp | string, ...instead: string[]];

export type ReadyRule = readonly [where: RegExp, ...instead: string[]];

/** The rules, ready for use. None holds within a reading. */
export const readyRules = (rules: readonly Rule[]): readonly ReadyRule[] =>
  rules.map(([where, ...instead]) => {
    const source = typeof where === 'string' ? where.replace(/[[\]]/g, '\\$&') : where.source;
    return [new RegExp(`(?<!\\[[^\\]]*)(?:${source})`, 'gu'), ...instead];
  });

const person = '(?:[人子父母兄姉弟妹族員者生達]\\[[^\\]]+\\]|さん|たち)';
const day = '(?:昨日|今日|明日|朝|晩|夜|今度|来週|先週|来月|先月|週末|日曜日|土曜日)\\[[ぁ-ん]+\\]';
const workplace = '(?:会社|銀行|病院|学校|大学|工場|郵便局|店)\\[[^\\]]+\\]';

/** Words for one thing. */
const sameThings = [
  ['トイレ', 'お手洗[てあら]い'],
  ['テスト', '試験[しけん]'],
  ['かばん', 'バッグ'],
  ['店[みせ]', 'お店[みせ]'],
  ['朝[あさ]ご飯[はん]', '朝食[ちょうしょく]'],
  ['昼[ひる]ご飯[はん]', '昼食[ちゅうしょく]'],
  ['晩[ばん]ご飯[はん]', '夕食[ゆうしょく]', '夕飯[ゆうはん]'],
  ['今晩[こんばん]', '今夜[こんや]'],
  ['昨日[きのう]の夜[よる]', '昨夜[ゆうべ]', '昨日[きのう]の晩[ばん]', '昨晩[さくばん]'],
  ['駅[えき]の前[まえ]', '駅前[えきまえ]'],
  ['私[わたし]', '僕[ぼく]'],
  ['姉[あね]', 'お姉[ねえ]さん', 'お姉[ねえ]ちゃん', '姉[ねえ]さん', '姉[ねえ]ちゃん'],
  [
    '兄[あに]',
    'お兄[にい]さん',
    'お兄[にい]ちゃん',
    '兄[にい]さん',
    '兄[にい]ちゃん',
    '兄貴[あにき]',
  ],
  ['上手[じょうず]に', 'うまく', '上手[うま]く'],
  ['子供[こども]たち', '子供[こども]'],
  ['とても', 'すごく', '大変[たいへん]'],
  ['仕方[しかた]がない', '仕方[しかた]ない', 'しょうがない'],
];

/** What is right in any sentence, so that no exercise has to name it: 会社に for 会社へ. */
export const rules = readyRules([
  ...sameThings.flatMap((names) =>
    names.map((name): Rule => [name, ...names.filter((other) => other !== name)]),
  ),

  // Particles: 水を飲みたい, 友達と一緒に, 母の作ったケーキ
  [/(?<=[\]ァ-ー])が(?=[^。、をが]+たい)/gu, 'を'],
  [/(?<=[\]ァ-ー])を(?=[^。、をが]+たい)/gu, 'が'],
  [new RegExp(`(?<=${person})と(?=[、\\p{Script=Han}ァ-ー])(?!一緒)`, 'gu'), 'と一緒[いっしょ]に'],
  [/と、?一緒\[いっしょ\]に/gu, 'と'],
  [/が(?=[^。、はがを]+[たるうくすつむぶぬぐい][\p{Script=Han}ァ-ー])/gu, 'の'],
  [new RegExp(`(?<=${day})(?:は|、?(?![、はのもにからまで]))`, 'gu'), 'は', ''],
  [new RegExp(`(?<=${workplace})で働\\[はたら\\]いて`, 'gu'), 'に勤[つと]めて'],

  [/(?<=^私\[わたし\])は/g, '、'],
  [/(?<=私\[わたし\]|彼\[かれ\])を(?=見)/g, 'のことを'],

  [/ことが(?=あり|でき)/g, 'ことは'],

  // Why, but and after
  [/^でも(?=、)/g, 'けど', 'だけど', 'けれど', 'しかし'],
  [/(?<=[いうくすつむるたん])から(?=、)/gu, 'ので'],
  [/(?<!な)ので/gu, 'から'],
  [/(?<=い)(?:から|ので)(?=、)/gu, 'ですから', 'ですので'],
  [/だから(?=、)|ですから(?=、)|なので/gu, 'だから', 'ですから', 'なので', 'で'],
  [/(?<=い)ですが(?=、)/gu, 'けど', 'けれど', 'けれども'],
  [/(?<!い)ですが(?=、)/gu, 'だけど', 'だけれど'],
  [/(?<=[すんた])(?:が|けど)(?=、)/gu, 'が', 'けど', 'けれど', 'けれども'],
  [/てから/gu, 'た後[あと]で', 'た後[あと]'],
  [/でから/gu, 'だ後[あと]で', 'だ後[あと]'],
  [/た後\[あと\]で?/gu, 'てから'],

  // Endings
  [/(?<=[いうくぐすつぬぶむるた])そうです/g, 'らしいです', 'と聞[き]きました'],
  [/か。/g, '？'],
  [/ましょうか?/g, 'ましょう', 'ましょうか'],
  [/かもしれません/g, 'かもしれないです'],
  [/くないです|くありません(?!でした)/gu, 'くないです', 'くありません'],
  [/くなかったです|くありませんでした/gu, 'くなかったです', 'くありませんでした'],
  [/ではありません(?!でした)/gu, 'ではないです', 'じゃないです'],
  [/(?<=[てで])い(?=ま[すしせ])/gu, ''],
  [
    /な(?:ければなり|ければいけ|くてはなり|くてはいけ|いといけ)ません/gu,
    'なければなりません',
    'なければいけません',
    'なくてはなりません',
    'なくてはいけません',
    'ないといけません',
  ],
  [
    /(?<=[てで])(?:くれ|もらえ|いただけ)ませんか/gu,
    'くれませんか',
    'くれますか',
    'もらえませんか',
    'もらえますか',
    'いただけませんか',
    'いただけますか',
    'くださいませんか',
  ],
  [/もいいですか/gu, 'いいですか', 'もかまいませんか', 'も大丈夫[だいじょうぶ]ですか'],
  [new RegExp(`(?<!${person}は)どこですか`, 'gu'), 'どこにありますか'],
  [/どこにありますか/gu, 'どこですか'],

  // 日本語の勉強をします, 宿題します
  [/を(\p{Script=Han}{2,}\[[^\]]+\])(?=し[まてたな])/gu, 'の$1を'],
  [/(?<=\p{Script=Han}{2}\[[^\]]+\])を(?=し[まてたな])/gu, ''],
  [/(?<!を[^。]*)(\p{Script=Han}{2,}\[[^\]]+\])(?=し[まてたな])/gu, '$1を'],
  [/旅行\[りょこう\]に行\[い\]き/g, '旅行[りょこう]し', '旅行[りょこう]をし'],
  [/のほうが(?=[^。]*(?:より|好|いい))/gu, 'が'],
  [/は(?=[^。はが]*より)/gu, 'のほうが'],
  // 二枚の紙をください, りんごを三個ください
  [
    /(\p{Script=Han}+\[[^\]]+\]|(?<=^|[、はでに])[ぁ-んァ-ー]+)([がを])([一二三四五六七八九十]\p{Script=Han}*\[[^\]]+\]つ?)/gu,
    '$3の$1$2',
  ],
  ...Array.from('一二三四五六七八九', (number): Rule => {
    const kana = readingOfCount(number, '個', 'こ');
    return [new RegExp(`${number}\\[[^\\]]+\\]つ`, 'g'), `${number}個[${kana}]`];
  }),

  [/を(?=[一二三四五六七八九十]\p{Script=Han}*\[)/gu, ''],

  // Only for a purpose it is always に: 見に行く.
  [/へ(?=[、\p{Script=Han}])/gu, 'に'],
  [/(?<!見\[み\]|[ぁ-ん])に(?=行\[い\]|来\[き\]|帰\[かえ\]|引\[ひ\]っ越)/gu, 'へ'],
  [/(?<=[\]ァ-ー])([にへで])(?=[、\p{Script=Han}])/gu, '$1は'],
]);

/** The sentence as the learner may have said it by one of the rules, in one place or in all. */
export function saidAlike(
  [where, ...instead]: ReadyRule,
  sentence: AnnotatedText,
  answer: string,
): readonly AnnotatedText[] {
  const places = Array.from(sentence.matchAll(where), ({ index }) => index);
  return instead
    .flatMap((other) => [
      sentence.replace(where, other),
      ...places.map((place) => replacedAt(place, sentence, where, other)),
    ])
    .filter((varied) => varied !== sentence && isSaid(answer, sentence, varied));
}

function replacedAt(place: number, text: string, where: RegExp, instead: string): string {
  const there = new RegExp(where.source, 'uy');
  there.lastIndex = place;
  return text.replace(there, instead);
}

/** Whether the answer has what is new, in kanji or in kana. */
export const isSaid = (
  answer: string,
  ...texts: readonly [AnnotatedText, AnnotatedText]
): boolean =>
  [withoutReadings, inKana].some((written) => {
    const [before, after] = texts.map(written);
    return answer.includes(newIn(before ?? '', after ?? ''));
  });

function newIn(before: string, after: string): string {
  let [start, end] = [0, 0];
  while (start < after.length && before[start] === after[start]) start++;
  while (end < after.length - start && before.at(-1 - end) === after.at(-1 - end)) end++;
  return after.slice(start, after.length - end);
}
