import { katakanaToHiragana } from '../../src/core/text/kana';
import { expandLongVowels } from '../../src/core/text/word-answer';
import { inKana, piecesOf, type AnnotatedText } from '../content/text-tables';

/** All that may be typed for an answer: what says the same, each word of it in kanji or in kana. */
export const typedFor = (answer: AnnotatedText): readonly string[] =>
  saidAlike(answer).flatMap((said) => [...writingsOf(said), ...fromRomaji(said)]);

/** What is as right with any verb, so that no lesson has to name it. Each line builds on those above. */
const alike: readonly (readonly [words: RegExp, ...others: AnnotatedText[]])[] = [
  [
    /(?<=て)ください$/,
    'くださいませんか',
    'くれませんか',
    'もらえませんか',
    'いただけませんか',
    'くれますか',
    'もらえますか',
    'いただけますか',
  ],
  [/(?<=[てで])もいいですか$/, 'もよろしいですか', 'もいいでしょうか'],
  [/(?<=[てで])もいいです/, 'いいです', 'も大丈夫[だいじょうぶ]です', 'も構[かま]いません'],
  [
    /なければなりません$/,
    'なければいけません',
    'なくてはなりません',
    'なくてはいけません',
    'ないといけません',
    'なきゃなりません',
    'なきゃいけません',
    'なくちゃいけません',
  ],
  [/はいけません$/, 'はだめです'],
  [/ことが(?=あり|できますか)/, 'ことは'],
  [/ありません$/, 'ないです'],
  [/では(?=あり|ない|いけ|だめ)/, 'じゃ'],
  [/ては(?=いけ|だめ)/, 'ちゃ'],
  [/(?<=[てで])い(?=ま[すしせ]|る|ない)/, ''],
];

const saidAlike = (answer: AnnotatedText): readonly AnnotatedText[] =>
  alike.reduce<readonly AnnotatedText[]>(
    (ways, [words, ...others]) => [
      ...ways,
      ...ways
        .filter((way) => words.test(way))
        .flatMap((way) => others.map((other) => way.replace(words, other))),
    ],
    [answer],
  );

/** What lessons write in kana, and some keyboards do not. */
const inKanji: { readonly [kana: string]: AnnotatedText } = {
  ください: '下[くだ]さい',
  こと: '事[こと]',
  でき: '出来[でき]',
  とき: '時[とき]',
  ごろ: '頃[ごろ]',
  ほしい: '欲[ほ]しい',
  きれい: '綺麗[きれい]',
  にぎやか: '賑[にぎ]やか',
  まっすぐ: '真[ま]っ直[す]ぐ',
  おはよう: 'お早[はよ]う',
  おやすみ: 'お休[やす]み',
};
const writtenInKana = new RegExp(`(?<!\\[[ぁ-ん]*)(?:${Object.keys(inKanji).join('|')})`, 'g');

const writingsOf = (text: AnnotatedText): readonly string[] =>
  piecesOf(text.replace(writtenInKana, (kana) => inKanji[kana] ?? kana))
    .map(({ text: written, reading }) => (reading ? [written, reading] : [written]))
    .reduce((ways, next) => ways.flatMap((way) => next.map((piece) => way + piece)), ['']);

/** What romaji turns into, also where the answer is in katakana: ko-hi-, or else koohii. */
function fromRomaji(text: AnnotatedText): readonly string[] {
  const typed = katakanaToHiragana(inKana(text));
  return [typed, expandLongVowels(typed)];
}
