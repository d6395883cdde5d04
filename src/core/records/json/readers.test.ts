import { describe, expect, test } from 'vitest';

import { readLocalizedText } from '../../models/system';
import { readClientConfig } from '../../system/client-config';
import { int, list, optional, text } from '../kinds';
import { record } from '../record';
import { parseJson, wholeOrNull } from './parse';
import {
  droppingReader,
  ifPresent,
  lenientReader,
  listOf,
  listOrNull,
  needed,
  or,
} from './readers';
import {
  dateOrNull,
  filledOrNull,
  intOrNull,
  readJsonInt,
  readOptionalDouble,
  stringOrNull,
  trimmedOrNull,
} from './values';

describe('JSON values', () => {
  test.each([
    [
      readJsonInt,
      [
        [7.99, 7],
        [-0.5, 0],
        ['7', null],
        [true, null],
        [null, null],
      ],
    ],
    [
      intOrNull,
      [
        [' 42 ', 42],
        ['+3', 3],
        ['-3', -3],
        ['0x1F', 31],
        ['4.0', null],
        ['', null],
        [-3.9, -3],
      ],
    ],
    [
      readOptionalDouble,
      [
        ['0.75', 0.75],
        [2, 2],
        ['', null],
        ['0x10', null],
        ['Infinity', null],
      ],
    ],
    [
      stringOrNull,
      [
        [' ', ' '],
        ['', null],
        [5, null],
      ],
    ],
    [
      trimmedOrNull,
      [
        [' a ', 'a'],
        [' ', null],
      ],
    ],
    [
      filledOrNull,
      [
        [' a ', ' a '],
        [' ', null],
      ],
    ],
    [
      dateOrNull,
      [
        ['2024-05-01T10:00:00+07:00', Date.UTC(2024, 4, 1, 3)],
        ['2024-05-01', new Date(2024, 4, 1).getTime()],
        ['May 1, 2024', null],
        ['yesterday', null],
      ],
    ],
  ] as const)('%o', (read, cases) => {
    for (const [json, value] of cases) expect(read(json)).toBe(value);
  });
});

class Choice extends record('Choice', { name: text, kana: optional(text), steps: list(int) }) {}

const rules = {
  kana: ifPresent(stringOrNull),
  steps: listOf(wholeOrNull),
};
const readChoice = lenientReader(Choice, { ...rules, name: or(stringOrNull, '?') });
const readNamedChoice = droppingReader(Choice, { ...rules, name: needed(filledOrNull) });

describe('record readers', () => {
  test('give defaults where a value is missing or wrong', () => {
    expect(`${readChoice({ name: 5, kana: '' })}`).toBe('Choice(name: ?, kana: null, steps: [])');
    expect(readChoice('nothing')).toEqual(readChoice({}));
  });

  test('that drop leave out what lacks a needed field', () => {
    const given = [{ name: 'a' }, { name: ' ' }, 7, { name: 'b' }];
    const names = listOrNull(readNamedChoice)(given, '', {})?.map(({ name }) => name);
    expect(names).toEqual(['a', 'b']);
    expect(listOrNull(readNamedChoice)({}, '', {})).toBeNull();
  });

  test.each([
    [' Halo ', 'LocalizedText(en: Halo, id: Halo)'],
    [{ en: 'Hi', id: '' }, 'LocalizedText(en: Hi, id: Hi)'],
    [{ en: 5, id: 'Hai' }, 'LocalizedText(en: Hai, id: Hai)'],
    [{ en: ' ' }, 'null'],
    [7, 'null'],
  ])('a text in two languages from %j', (json, text) => {
    expect(String(readLocalizedText(json))).toBe(text);
  });

  test('tell integers from numbers written with a fraction', () => {
    const json = '{ "steps": [1, "2", 3.0, 1e3, 4] }';
    expect(readChoice(parseJson(json)).steps).toEqual([1, 4]);
  });

  test('read a key in two ways', () => {
    const read = (minimum: unknown) => readClientConfig({ 'mobile.minSupportedVersion': minimum });
    expect(read(120)).toMatchObject({ minSupportedBuild: 120, 'mobile.minSupportedVersion': null });
    expect(read('1.4.0')).toMatchObject({ minSupportedBuild: null });
    expect(read(120).toJson()).toMatchObject({ 'mobile.minSupportedVersion': '' });
  });
});
