import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';

import initSqlJs from 'sql.js';
import { expect, test } from 'vitest';

import { katakanaToHiragana } from '../../src/core/text/kana';
import { allKanji } from './kanji';
import { readingOf } from './tokenizer';
import { words } from './words';

/** Right, but neither dictionary lists them by themselves: counters, days of the month, 家 as うち. */
const knownByTeachers = new Set(
  '家|うち 万|まん ～人|～にん ～人|～じん ～歳|～さい ～中|～じゅう ～語|～ご ～時|～じ ～分|～ふん ～月|～がつ 昨夜|ゆうべ 二日|ふつか 三日|みっか 五日|いつか 九日|ここのか 十日|とおか 二十日|はつか'.split(
    ' ',
  ),
);

test('every word is written and read as the dictionaries say', async () => {
  const listed = await dictionaryWords();
  const doubtful = words
    .map(({ writing, kana }) => `${writing}|${kana}`)
    .filter((word) => !knownByTeachers.has(word))
    .filter((word) => {
      const [writing = '', kana = ''] = word.replaceAll('～', '').split('|');
      return !listed.has(`${writing}|${kana}`) && readingOf(writing) !== katakanaToHiragana(kana);
    });
  expect(doubtful).toEqual([]);
});

test('every kanji has the strokes and readings of the dictionary', async () => {
  const listed = new Map(
    (await rows('select kanji, strokes, reg_on, reg_kun from kanjidict')).map(
      ([kanji, ...rest]) => [String(kanji), rest.map(String)],
    ),
  );
  expect(allKanji).toHaveLength(103);
  for (const { kanji, strokes, onReadings, kunReadings } of allKanji) {
    const [count, ...readings] = listed.get(kanji) ?? [];
    const known = readings
      .join('、')
      .replaceAll('*', '')
      .replace(/（(.+?)）/g, '.$1')
      .split('、');
    expect([kanji, strokes]).toEqual([kanji, Number(count)]);
    expect(known).toEqual(expect.arrayContaining([...onReadings, ...kunReadings]));
  }
});

async function dictionaryWords(): Promise<ReadonlySet<string>> {
  const words = await rows(
    `select okurigana, reading from edict union select jukugo, reading from jukugo
     union select compverb, reading from compverbs`,
  );
  return new Set(words.map(([word, reading]) => `${String(word)}|${String(reading)}`));
}

async function rows(query: string): Promise<readonly (readonly unknown[])[]> {
  const SQL = await initSqlJs();
  const file = createRequire(import.meta.url).resolve('jisho/data/kanjidb.sqlite');
  return new SQL.Database(readFileSync(file)).exec(query)[0]?.values ?? [];
}
