import { words, wordsOfN4, type Word } from '../content/words';

const placeOf = new Map([...words, ...wordsOfN4].map((word, place) => [word, place]));

/** All other words: first those of the same class, and of them first those of the same subject. */
export function likeFirst(word: Word): readonly Word[] {
  const place = placeOf.get(word) ?? 0;
  const all = word.level === 'N4' ? wordsOfN4 : words;
  const distance = (other: Word) =>
    Math.abs((placeOf.get(other) ?? 0) - place) +
    (other.wordClass === word.wordClass ? 0 : words.length);
  return all.filter((other) => other !== word).sort((a, b) => distance(a) - distance(b));
}

/** Whether one could be taken for the other: by its writing, its reading or a meaning. */
export const isAlike = (a: Word, b: Word): boolean =>
  a.writing === b.writing ||
  a.kana === b.kana ||
  sharesMeaning(a.meanings, b.meanings) ||
  interchangeable.some((group) => group.includes(a.writing) && group.includes(b.writing));

/** What each of them means is right for the others too, at least in some sentences. */
const interchangeable = [
  'こんばんは おやすみなさい',
  '分かる 知る',
  '広い 大きい 大きな',
  '狭い 小さい 小さな',
  '小さい 少ない',
  '低い 短い',
  '楽しい おもしろい',
  '丈夫 元気',
  '大丈夫 結構',
  '文章 作文',
  '食堂 レストラン',
  '壊れる 割れる 折れる',
  '育てる 植える 上げる',
  '役に立つ 手伝う',
  '優しい 柔らかい',
  'おかしい 珍しい',
  'まじめ 熱心',
  '十分 適当',
  'だめ 無理',
  '興味 趣味',
  '気持ち 心',
  '具合 気分',
  '約束 予約',
  '理由 わけ 原因',
  '試合 競争',
  '番組 放送',
  '周り 近所 辺',
  '以下 以内',
  'きっと 必ず ぜひ もちろん',
  '決して 全然 ちっとも',
  'この間 最近 このごろ',
  '大勢 いっぱい',
  '別に それほど',
  '贈り物 お土産',
  'ガラス 鏡',
].map((group) => group.split(' '));

export const sharesMeaning = (a: Word['meanings'], b: Word['meanings']): boolean =>
  (['en', 'id'] as const).some((locale) =>
    a[locale].some((one) => b[locale].some((other) => isOneMeaning(one, other))),
  );

/** Also where one says only more than the other: meal and evening meal. */
function isOneMeaning(a: string, b: string): boolean {
  const [one, other] = [plain(a), plain(b)];
  return ` ${one} `.includes(` ${other} `) || ` ${other} `.includes(` ${one} `);
}

/** Without what stands in brackets, unless that is all: "(plural of people)". */
const plain = (meaning: string) =>
  meaning
    .replace(/^(to|the|a|an) /, '')
    .replace(/\s*\(.*?\)\s*/g, ' ')
    .trim() || meaning;
