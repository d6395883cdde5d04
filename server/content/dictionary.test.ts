import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';

import { TokenizerBuilder } from 'lindera-wasm-nodejs-ipadic';
import initSqlJs from 'sql.js';
import { expect, test } from 'vitest';

import { words } from './words';

/** Right, but neither dictionary lists them by themselves: counters, days of the month, 家 as うち. */
const knownByTeachers = new Set(
  '家|うち 万|まん ～人|～にん ～歳|～さい ～中|～じゅう ～語|～ご ～時|～じ ～分|～ふん 昨夜|ゆうべ 二日|ふつか 三日|みっか 五日|いつか 九日|ここのか 十日|とおか 二十日|はつか'.split(
    ' ',
  ),
);

test('every word is written and read as the dictionaries say', async () => {
  const listed = await dictionaryWords();
  const readingOf = reader();
  const doubtful = words
    .map(({ writing, kana }) => `${writing}|${kana}`)
    .filter((word) => !knownByTeachers.has(word))
    .filter((word) => {
      const [writing = '', kana = ''] = word.replaceAll('～', '').split('|');
      return !listed.has(`${writing}|${kana}`) && readingOf(writing) !== inHiragana(kana);
    });
  expect(doubtful).toEqual([]);
});

async function dictionaryWords(): Promise<ReadonlySet<string>> {
  const SQL = await initSqlJs();
  const file = createRequire(import.meta.url).resolve('jisho/data/kanjidb.sqlite');
  const [result] = new SQL.Database(readFileSync(file)).exec(
    `select okurigana, reading from edict union select jukugo, reading from jukugo
     union select compverb, reading from compverbs`,
  );
  return new Set(result?.values.map(([word, reading]) => `${word}|${reading}`));
}

function reader(): (word: string) => string {
  const builder = new TokenizerBuilder();
  builder.setDictionary('embedded://ipadic');
  builder.setMode('normal');
  const tokenizer = builder.build();
  return (word) => {
    const tokens = tokenizer.tokenize(word) as { readonly reading: string }[];
    return inHiragana(tokens.map(({ reading }) => reading).join(''));
  };
}

const inHiragana = (text: string) =>
  text.replace(/[ァ-ヶ]/g, (letter) => String.fromCharCode(letter.charCodeAt(0) - 0x60));
