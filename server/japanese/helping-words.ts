import type { Token } from './tokenizer';

/**
 * What only helps the word before it, though the tokenizer takes it for a word: nobody has a thing in 行ったことがある, nor
 * does anybody anything in 行こうとする.
 */
export function withEndings(tokens: readonly Token[]): readonly Token[] {
  const text = tokens.map(({ partOfSpeech, baseForm }) => `${partOfSpeech}:${baseForm} `).join('');
  const kinds = text
    .replace(endings, (ending) => ending.replace(/(?<!助)(動詞|名詞|形容詞|副詞):/g, '助動詞:'))
    .split(' ')
    .map((one) => one.replace(/:.*/, ''));
  return tokens.map((token, at) => ({ ...token, partOfSpeech: kinds[at] ?? '' }));
}

/** Behind a verb or an adjective, with all that leans on it. */
const plain = '(?<=(?:動詞|形容詞):\\S+ )';
const done = '(?<=(?<!助)動詞:\\S+ (?:助動詞:(?!たい )\\S+ )*)';
const behind = (...words: readonly string[]) => `(?<=${words.join(' |')} )`;
const before = (...words: readonly string[]) => `(?=${words.join(' |')} )`;
/** Behind 買って and 飲んで, but not behind バスで. The なら of 遅くならないで is taken for だ. */
const linked = '(?<=(?:(?<!助)動詞:\\S+ (?:助動詞:\\S+ )*|助動詞:ない )助詞:[てで] )';

/** As runs of words, each with its kind. */
const endings = new RegExp(
  [
    // 飲んじゃう, 高過ぎる, 増えつつある
    `動詞:[ちじ]ゃう |${plain}動詞:過ぎる |${behind('助詞:つつ')}動詞:ある `,
    // 行ったことがある, but やることがある, 言いたいことがある and いいことがある
    `(?<!動詞:やる )${done}名詞:こと (?:助詞:[がはも] )?(?:動詞:ある|(?:形容|助動)詞:ない) `,
    // 行くことになる, 行くことができる, 休みの日のことです, ということだ
    `${plain}名詞:こと ${before('助詞:に 動詞:(?:する|なる|決める)', '助詞:が (?:動詞:できる|形容詞:(?:多い|少ない))')}`,
    `${behind('助詞:の', '(?<!助)動詞:\\S+')}名詞:こと ${before('助動詞:(?:だ|です)')}|${behind('助詞:という')}名詞:こと `,
    // 行くわけではない, 行くわけにはいかない
    `${plain}名詞:わけ (?:助詞:に 助詞:は 動詞:いく |${before('助動詞:\\S+', '助詞:で', '助詞:じゃ')})`,
    // 行くに違いない, 行くに決まっている
    `${plain}助詞:に (?:名詞:(?:違い|ちがい) 助動詞:ない |動詞:決まる ${before('助詞:て', '動詞:てる')})`,
    // 行くしかない, 行くはずがない
    `${behind('動詞:\\S+ 助詞:しか', '動詞:\\S+ 助詞:まで 助詞:も', '名詞:はず 助詞:[がは]')}形容詞:ない `,
    // 行かなくなる, but いなくなる; 行かなきゃならない, 行ってはいかん
    `${behind('(?<!(?<!助詞:[てで] )動詞:いる )助動詞:ない')}動詞:なる `,
    `${behind('助詞:(?:ば|ちゃ|じゃ|と)', '助詞:[てで] 助詞:は')}動詞:(?:なる|いける|いく) ${before('助動詞:(?:ない|ます|ん)')}`,
    // 高くありません, 高くもない, 学生ではない
    `${behind('形容詞:\\S+', '形容詞:\\S+ 助詞:[はも]', '(?:助詞:で|助動詞:だ) 助詞:[はも]')}動詞:ある ${before('助動詞:ます')}`,
    `${behind('形容詞:\\S+ 助詞:[はも]', '(?:助詞:で|助動詞:だ) 助詞:[はも]')}形容詞:ない `,
    // お忙しいところ、
    '(?<=忙しい )名詞:(?:ところ|所) (?=記号:、 )',
    // 雨の日に限って, 行くからといって, 行ったにしては
    `${behind('助詞:に')}動詞:限る ${before('助詞:て')}`,
    `${behind('助詞:から 助詞:と')}動詞:いう ${before('助詞:て')}`,
    `${behind('助動詞:[ただ] 助詞:に')}動詞:する ${before('助詞:て')}`,
    // 行こうとする, 行ったりする, 開けっぱなしにする
    `${behind('助動詞:[うただ] 助詞:と', '助詞:[ただ]り', '名詞:っぱなし 助詞:に')}動詞:する `,
    // よさそう, 聞けばよかった
    `名詞:さ (?:動詞:すぎる |${before('名詞:そう')})|${behind('助詞:ば')}形容詞:[よ良]い ${before('助動詞:た')}`,
    // 行くかもしれない, in which か and も may be two words; 行くかどうか
    `${behind('助詞:かも', '助詞:か 助詞:も')}動詞:[し知]れる |${behind('助詞:か')}副詞:(?:どうか |どう ${before('助詞:か')})`,
    // 見てごらん, 見て下さい, 見てみたい
    `${linked}(?:名詞:(?:ごらん|みたい)|動詞:(?:下さる|いただ[くけ]る?|さしあげる|おくれる)) `,
    // 遊んでばかりいる, 見ずにはいられない
    `${behind('助詞:て 助詞:(?:は|も|さえ)', '助詞:[てで] 助詞:(?:ばかり|なんか|など)(?: 助詞:は)?', '助動詞:[ずぬ] 助詞:に 助詞:は')}動詞:いる `,
    // 買って来る, but 歩いて来る and 食べないで来る; 寒くなって行く, but 持って行く
    `${linked}(?<!動詞:(?:歩く|走る|乗る|帰る|戻る|飛ぶ|泳ぐ|登る|急ぐ|ない) 助詞:[てで] )動詞:(?:来|く)る `,
    `${behind('動詞:(?:なる|増える|減る|変わる|慣れる|忘れる|覚える|消える|続く|生きる) 助詞:[てで]')}動詞:行く `,
  ].join('|'),
  'g',
);
