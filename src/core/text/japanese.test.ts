import { expect, test } from 'vitest';

import { KanaCategory } from '../models/learn';
import { kanaByChar, kanaPoolFor, kanaTable } from './kana-table';
import { romajiToKana } from './romaji';
import { convertBeforeCursor } from './romaji-typing';
import { clozeAnswersFor, isAcceptedAnswer, normalizeClozeAnswer } from './typed-answer';
import { normalizeAnswer } from './word-answer';

const all = { script: null, chars: [], groups: [], categories: [] };

test('the kana table holds every sound in both scripts', () => {
  expect(kanaTable()).toHaveLength(208);
  expect(kanaByChar().size).toBe(208);
  const sizes = KanaCategory.members.map(
    (one) => kanaTable().filter(({ category }) => category === one).length,
  );
  expect(sizes).toEqual([92, 50, 66]);
  for (const entry of kanaTable()) {
    const { kana, romaji } = entry;
    expect(kanaByChar().get(entry.counterpart)).toMatchObject({ counterpart: kana, romaji });
  }
  expect(kanaByChar().get('ヂ')).toEqual({
    kana: 'ヂ',
    romaji: 'di',
    script: 'katakana',
    category: 'dakuten',
    row: 'ダ行',
    counterpart: 'ぢ',
    alternatives: ['dji', 'ji'],
  });
});

test('a lesson takes its kana from the table', () => {
  const kanaOf = (part: object) => kanaPoolFor({ ...all, ...part }).map(({ kana }) => kana);
  expect(kanaOf({ chars: ['ア', 'x', 'ア'], script: 'hiragana' })).toEqual(['ア', 'ア']);
  expect(kanaOf({ groups: ['か行', 'わ行'] }).join('')).toBe('かきくけこわをん');
  const combos = kanaPoolFor({ ...all, script: 'katakana', categories: ['combo'] });
  expect(combos).toHaveLength(33);
  expect(new Set(combos.map(({ row }) => row)).size).toBe(11);
  expect(kanaOf({})).toHaveLength(208);
});

test.each([
  ['konnichiha', 'こんにちは'],
  ['kitte', 'きって'],
  ['matcha', 'まっちゃ'],
  ["kan'i", 'かんい'],
  ['kani', 'かに'],
  ['tanni', 'たんに'],
  ['shinbun', 'しんぶn', 'しんぶん'],
  ['ra-men', 'らーめn', 'らーめん'],
  ['nn', 'んn', 'んん'],
  ['KYOU', 'きょう'],
  ['wo o di ji du zu', 'を お ぢ じ づ ず'],
  ['xtsultuxaxka', 'っっぁゕ'],
  ['cat 123 abc', 'cあt 123 あbc'],
  ['カタかな語', 'カタかな語'],
])('%s is typed for %s', (romaji, kana, whole = kana) => {
  expect(romajiToKana(romaji)).toBe(kana);
  expect(romajiToKana(romaji, { complete: true })).toBe(whole);
});

test.each([
  ['nyannko', 'にゃんんこ'],
  ['nyanko', 'にゃんこ'],
  ['gakkou', 'がっこう'],
  ['onna', 'おんな'],
  ['matcha', 'まっちゃ'],
  ["hon'ya", 'ほんや'],
  ['gakkō', 'がっこー'],
  ['sammai', 'さんまい'],
])('%s becomes kana letter by letter', (romaji, kana) => {
  const typed = Array.from(romaji).reduce(
    ({ text }, letter) => convertBeforeCursor({ text: text + letter, cursor: text.length + 1 }),
    { text: '', cursor: 0 },
  );
  expect(typed).toEqual({ text: kana, cursor: kana.length });
});

test('what stands behind the cursor is left alone', () => {
  const field = { text: 'nekoko', cursor: 4 };
  expect(convertBeforeCursor(field)).toEqual({ text: 'ねこko', cursor: 2 });
  const kana = { text: 'ねこko', cursor: 2 };
  expect(convertBeforeCursor(kana)).toBe(kana);
});

test.each([
  ['ｶﾞｯｺｳ', 'ガッコウ', true],
  ['ｶ ﾞｯｺｳ', 'ガッコウ', false],
  ['か゛っこう', 'がっこう', true],
  ['は\u309a', 'ぱ', true],
  ['ウ\u3099', 'ヴ', true],
  ['ゝ゛', 'ゞ', true],
  ['ＡＢＣ　ｄｅ', 'A B C D E', true],
  ['がっこう', 'ガッコウ', false],
  ['がっこう。', 'がっこう', false],
  ['①', '1', false],
  [' ', '', true],
])('in a lesson, %j is an answer where %j is asked: %s', (typed, accepted, isRight) => {
  expect(isAcceptedAnswer(typed, ['x', accepted])).toBe(isRight);
  expect(isAcceptedAnswer(typed, [])).toBe(false);
});

test('on a card, the script does not count', () => {
  expect(normalizeClozeAnswer(' ｶ゛ッコ　ｳ')).toBe('がっこう');
});

test.each([
  ['dewa arimasen', 'ではありません'],
  ['ではarimasen', 'ではありません'],
  ['wa', 'は'],
  ['Ｈａ', 'は'],
  ['o kudasai', 'をください'],
  ['e', 'へ'],
  ['owatta', 'おわった'],
  ['ikō', 'いこう'],
  ['わ', 'は', false],
  ['おください', 'をください', false],
])('on a card, %s may stand for %s', (typed, answer, may = true) => {
  expect(clozeAnswersFor(typed).includes(answer)).toBe(may);
});

test.each([
  ['たべる', 'Ｔａｂｅｒｕ', ' taberu! ', 'た・べる', 'taberu'],
  ['らあめん', 'ラーメン', 'ra-men', 'らあめん', 'ﾗｰﾒﾝ'],
  ['とうきょう', 'toukyou', 'tookyoo', 'tōkyô', 'トーキョー', 'とうきょう'],
  ['しんぶん', 'shinbun', 'shimbun', 'sinbunn', 'しmぶn'],
  ['こんにちは', "kon'nichiha", 'こんにちは。'],
  ['ちじむ', 'ちぢむ', 'chijimu', 'tidimu'],
  ['がっこう', 'ｶﾞｯｺｳ', 'か゛っこう', 'ka゛kkou'],
  ['ぱあちい', 'パーティー', 'paatii', 'pa-ti-'],
  ['きおつける', 'きをつける', 'ki o tsukeru', 'kiwotsukeru'],
  ['せんせい', 'せんせえ', 'sensei', 'SENSEE'],
  ['おうお', 'おおお'],
  ['かああ', 'かーー'],
  ['じいずう', 'ぢーづー'],
  ['か', 'ーか'],
  ['ん', 'んー', 'n'],
  ['ほん', 'hon', 'hon '],
  ['', '', ' 、。…', '（！）'],
  ['😀', '😀'],
])('as a word, %j is also typed %j', (normal, ...typed) => {
  for (const one of typed) expect(normalizeAnswer(one)).toBe(normal);
});
