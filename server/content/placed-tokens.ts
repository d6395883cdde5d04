import { foldJapaneseWidth } from '../../src/core/text/japanese-width';
import { anyTokensOf, type Token } from './tokenizer';

/** A word with its place in the text, and as it is meant there. */
export interface PlacedToken extends Token {
  readonly place: number;
  /** It follows the name of a month, where 一日 is ついたち. */
  readonly isDate: boolean;
  /** It follows another number: 二、三日 is さんにち. */
  readonly isRough: boolean;
  /** 引き出しの中 is in a drawer, and in 引き出します somebody pulls. */
  readonly isNoun: boolean;
}

const weekdays = Object.entries({
  月: 'ゲツ',
  火: 'カ',
  水: 'スイ',
  木: 'モク',
  金: 'キン',
  土: 'ド',
  日: 'ニチ',
});

const amounts = '\\d０-９一二三四五六七八九十百千少適大小';

/** What the tokenizer takes for another word, <in> its place: 行った for おこなった. */
const misread: readonly (readonly [where: RegExp, reading: string, baseForm?: string])[] = [
  [/(?<!を)<行っ>[てた]/, 'イッ', '行く'],
  [/[雨雪][がはも]?<降り>/, 'フリ', '降る'],
  [/(?<!を)<開い>[てた]/, 'アイ'],
  [/[がも]<開き>/, 'アキ'],
  [/<正しく>/, 'タダシク', '正しい'],
  [/<日本>/, 'ニホン'],
  [/<日本人>/, 'ニホンジン'],
  [/<何>[だでどとなの]/, 'ナン'],
  [/<何時>/, 'ナンジ'],
  [/<何分>/, 'ナンプン', '～分'],
  [/([あど]の|[いるたな])<方>[はへにの]|([おご].{1,3}|[生者員客性歳名番])の<方>/, 'カタ'],
  [/(以[上下]|[^東西南北左右上下前後ちっ])の<方>[は、]/, 'カタ'],
  [/[何\d]<月>/, 'ガツ'],
  [/[\d時分日月火水木金土年円]<[〜～]>/, 'カラ'],
  [/<市場>[でにへ]/, 'イチバ'],
  [/に<つき>[、\s]/, 'ツキ', 'につき'],
  [/[おご].{1,4}に<なれ>/, 'ナレ', 'なる'],
  [/<ただいま>[^。！!」\s]/, 'タダイマ', 'ただ今'],
  [/([今明一\d]日|[年晩夜界国町本家体屋])<中>/, 'ジュウ', '～中'],
  [/<五分>/, 'ゴフン', '～分'],
  [/<鶏肉>/, 'トリニク'],
  [/皮を<むい>/, 'ムイ', '剥く'],
  [/皮を<むき>/, 'ムキ', '剥く'],
  [/<明後日>/, 'アサッテ'],
  [/[ぁ-ん]<外>/, 'ソト'],
  [/[回日分錠度前後間]<薬>/, 'クスリ'],
  [/<四足>/, 'ヨンソク', '～足'],
  [/[日中]<雨>/, 'アメ'],
  [/[日中]<家>/, 'イエ'],
  [/[ぁ-ん]<歌>/, 'ウタ'],
  [/[いっ]て<十分>|<十分>([ぐく]らい|ほど|[前後間待]|かか)/, 'ジュップン', '～分'],
  // 14日（月）, 月〜金, 月 英語, but not 水 200ml
  ...weekdays.map(
    ([day, reading]) =>
      [
        new RegExp(
          `[（(・〜～]<${day}>|(?<!\\d)<${day}>[・〜～]|(^|[\\s、])<${day}>\\s[^${amounts}]`,
        ),
        reading,
        `${day}曜日`,
      ] as const,
  ),
];

/** Numbers, units and names such as Tシャツ are known to the tokenizer in the width of kanji only. */
const widened = (text: string): string =>
  text.replace(/[!-~]/g, (letter) => String.fromCharCode(letter.charCodeAt(0) + 0xfee0));

/** Where it would take the end of one word and the next for one: 20時｜の間, 50分｜の試験, お｜付けします, この先｜行き止まり, 今日｜本屋へ, 横浜市｜中区. */
const cuts =
  /(?<=今朝|昨日|明日)(?=\p{Script=Han})|(?<=今日)(?=本[屋を]|(?![本中以付])\p{Script=Han})|(?<=毎日)(?=本)|(?<=市)(?=中区)|(?<=[０-９一二三四五六七八九十]時)(?=の間)|(?<=[０-９一二三四五六七八九十]分)(?=の[^０-９一二三四五六七八九])|(?<=お)(?=付け)|(?<=この先)(?=行き)/u;

export function placedTokens(text: string): readonly PlacedToken[] {
  const wide = widened(text);
  let end = 0;
  return wide
    .split(cuts)
    .flatMap(anyTokensOf)
    .flatMap(apart)
    .map((token) => {
      const place = wide.indexOf(token.surface, end); // the tokenizer leaves out blanks
      end = place + token.surface.length;
      return placed(token, text, place);
    });
}

/** It has 山の上 and 木の下 as names. */
function apart(token: Token): readonly Token[] {
  const [, noun, place] = /^(\p{Script=Han})の([上下中前木])$/u.exec(token.surface) ?? [];
  return noun && place ? [noun, 'の', place].flatMap(anyTokensOf) : [token];
}

function placed(token: Token, text: string, place: number): PlacedToken {
  const end = place + token.surface.length;
  const [before, surface] = [text.slice(Math.max(0, place - 5), place), text.slice(place, end)];
  const after = text.slice(end, end + 2);
  const context = `${before}<${surface}>${after}`;
  const [, reading = token.reading, baseForm = nameOf(token, after)] =
    misread.find(([where]) => where.test(context)) ?? [];
  const isNoun = token.partOfSpeech === '動詞' && /^([のがはをにでとも、。]|です|$)/.test(after);
  // It hesitates in あの、すみません, and not in あの白い家.
  const partOfSpeech = /<あの>[^、。…ー！？\s]/.test(context) ? '連体詞' : token.partOfSpeech;
  const isDate = before.endsWith('月');
  const isRough = /[\d一二三四五六七八九]、$/.test(before);
  return { ...token, surface, reading, baseForm, partOfSpeech, place, isDate, isRough, isNoun };
}

/** ｇ behind a number is グラム. In ある日 nothing is there. */
function nameOf(token: Token, after: string): string {
  const { baseForm, reading, partOfSpeech, partOfSpeechSubcategory1: kind } = token;
  if (baseForm === 'ある' && partOfSpeech === '連体詞' && !after.startsWith('ん')) return '或る';
  const name = foldJapaneseWidth(baseForm);
  return kind === '接尾' && /^[a-z%]+$/i.test(name) ? reading : name;
}
