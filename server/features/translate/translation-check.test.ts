import { expect, test } from 'vitest';

import { inKana, withoutReadings } from '../../content/text-tables';
import { translations, translationsOfN4 } from '../../course/translations';
import { compareTranslation, nearestModels } from './translation-check';

const nearestReference = (...asked: Parameters<typeof nearestModels>) =>
  nearestModels(...asked).map(({ said }) => said);

const texts = {
  sari: ['私[わたし]はインドネシア人[じん]です。', '名前[なまえ]はサリです。'],
  umbrella: ['これは私[わたし]の傘[かさ]ではありません。'],
  five: ['明日[あした]は五時[ごじ]に起[お]きなければなりません。'],
  train: ['電車[でんしゃ]で会社[かいしゃ]へ行[い]きます。'],
};

test.each([
  ['sari', '私はインドネシア人です。\n名前はサリです。', 1, 1, 1],
  ['sari', 'インドネシア人です。名前はサリです。', 1, 1, 0.75],
  ['sari', 'わたしはいんどねしあじんです。なまえはさりです。', 1, 1, 0],
  ['sari', '名前はサリです。私はインドネシア人です。', 1, 0.22, 1],
  ['sari', '私の名前はサリです。', 0.47, 0.47, 0.75],
  ['sari', '犬がいます。', 0, 0.22, 0],
  ['sari', '。', 0, 0, 0],
  ['umbrella', 'これは私の傘じゃありません。', 1, 1, 1],
  ['five', 'あしたは5じに起きなければなりません', 1, 1, 0.2],
  ['five', 'あすは5じに起きなければなりません', 1, 1, 0.2],
  ['five', 'あしたは５時に起きなければなりません', 1, 1, 0.4],
  ['train', 'でんしゃでかいしゃにいきます。', 0.85, 0.91, 0],
  ['train', 'でんしゃで　がっこうへ　いきます。', 0.73, 0.77, 0],
] as const)('%s, said as "%s"', (name, answer, score, phoneticScore, kanjiCoverage) => {
  const rounded = (share: number | null) => share && Math.round(share * 100) / 100;
  const compared = compareTranslation(texts[name], answer);
  expect({
    score: rounded(compared.score),
    phoneticScore: rounded(compared.phoneticScore),
    kanjiCoverage: rounded(compared.kanjiCoverage),
  }).toEqual({ score, phoneticScore, kanjiCoverage });
});

const children = '駅[えき]の前[まえ]に子供[こども]がいます。';
const drinks = '毎朝[まいあさ]、お茶[ちゃ]を飲[の]みます。コーヒーは飲[の]みません。';
const sister = '姉[あね]は東京[とうきょう]に住[す]んでいます。';
const lunch = '昼[ひる]にパンを買[か]ってから、友達[ともだち]と公園[こうえん]へ行[い]きます。';
const camera = '直[なお]すより、新[あたら]しいカメラを買[か]うほうが安[やす]いそうです。';

test.each([
  ['犬[いぬ]と猫[ねこ]', '猫と(猫)(と)(鳥)。'],
  [children, '子供が駅の前にいます。'],
  [children, '(前)(の)(駅)(に)子供がいます。'],
  [drinks, 'コーヒーは飲みません。お茶を毎朝飲みます。'],
  [drinks, '毎朝、飲みます(お茶)(を)。コーヒーは飲みません。'],
  [drinks, '毎朝、(コーヒー)(を)飲みます。(お茶)(は)飲みません。'],
  [sister, '私の姉は東京に住んでいます。'],
  [lunch, '友達と昼にパンを買ってから、公園へ行きます。'],
  [lunch, '昼に買ってから(パン)(を)、友達と公園へ行きます。'],
  [sister, '(姉)私は東京に住んでいます。'],
  [camera, '新しいカメラを買うほうが、直すより安いそうです。'],
  [camera, '新しいカメラを(買う)(より)、(直す)(ほう)が安いそうです。'],
])('for %s, the words in brackets are wrong: %s', (reference, marked) => {
  const { paragraphs } = compareTranslation([reference], marked.replace(/[()]/g, ''));
  const words = paragraphs
    .flat()
    .map(({ text, correct, isPunctuation }) => (correct || isPunctuation ? text : `(${text})`));
  expect(words.join('')).toBe(marked);
});

test.each(translations.map(({ japanese }) => [inKana(japanese), japanese]))(
  'who writes %s in kana is as right as in kanji',
  (kana, japanese) => {
    expect(compareTranslation([japanese], kana).score).toBe(1);
  },
);

test.each([
  ...translations.map((one) => [one.source.en, [one]] as const),
  ...translationsOfN4.map(({ slug, sentences }) => [slug, sentences] as const),
])('who says %s in other words that are right is right', (_, sentences) => {
  const last = sentences.map(({ japanese, others }) =>
    others.reduce(
      (text, [part = '', ...instead]) => text.replace(part, instead.at(-1) ?? ''),
      japanese,
    ),
  );
  const written = last.map(withoutReadings).join('\n');
  // Some end their sentences with a new line only.
  for (const one of [written, written.replace(/。\n?/g, '\n')]) {
    expect(compareTranslation(nearestReference(sentences, one), one).score).toBe(1);
  }
});

test.each([
  [lunch, '昼にパンを買った後で、友達と一緒に公園に行きます。', true],
  [lunch, '昼にパンを買ってから、友達が公園へ行きます。', false],
  ['暑[あつ]いですが、窓[まど]が二[ふた]つあります。', '暑いけど、二つの窓があります。', true],
  [
    '映画[えいが]が見[み]たいから、町[まち]に行[い]きます。',
    '映画を見たいので、町へ行きます。',
    true,
  ],
  ['映画[えいが]を見[み]に行[い]きます。', '映画を見へ行きます。', false],
])(
  'where the model is %s, and no variant is named, %s is as good: %s',
  (japanese, written, isGood) => {
    const nearest = nearestReference([{ japanese, others: [] }], written);
    expect(compareTranslation(nearest, written).score === 1).toBe(isGood);
  },
);

test('who puts the parts in another order has still said へ, not に', () => {
  const written = '会社へ電車で行きます。';
  const sentences = translations.filter(({ japanese }) => japanese.includes('電車[でんしゃ]で'));
  expect(compareTranslation(nearestReference(sentences, written), written).score).toBe(1);
});

const all = [...translations, ...translationsOfN4.flatMap(({ sentences }) => sentences)];

/** An answer to the sentences whose models begin so, with the words in brackets that are marked. */
function checked(model: string, written: string) {
  const begins = new RegExp(`^(${model})`);
  const sentences = all.filter(({ japanese }) => begins.test(withoutReadings(japanese)));
  const reference = nearestReference(sentences, written);
  const { score, paragraphs } = compareTranslation(reference, written);
  const lines = paragraphs.map((words) =>
    words.map(({ text, correct }) => (correct ? text : `(${text})`)).join(''),
  );
  return { score, marked: lines.join('\n').replace(/\((\P{L}+)\)/gu, '$1') };
}

test.each([
  ['鍵は', '鍵はかばんの中にある。'],
  ['この店は', 'この店、9時から5時まで開いてるよ。'],
  ['これは', 'これ、俺の傘じゃないよ。友達の。'],
  ['私は', 'インドネシア人です。サリだよ。'],
  ['電車で会社へ', '会社には電車で行ってる。'],
  ['明日、', '明日さ、映画一緒に見ない？'],
  ['この部屋は', 'この部屋小さいけど静かだね。'],
  ['昨日のテスト', '昨日のテスト、難しくなかったんだ。'],
  ['りんごを', 'リンゴ3つと水1つ、お願い。'],
  ['ゆっくり', 'もっとゆっくり話してくれない？'],
  ['姉は', 'おねえちゃんはとうきょうにすんでるの。'],
  ['明日は', '明日5時に起きなきゃいけないんだ。'],
  ['平仮名', '俺、ひらがな読める。'],
  ['宿題は', '宿題もう終わった？ううん、まだだよ。'],
  ['昨日の夜は', '昨日の夜、うるさくしてごめんね。'],
  ['急いだ', '急いだ方がいい。'],
  ['あ、', 'ああ、ドア閉まっちゃった！'],
  ['急いだ|あ、', '急いだ方がいいよ\nあ、ドア閉まっちゃった'],
  [
    '私は|これは私',
    '私はインドネシア人です。わたしのなまえはサリです。これは私の傘ではありません。私の友達の傘です。',
  ],
  ['ケンさんには', 'ケンにはまだ言わないでね。'],
  ['甘すぎない', '甘すぎないケーキが好きなんだって。'],
  ['それなら', 'じゃあ、僕が作っとくよ。'],
  ['熱が下', '熱下がったら料理するね。'],
  ['弟は', '弟、触ってないって言ってるよ。'],
  ['これは', 'これは俺の傘じゃない。これは友達の傘だ。'],
  ['昨日の夜は', '昨日の夜はうるさくて、ごめん。'],
  ['急いだ', 'いそいだほうがいいとおもう。'],
])('to a friend, %s… can be said so: %s', (model, written) => {
  const { score, marked } = checked(model, written);
  expect({ score, marked }).toEqual({ score: 1, marked: expect.not.stringContaining('(') });
});

test.each([
  ['毎朝', '毎朝、お茶を(見ます)。コーヒーは飲みません。'],
  ['熱が下', '熱が(上がったら)、私が料理を作ります。'],
  ['熱が下', '熱が(上がったら)、俺が料理するよ。'],
  ['姉は', '(私)は東京に住んでる。'],
  ['鍵は|駅の前', '鍵はかばんの中に(います)。駅の前に子供がいます。'],
  ['鍵は|駅の前', '鍵はかばんの中に(います)。駅の前に子供が(あります)。'],
  ['鍵は|駅の前', '鍵はかばんの中に(います)\n子供が駅の前にいます'],
  ['鍵は|駅の前', '鍵はかばんの中に(います)駅の前に子供がいます'],
  ['鍵は|駅の前', 'かばんの中に鍵は(います)。'],
  ['電車で会社へ', '電車で会社に(行った)。'],
  ['電車で財布を', '電車で財布(が)なくしちゃった。'],
  ['この部屋は', 'この部屋は小さい(から)、静かだ。'],
  ['昨日のテスト', '昨日のテスト、(難しかった)。'],
  ['来週なら', '(来月)ならいつでもいいよ。'],
  ['電車に', '電車に(間に合わない)。'],
  ['これは', 'これは私の傘(です)。友達の傘じゃ(ない)です。'],
  ['これは', 'これは私の傘(です)。'],
  ['これは', 'これは私の傘(です)。友達の傘です。'],
  ['これは', 'これは私の傘(だ)よ。友達の傘。'],
  [
    '私は|これは私',
    '(私)(の)インドネシア人です。私の名前はサリです。これは私の傘ではありません。(私)の傘です。',
  ],
  [
    '私は|これは私',
    '私はインドネシア人です。私の名前はサリです。これは(傘)ではありません。友達の傘です。',
  ],
  ['明日、', '明日、一緒に映画を(見ません)。'],
  ['宿題は', 'しゅくだいはもう(おわりました)。いいえ、まだです。'],
  ['宿題は', '宿題もう(終わった)。ううん、まだ。'],
  ['平仮名', '平仮名を(読む)。'],
  ['飛行機', '飛行機に(乗った)。'],
  ['甘すぎない', '甘すぎないケーキが好き(です)。'],
  ['直すより', '直すより、新しいカメラを買うほうが(安い)。'],
  ['先生、', '先生、お元気(です)。'],
  ['でも、本を', '(私)は本を読み始めて、全然動かない。'],
  ['先生のおかげで', '先生のおかげで、大学に(入れた)。'],
])('for %s… it is wrong to say %s', (model, marked) => {
  const found = checked(model, marked.replace(/[()]/g, ''));
  expect(found).toEqual({ score: expect.any(Number), marked });
  expect(found.score).toBeLessThan(0.9);
});

test('one wrong particle is enough not to have mastered a text', () => {
  const wrong: { readonly [right: string]: string } = { を: 'に', が: 'を', に: 'を', で: 'を' };
  const mistaken = all.map(({ japanese }) =>
    withoutReadings(japanese).replace(
      /(?<=[\p{Script=Han}ァ-ー])[をがにで](?=[\p{Script=Han}ァ-ー])/u,
      (right) => wrong[right] ?? '',
    ),
  );
  const accepted = mistaken.filter((written, at) => {
    const sentences = all.slice(at, at + 1);
    const isWrong = written !== withoutReadings(sentences[0]?.japanese ?? '');
    return (
      isWrong && compareTranslation(nearestReference(sentences, written), written).score >= 0.9
    );
  });
  expect(accepted).toEqual([]);
});

test('what was said as to a friend is known in the polite form, sentence by sentence', () => {
  const sentences = all.filter(({ unit }) => unit === 'N2');
  const politeFor = (written: string) =>
    nearestModels(sentences, written).flatMap(({ polite }) => polite.map(withoutReadings));
  expect(politeFor('鍵はかばんに入ってるよ。駅の前に子供がいます。')).toEqual([
    '鍵はかばんに入っています。',
  ]);
  expect(politeFor('鍵は机の上にある。駅の前に子供がいる。')).toEqual(['駅の前に子供がいます。']);
});
