import { expect, test } from 'vitest';

import { inKana, withoutReadings } from '../../content/text-tables';
import { translations, translationsOfN4 } from '../../course/translations';
import { compareTranslation, nearestReference } from './translation-check';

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
  ['sari', '私の名前はサリです。', 0.64, 0.47, 0.75],
  ['sari', '犬がいます。', 0, 0.22, 0],
  ['sari', '。', 0, 0, 0],
  ['umbrella', 'これは私の傘じゃありません。', 1, 1, 1],
  ['five', 'あしたは5じに起きなければなりません', 1, 1, 0.2],
  ['five', 'あすは5じに起きなければなりません', 1, 1, 0.2],
  ['five', 'あしたは５時に起きなければなりません', 1, 1, 0.4],
  ['train', 'でんしゃでかいしゃにいきます。', 0.93, 0.91, 0],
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
  [camera, '新しいカメラを(買う)(より)、(直す)ほうが安いそうです。'],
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
  expect(compareTranslation(nearestReference(sentences, written), written).score).toBe(1);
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
