import { expect, test } from 'vitest';

import { katakanaToHiragana } from '../../src/core/text/kana';
import { readingOf } from '../japanese/tokenizer';
import { dictionary } from './dictionary';
import { kanjiInIndonesian } from './indonesian';
import { listedKanji, listedWords, schoolKanji } from './jisho';
import { allKanji, kanjiByName, kanjiOfN4 } from './kanji';
import { allWords } from './words';

/** Right, but neither dictionary lists them by themselves: counters, days of the month, 家 as うち. */
const knownByTeachers = new Set(
  '家|うち 万|まん ～人|～にん ～人|～じん ～歳|～さい ～中|～じゅう ～語|～ご ～時|～じ ～分|～ふん ～月|～がつ 昨夜|ゆうべ 二日|ふつか 三日|みっか 五日|いつか 九日|ここのか 十日|とおか 二十日|はつか ～君|～くん ～年|～ねん ～日|～にち ～軒|～けん 辺|へん 木綿|もめん この間|このあいだ'.split(
    ' ',
  ),
);

test('every word is written and read as the dictionaries say', async () => {
  const listed = new Set(
    (await listedWords()).map(({ writing, reading }) => `${writing}|${reading}`),
  );
  const doubtful = allWords
    .map(({ writing, kana }) => `${writing}|${kana}`)
    .filter((word) => !knownByTeachers.has(word))
    .filter((word) => {
      const [writing = '', kana = ''] = word.replaceAll('～', '').split('|');
      return !listed.has(`${writing}|${kana}`) && readingOf(writing) !== katakanaToHiragana(kana);
    });
  expect(doubtful).toEqual([]);
});

test.each([
  ['N5', 103, allKanji],
  ['N4', 181, kanjiOfN4],
])(
  'every kanji of %s has the strokes and readings of the dictionary',
  async (level, count, own) => {
    const listed = (await listedKanji()).filter((one) => one.level.startsWith(level));
    expect([own.length, listed.length]).toEqual([count, count]);
    for (const { kanji, strokes, onReadings, kunReadings, meanings } of own) {
      const known = listed.find((one) => one.kanji === kanji);
      const readings = `${known?.onReadings}、${known?.kunReadings}`
        .replaceAll('*', '')
        .replace(/（(.+?)）/g, '.$1')
        .split('、');
      expect([kanji, strokes]).toEqual([kanji, known?.strokes]);
      expect(readings).toEqual(expect.arrayContaining([...onReadings, ...kunReadings]));
      expect([meanings.en.length, meanings.id.length]).not.toContain(0);
    }
  },
);

test('all that there is to look up says in Indonesian what it means', async () => {
  const { words } = await dictionary();
  const inEnglish = words.filter(({ senses }) =>
    senses.some(({ glosses: { en, id } }) => en === id),
  );
  expect(inEnglish.map(({ writing }) => writing)).toEqual([]);
  const kanji = (await schoolKanji()).map((one) => one.kanji);
  const known = new Set([...kanjiByName.keys(), ...kanjiInIndonesian().keys()]);
  expect(kanji.filter((one) => !known.has(one))).toEqual([]);
});

/** Who takes 同じ for a な-adjective says 同じな. */
test('our verbs and adjectives change as the package says', async () => {
  const changing = /^(ichidan verb|godan verb|い adjective|な adjective)$/;
  const { words } = await dictionary();
  const known = words.filter(({ isOurs, entry }) => isOurs && entry !== '');
  const wrong = known.filter(({ entry, senses: [sense] }) =>
    sense?.classes.some((name) => changing.test(name) && !entry.includes(name)),
  );
  expect(known.length).toBeGreaterThan(1000);
  expect(wrong.map(({ writing }) => writing)).toEqual([]);
});
