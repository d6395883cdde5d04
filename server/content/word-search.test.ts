import { expect, test } from 'vitest';

import { searchWords } from './word-search';

const found = async (text: string, count = 1) =>
  (await searchWords(text)).slice(0, count).map(({ writing }) => writing);

test.each([
  ['猫', '猫'],
  ['ねこ', '猫'],
  ['ネコ', '猫'],
  ['ﾈｺ', '猫'],
  ['neko', '猫'],
  ['NEKO', '猫'],
  ['cat', '猫'],
  ['kucing', '猫'],
  ['taberu', '食べる'],
  ['eat', '食べる'],
  ['to eat', '食べる'],
  ['makan', '食べる'],
  ['beli', '買う'],
  ['tulis', '書く'],
  ['bicara', '話す'],
  ['gakkou', '学校'],
  ['gakko', '学校'],
  ['tokyo', '東京'],
  ['ra-men', '拉麺'],
  ['ko-hi-', 'コーヒー'],
  ['koohii', 'コーヒー'],
  ['paatii', 'パーティー'],
  ['fooku', 'フォーク'],
  ['shinbun', '新聞'],
  ['sinbun', '新聞'],
  ['shimbun', '新聞'],
  ['gakkō', '学校'],
  ['konya', '今夜'],
  ["kin'en", '禁煙'],
  ['kinen', '記念'],
  ['benkyou suru', '勉強する'],
  ['とうきょう', '東京'],
  ['konnichiwa', 'こんにちは'],
  ['食べました', '食べる'],
  ['猫\ud842', '猫'],
  ['山田さんの本', '～さん'],
  ['日本語', '日本語'],
  ['pergi ke', undefined],
  ['😀', undefined],
  ['\ud842', undefined],
  ['<b>', undefined],
  ['.*', undefined],
])('%s finds %s', async (text, writing) => {
  expect((await found(text))[0]).toBe(writing);
});
