import { expect, test } from 'vitest';

import { allKana } from './kana';
import { romajiOf } from './romaji';
import { words } from './words';

/** As the charts in classrooms show it, with what is also typed. */
const chart = `
あ a, い i, う u, え e, お o, か ka, き ki, く ku, け ke, こ ko,
さ sa, し shi si, す su, せ se, そ so, た ta, ち chi ti, つ tsu tu, て te, と to,
な na, に ni, ぬ nu, ね ne, の no, は ha, ひ hi, ふ fu hu, へ he, ほ ho,
ま ma, み mi, む mu, め me, も mo, や ya, ゆ yu, よ yo,
ら ra, り ri, る ru, れ re, ろ ro, わ wa, を o wo, ん n,
が ga, ぎ gi, ぐ gu, げ ge, ご go, ざ za, じ ji zi, ず zu, ぜ ze, ぞ zo,
だ da, ぢ ji di, づ zu du, で de, ど do, ば ba, び bi, ぶ bu, べ be, ぼ bo,
ぱ pa, ぴ pi, ぷ pu, ぺ pe, ぽ po,
きゃ kya, きゅ kyu, きょ kyo, しゃ sha sya, しゅ shu syu, しょ sho syo,
ちゃ cha tya, ちゅ chu tyu, ちょ cho tyo, にゃ nya, にゅ nyu, にょ nyo,
ひゃ hya, ひゅ hyu, ひょ hyo, みゃ mya, みゅ myu, みょ myo, りゃ rya, りゅ ryu, りょ ryo,
ぎゃ gya, ぎゅ gyu, ぎょ gyo, じゃ ja zya, じゅ ju zyu, じょ jo zyo,
びゃ bya, びゅ byu, びょ byo, ぴゃ pya, ぴゅ pyu, ぴょ pyo`;

test('the kana are those of the chart, in both scripts', () => {
  const shown = allKana.map(({ kana, romaji, alternateRomaji }) =>
    [kana, romaji, ...alternateRomaji].join(' '),
  );
  expect(shown.slice(0, 104)).toEqual(chart.trim().split(/,\s+/));
  const katakana = allKana.filter(({ script }) => script === 'katakana');
  expect(katakana.map(({ romaji }) => romaji)).toEqual(
    allKana.slice(0, 104).map(({ romaji }) => romaji),
  );
  const letters = new Set(katakana.flatMap(({ kana }) => Array.from(kana)));
  expect(Array.from(letters).sort().join('')).toBe(
    'アイウエオカガキギクグケゲコゴサザシジスズセゼソゾタダチヂツヅテデトドナニヌネノ' +
      'ハバパヒビピフブプヘベペホボポマミムメモャヤュユョヨラリルレロワヲン',
  );
});

test.each([
  ['がっこう', 'gakkou'],
  ['ざっし', 'zasshi'],
  ['マッチ', 'matchi'],
  ['コーヒー', 'koohii'],
  ['パーティー', 'paatii'],
])('%s is read %s', (kana, romaji) => {
  expect(romajiOf(kana)).toBe(romaji);
});

test('every word can be read in romaji', () => {
  const unread = words.filter(({ kana }) => !/^～?[a-z]+～?$/.test(romajiOf(kana)));
  expect(unread.map(({ kana }) => kana)).toEqual([]);
});
