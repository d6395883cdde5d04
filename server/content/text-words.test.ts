import { expect, test } from 'vitest';

import { katakanaToHiragana } from '../../src/core/text/kana';
import { inKana, withoutReadings } from './text-tables';
import { textWords } from './text-words';

const letters = (text: string): string => katakanaToHiragana(text).replace(/[^\p{L}]/gu, '');

test.each([
  // Where one word ends and the next begins
  '今日[きょう]本屋[ほんや]に行[い]って、昨日[きのう]本[ほん]を返[かえ]した。',
  '日曜日[にちようび]本屋[ほんや]で会[あ]う。日本[にほん]の本[ほん]は高[たか]い。',
  '毎日[まいにち]薬[くすり]を飲[の]み、七時[しちじ]家[いえ]を出[で]る。',
  '今朝[けさ]寝坊[ねぼう]した。洗濯物[せんたくもの]入[い]れといて。',
  '広島市[ひろしまし]中区[なかく]に住[す]んでいます。',
  'お米[こめ]を三十分[さんじゅっぷん]水[みず]につける。卵[たまご]を二[ふた]つ割[わ]る。',
  // Numbers and days
  '二[に]、三日[さんにち]様子[ようす]を見[み]て、四[し]、五人[ごにん]で来[く]る。',
  '二三日[にさんにち]休[やす]む。五月[ごがつ]二十三日[にじゅうさんにち]に帰[かえ]る。',
  '二[に]、三十分[さんじゅっぷん]待[ま]つ。五[ご]、六日[ろくにち]かかる。',
  '六月[ろくがつ]一日[ついたち]は一日中[いちにちじゅう]雨[あめ]だった。',
  '二年[にねん]一組[いちくみ]は三階[さんがい]、四足[よんそく]の靴[くつ]、年[ねん]に二回[にかい]',
  '十分[じゅっぷん]おきに来[く]る。十分[じゅっぷん]くらい待[ま]つ。時間[じかん]は十分[じゅうぶん]ある。',
  '七五三[しちごさん]の写真[しゃしん]',
  // One writing, several words
  '店[みせ]が開[あ]く。会[かい]を開[ひら]く。口[くち]を開[あ]けて。',
  'このカレーは辛[から]い。一人[ひとり]で暮[く]らすのは辛[つら]い。',
  'お腹[なか]が空[す]いた。席[せき]が空[あ]いた。',
  '分[わ]かる方[かた]はいますか。早[はや]く寝[ね]た方[ほう]がいい。読[よ]み方[かた]、先生方[せんせいがた]',
  '市場[いちば]で魚[さかな]を買[か]う。株式[かぶしき]市場[しじょう]が下[さ]がる。',
  '表[おもて]に名前[なまえ]、裏[うら]に住所[じゅうしょ]を書[か]く。この表[ひょう]を見[み]る。',
  '食事[しょくじ]の後[あと]で話[はな]す。三日後[みっかご]、晴[は]れ後[のち]曇[くも]り',
  'お忙[いそが]しい中[なか]、今週中[こんしゅうちゅう]に、世界中[せかいじゅう]で',
  '絵[え]を描[か]く。夜[よ]が明[あ]ける。お金[かね]がない。金[かね]を借[か]りる。',
])('%s is read as written above it', async (text) => {
  const words = await textWords(withoutReadings(text));
  expect(letters(words.map(({ reading }) => reading).join(''))).toBe(letters(inKana(text)));
});

test.each([
  // Who writes kana means what is usual: somebody is there, and the throat is dry.
  ['いぬがいる', '犬 いる'],
  ['のどがかわいた', 'のど 渇く'],
  ['つくえのうえにほんがあります', '机 上 本 ある'],
  ['あついおゆをわかし、はしでたべる', '熱い お湯 沸かす はし 食べる'],
  ['ゆきがつもりました', '雪 積もる'],
  ['びよういんでかみをきりました', '美容院 髪 切る'],
  // Learners know the kanji of some words, and of parts of them.
  ['うちの犬は毎日にわで遊ぶ', '家 犬 毎日 庭 遊ぶ'],
  ['にくは食べません', '肉 食べる'],
  ['飲みものの買いかたを聞く', '飲み物 買い方 聞く'],
  ['電車に間にあわない', '電車 間に合う'],
  // Inflected words, and words that stand for others
  ['雪が積もり、三日たった', '雪 積もる 三日 経つ'],
  ['ご迷惑をおかけします', '迷惑 かける する'],
  ['冷たい皿と酒', '冷たい お皿 お酒'],
])('the words of %s are %s', async (text, expected) => {
  const words = await textWords(text);
  expect(words.flatMap(({ word }) => word?.writing ?? []).join(' ')).toBe(expected);
});
