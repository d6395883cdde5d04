import { expect, test } from 'vitest';

import { lineGroups } from './line-groups';
import {
  alignReading,
  japaneseSemanticsFor,
  readingLook,
  rubySegmentsFor,
  spokenLabel,
  type RubySegment,
} from './ruby';

/** As in 食(た)べる. */
const written = (segments: readonly RubySegment[]) =>
  segments.map(({ text, reading }) => (reading ? `${text}(${reading})` : text)).join('');

test.each([
  ['食べる', 'たべる', '食(た)べる'],
  ['食べる', 'タベル', '食(タ)べる'],
  ['お茶', 'おちゃ', 'お茶(ちゃ)'],
  ['日本語', 'にほんご', '日本語(にほんご)'],
  ['引き出し', 'ひきだし', '引(ひ)き出(だ)し'],
  ['好き嫌い', 'すききらい', '好(す)き嫌(きら)い'],
  ['人々', 'ひとびと', '人々(ひとびと)'],
  ['消しゴム', 'けしごむ', '消(け)しゴム'],
  ['お母さん', 'かあさん', 'お母さん(かあさん)'],
  ['𠮟る', 'しかる', '𠮟(しか)る'],
  [
    '毎日図書館で勉強します',
    'まいにちとしょかんでべんきょうします',
    '毎日図書館(まいにちとしょかん)で勉強(べんきょう)します',
  ],
  ['母は台所にいます', 'はははだいどころにいます', '母(はは)は台所(だいどころ)にいます'],
  // Readings that belong to another form, or stop too early.
  ['行く', 'いった', '行く(いった)'],
  ['食べる', 'た', '食べる(た)'],
  ['食べる', 'たべるよ', '食べる(たべるよ)'],
  ['食べ物', 'たべ', '食べ物(たべ)'],
  ['山', '', '山'],
  ['カメラ', 'かめら', 'カメラ'],
  ['', 'あ', ''],
])('%s read %s', (text, reading, expected) => {
  const segments = alignReading(text, reading);
  expect(written(segments)).toBe(expected);
  expect(segments.map((segment) => segment.text).join('')).toBe(text);
});

test.each([
  [{ text: '山', reading: '山' }, '山'],
  [{ text: '山', reading: 'yama' }, '山'],
  [{ text: '山', reading: null }, '山'],
  [{ text: '山', reading: 'やま', segments: [] }, '山(やま)'],
  [{ text: '～方', reading: '～かた' }, '～方(かた)'],
  [{ text: '山', reading: 'やま', segments: [{ text: '川', reading: 'かわ' }] }, '川(かわ)'],
  [{}, ''],
])('the segments of %o', (source, expected) => {
  expect(written(rubySegmentsFor(source))).toBe(expected);
});

test.each([
  ['isolated', 'n1', 'passage', true],
  ['answer', 'n5', 'question', false],
  ['carrier', 'n1', 'question', true],
  ['carrier', 'n4', 'passage', true],
  ['carrier', 'n3', 'passage', false],
  ['carrier', null, 'passage', false],
  [null, 'n5', 'question', false],
] as const)('%s %s in a %s may have a reading: %s', (slot, level, surface, isShown) => {
  const look = readingLook({ slot, level, surface }, 'always');
  expect(look).toBe(isShown ? 'shown' : 'none');
});

const word = { slot: 'isolated', level: 'n1' } as const;
const passage = { slot: 'carrier', level: 'n5', surface: 'passage' } as const;
test.each([
  ['an entry', word, null, ['shown', 'shown', 'shown']],
  ['a question', word, false, ['shown', 'waiting', 'kept']],
  ['an answer', word, true, ['shown', 'shown', 'shown']],
  ['a text to read', passage, null, ['shown', 'waiting', 'none']],
] as const)('always, on hover and hidden, the readings of %s', (_, context, isAnswered, looks) => {
  const modes = ['always', 'hover', 'off'] as const;
  expect(modes.map((mode) => readingLook(context, mode, isAnswered))).toEqual(looks);
});

test.each([
  ['食べる', 'たべる', 'isolated', '食べる (たべる)'],
  ['食べる', 'たべる', 'answer', '食べる'],
  ['カメラ', 'かめら', 'isolated', 'カメラ'],
  ['8時', 'はちじ', 'isolated', '8時 (はちじ)'],
  ['～方', '～かた', 'isolated', '～方 (～かた)'],
  ['', '', 'isolated', ''],
] as const)('%s read %s as %s is spoken "%s"', (text, reading, slot, label) => {
  const spoken = japaneseSemanticsFor(rubySegmentsFor({ text, reading }), { slot, level: 'n5' });
  expect(spokenLabel(spoken)).toBe(label);
});

test.each([
  ['食べる', 'たべる', ['食べる']],
  ['お茶', 'おちゃ', ['お茶']],
  ['私のお茶を飲みます', 'わたしのおちゃをのみます', ['私の', 'お茶を', '飲みます']],
  ['昼ご飯を食べる', 'ひるごはんをたべる', ['昼', 'ご飯を', '食べる']],
  ['毎日コーヒーを飲む', 'まいにちこーひーをのむ', ['毎日', 'コーヒーを', '飲む']],
])('%s read %s breaks only between %o', (text, reading, lines) => {
  const groups = lineGroups(alignReading(text, reading));
  expect(groups.map((group) => group.map((segment) => segment.text).join(''))).toEqual(lines);
});

test('a line begins with no closing mark and ends with no opening one', () => {
  const segments = [
    { text: 'これは「' },
    { text: '本', reading: 'ほん' },
    { text: '」。' },
    { text: '本', reading: 'ほん' },
  ];
  const groups = lineGroups(segments).map((group) => group.map(({ text }) => text).join(''));
  expect(groups).toEqual(['これは', '「本」。', '本']);
});
