/** Where an ending has to come first. */
export const hardly = 15;

/**
 * What a text in kana has come to, with what it costs to begin another word behind it, and to end there. Costs are
 * as in `SoundedWord`.
 */
export const joints = {
  start: [0, 0],
  /** Behind the first kana after a kanji. */
  any: [3, 0],
  unknown: [3, 0],
  noun: [3, 0],
  time: [0.5, 0],
  count: [0.5, 0],
  /** 三十 in 三十五分 */
  number: [6, 0],
  suffix: [3, 0],
  /** お in お茶 */
  honour: [0, hardly],
  /** この, 静かな */
  adnominal: [0, 3],
  adverb: [0, 0],
  /** すみません, a whole sentence */
  said: [1, 0],
  /** たべ */
  stem: [7, 3],
  /** かけ for かける */
  able: [7, 3],
  /** かか, かき, かけ and かこ, each for what may follow */
  a: [hardly, hardly],
  i: [5, 3],
  e: [hardly, 4],
  o: [hardly, hardly],
  /** かっ, よん */
  t: [hardly, hardly],
  d: [hardly, hardly],
  passive: [hardly, hardly],
  /** たか for たかい */
  adjective: [hardly, hardly],
  /** かきた for かきたい */
  wish: [hardly, hardly],
  /** What could end a sentence. */
  plain: [1, 0],
  te: [0, 0],
  clause: [0, 0],
  /** Behind は, の, に and ね. */
  topic: [0, 1],
  of: [0, 0],
  case: [0, 0],
  final: [2, 0],
} as const;
export type Joint = keyof typeof joints;

export interface Ending {
  readonly kana: string;
  readonly joint: Joint;
  readonly cost: number;
}

type Rule = readonly [after: string, endings: string, joint: Joint, cost?: number];

const verbs: readonly Rule[] = [
  ['stem able passive', 'る ろ よう', 'plain'],
  ['stem able passive', 'れば', 'clause'],
  ['stem', 'られ させ', 'able'],
  ['a', 'れ せ され', 'passive'],
  ['stem able passive a', 'な', 'adjective'],
  ['stem able passive a', 'ないで', 'te'],
  ['stem a', 'ず ずに', 'clause'],
  ['stem a', 'ずにはいられない ずにはいられません ずにはいられなかった', 'plain'],
  ['stem able passive i', 'ます ました ません ませんでした ましょう', 'plain'],
  ['stem able passive i', 'まして ましたら', 'clause'],
  ['stem i', 'なさい', 'plain'],
  ['stem i', 'ながら', 'clause'],
  ['stem i', 'た やす にく', 'wish'],
  ['stem i', 'すぎ', 'able'],
  ['stem i', 'に', 'case'],
  ['stem i', 'かた', 'noun'],
  ['stem able i', 'そう', 'noun'],
  ['stem able passive t', 'て', 'te'],
  ['stem able passive t', 'た', 'plain'],
  ['stem able passive t', 'たら ちゃ', 'clause'],
  ['stem able passive t', 'たり', 'time', 2],
  ['stem able passive t', 'とく といた ちゃう ちゃった', 'plain'],
  ['stem able passive t', 'といて ちゃって', 'te'],
  ['d', 'で', 'te'],
  ['d', 'だ', 'plain'],
  ['d', 'だら じゃ', 'clause'],
  ['d', 'だり', 'time', 2],
  ['e', 'ば', 'clause'],
  ['o', 'う', 'plain'],
];

const adjectives: readonly Rule[] = [
  ['adjective wish', 'い かった', 'plain'],
  ['adjective wish', 'く', 'adverb'],
  ['adjective wish', 'くて', 'te'],
  ['adjective wish', 'ければ かったら きゃ くちゃ', 'clause'],
  ['adjective', 'そう さ', 'noun'],
  ['adjective', 'すぎ', 'able'],
  ['adjective wish', 'がっ', 't'],
];

const nouns: readonly Rule[] = [
  ['noun', 'し でき され させ', 'able'],
  ['noun', 'する', 'plain'],
  ['noun', 'な', 'adnominal'],
  ['noun', 'なら だったら じゃ', 'clause'],
  ['noun adverb case of', 'です でした だ だった でしょう だろう', 'plain'],
  ['noun', 'なの なのか', 'final'],
  ['noun', 'なのは なのが なのを', 'topic'],
  ['noun adverb', 'なので なのに', 'clause'],
  ['noun', 'なんです なんだ なのです なのだ なのでしょう なのだろう', 'plain'],
  ['noun', 'じゃない じゃなかった ではない ではなかった', 'plain'],
  ['noun', 'じゃありません ではありません じゃありませんでした ではありませんでした', 'plain'],
];

const particles: readonly Rule[] = [
  ['noun', 'は が を も', 'topic'],
  ['noun te adverb plain', 'の', 'of'],
  ['noun adverb', 'に で と へ から より しか や', 'case'],
  ['noun adverb', 'とか', 'case', 4],
  ['noun adverb case', 'まで だけ など ばかり', 'time'],
  ['noun', 'ぐらい くらい ほど', 'time'],
  ['noun', 'って', 'final'],
  ['noun', 'やって', 'te'],
  ['noun', 'でも について にとって によって として という による', 'case'],
  ['of', 'は が を も に で と か', 'case'],
  ['case', 'は も の', 'topic'],
  ['te clause', 'は も', 'topic'],
  ['te', 'から', 'topic'],
  ['te', 'はいけ', 'able'],
  ['clause', 'いけない いけません', 'plain'],
  ['te', 'る た ます ました', 'plain', 2],
  ['te', 'て', 'te', 2],
  ['te', 'ある あった あり', 'plain', 3],
  ['te', 'あって', 'te', 3],
  // In 食べておく nobody puts anything anywhere.
  ['te', 'み き', 'stem', 3],
  ['te', 'おい しまっ いっ', 't', 3],
  ['te', 'おき しまい いき', 'i', 3],
  ['te', 'おく しまう いく くる みる', 'plain', 3],
  ['te case topic', 'ください', 'plain'],
  ['plain', 'でしょう だろう です でした', 'plain'],
  ['plain', 'が から けど けれど と ので のに し', 'clause'],
  ['said', 'が けど けれど', 'clause'],
  ['said', 'でした', 'plain'],
  ['plain', 'なら まで より ほど って とか だけ しか ばかり という', 'case'],
  ['plain', 'に には', 'case', 3],
  ['plain', 'かもしれ', 'able'],
  ['plain', 'んです んだ んでしょう んじゃない', 'plain'],
  ['noun of', 'みたい', 'noun'],
  ['of', 'よう ころ', 'noun'],
  ['adnominal', 'ころ', 'noun'],
  ['plain', 'こと ところ ころ ため はず わけ まま ほう つもり よう みたい', 'noun'],
  ['noun plain said te case clause adverb of', 'か ね よ な わ よね かな かね', 'final'],
];

const costOf = (joint: Joint): number =>
  ['topic', 'case', 'clause', 'final', 'of', 'wish', 'passive'].includes(joint) ? 2 : 1;

/** By what stands before them, and by their first kana. */
const endings = new Map<string, Ending[]>();
const rules = [...verbs, ...adjectives, ...nouns, ...particles];
for (const [after, all, joint, cost = costOf(joint)] of rules) {
  for (const before of [...after.split(' '), 'any']) {
    for (const kana of all.split(' ')) {
      const name = before + kana.charAt(0);
      endings.set(name, [...(endings.get(name) ?? []), { kana, joint, cost }]);
    }
  }
}

/** Each with what it may stand behind. */
export const allEndings = (): readonly (readonly [after: string, ending: Ending])[] =>
  [...endings].flatMap(([name, those]) => those.map((one) => [name.slice(0, -1), one] as const));

export const isNounLike = (joint: Joint): boolean => nounLike.has(joint);
const nounLike = new Set<Joint>(['noun', 'time', 'suffix', 'number', 'count', 'unknown']);

/** Those with which a text goes on. */
export const endingsOf = (joint: Joint, text: string): readonly Ending[] =>
  (endings.get((isNounLike(joint) ? 'noun' : joint) + text.charAt(0)) ?? []).filter(({ kana }) =>
    text.startsWith(kana),
  );
