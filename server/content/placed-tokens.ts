import { anyTokensOf, type Token } from './tokenizer';

/** A word with its place in the text, and as it is meant there. */
export interface PlacedToken extends Token {
  readonly place: number;
  /** It follows the name of a month, where 一日 is ついたち. */
  readonly isDate: boolean;
  /** 引き出しの中 is in a drawer, and in 引き出します somebody pulls. */
  readonly isNoun: boolean;
}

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
  [/([あど]の|[いるた])<方>[はへにの]|[おご].{1,3}の<方>/, 'カタ'],
  [/[\d０-９]<月>/, 'ガツ'],
  [/[日年晩夜界国町]<中>/, 'ジュウ'],
  [/<五分>/, 'ゴフン', '～分'],
  [/<木の下>/, 'キノシタ'],
  [/[ぁ-ん]<外>/, 'ソト'],
  [/[ぁ-ん]<歌>/, 'ウタ'],
  [/[いっ]て<十分>|<十分>([ぐく]らい|ほど|[前後間待]|かか)/, 'ジュップン', '～分'],
];

export function placedTokens(text: string): readonly PlacedToken[] {
  let end = 0;
  return anyTokensOf(text).map((token) => {
    const place = text.indexOf(token.surface, end); // the tokenizer leaves out blanks
    end = place + token.surface.length;
    const [before, after] = [text.slice(Math.max(0, place - 5), place), text.slice(end, end + 2)];
    const context = `${before}<${token.surface}>${after}`;
    const [, reading = token.reading, baseForm = token.baseForm] =
      misread.find(([where]) => where.test(context)) ?? [];
    const isNoun = token.partOfSpeech === '動詞' && /^([のがはをにでとも、。]|です|$)/.test(after);
    return { ...token, reading, baseForm, place, isDate: before.endsWith('月'), isNoun };
  });
}
