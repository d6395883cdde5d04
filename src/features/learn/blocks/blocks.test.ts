/*
 * Checks the rules behind the lesson blocks without drawing anything: judging typed romaji,
 * choosing drill questions, filling gaps and patterns, ordering choices and preparing readings for
 * the voice. Blocks are mostly given as loose JSON and read by readLessonBlock, so the tests also
 * cover what the reader makes of incomplete data. The small helpers at the top turn single kana
 * into table entries and pools.
 */
import { expect, test } from 'vitest';

import { kanaByChar, kanaPoolFor, type KanaEntry } from '../../../core/text/kana-table';
import { readLessonBlock, type LessonBlockName, type LessonBlockOf } from '../data/lesson-block';
import { speakerSides } from './conversation-scene';
import { aroundBlanks, fillBlanks, hasBlank } from './fill-the-scene';
import { spokenReadingText } from './kanji-card-body';
import {
  comboKey,
  comboTotal,
  firstChoices,
  patternSentence,
  patternTranslation,
  splitPatternTemplate,
} from './pattern-matrix';
import { personaOptions } from './persona-options';
import {
  drillAccuracy,
  drillOptionsFor,
  drillQuestionCount,
  drillQuestions,
  judgeTypedRomaji,
} from './recognition-drill';
import { allSlotsFilled, fillSelfIntroTemplate } from './self-intro';
import { splitAnswerAlternatives } from './vocabulary-item';

/**
 * The name serves the type alone and is not compared with the JSON, so the two have to be kept in
 * step by hand.
 */
const read = <Name extends LessonBlockName>(_name: Name, json: object) =>
  readLessonBlock(json) as LessonBlockOf<Name>;
const entryOf = (kana: string) => kanaByChar().get(kana) as KanaEntry;
const poolOf = (...chars: string[]) =>
  kanaPoolFor({ script: null, chars, groups: [], categories: [] });

test.each([
  ['し', ' SHI ', true],
  ['し', 'si', true],
  ['し', 'し', false],
  ['し', 'ｓｈｉ', false],
  ['お', 'ō', false],
  ['ぢ', 'ji', true],
  ['ぢ', 'dji', true],
  ['ぢ', 'chi', false],
  ['ん', 'nn', true],
  ['あ', ' ', false],
])('%s typed as "%s" is right: %s', (kana, typed, isRight) => {
  // Spaces and capitals are forgiven, and other common spellings such as si and dji count. Kana,
  // full-width letters and long vowel marks do not.
  expect(judgeTypedRomaji(entryOf(kana), typed)).toBe(isRight);
});

test('a drill offers up to four romaji, of which one is right', () => {
  // か and カ share the romaji ka, which is offered once. With ji left out, six kana give three
  // options.
  const options = drillOptionsFor(entryOf('ぢ'), poolOf('ぢ', 'じ', 'ジ', 'か', 'カ', 'さ'));
  expect([...options].sort()).toEqual(['di', 'ka', 'sa']); // ji would be right as well
  expect(drillOptionsFor(entryOf('あ'), kanaPoolFor({ ...noChart })).length).toBe(4);
  // A pool with no other kana leaves just the right answer.
  expect(drillOptionsFor(entryOf('あ'), poolOf('あ'))).toEqual(['a']);
});
/**
 * Declared after the test that uses it, which works because the test body runs once the module has
 * loaded.
 */
const noChart = { script: null, chars: [], groups: [], categories: [] };

test.each([
  [10, 5],
  [0, 5],
  [null, 5],
  [-1, 5],
  [2, 2],
])('a session of %s asks %s of five kana, none twice', (sessionSize, count) => {
  const pool = poolOf('あ', 'い', 'う', 'え', 'お');
  // More than the pool holds is cut to its size, and 0, null and -1 mean the whole pool. The set
  // below would be smaller if a kana came twice.
  const questions = drillQuestions(pool, drillQuestionCount({ sessionSize }, pool));
  expect(new Set(questions.map(({ entry }) => entry.kana)).size).toBe(count);
});

test.each([
  [7, 8, 88],
  [1, 8, 13],
  [2, 3, 67],
  [0, 0, 0],
])('%s of %s is %s percent', (right, count, percent) => {
  // Rounded to the nearest whole: 7 of 8 is 87.5 and becomes 88. Nothing asked gives 0, not NaN.
  expect(drillAccuracy(right, count)).toBe(percent);
});

test('a gap has at least two low lines, and an answer that is known', () => {
  const panels = read('ComicBubbleFillBlock', {
    type: 'comic_bubble_fill',
    panels: [
      { japanese: '＿＿と__。', acceptedAnswers: ['$&'] },
      { japanese: '＿＿。', acceptedAnswers: [] },
      { japanese: 'a_b', acceptedAnswers: ['x'] },
      { acceptedAnswers: ['x'] },
    ],
  }).panels;
  // In order: a good panel, one without an answer, one with a single low line, and one without a
  // sentence.
  expect(panels.map(hasBlank)).toEqual([true, false, false, false]);
  // There is one more piece than there are gaps. A line that starts with a gap has an empty first
  // piece, so a field can be put before each later piece.
  expect(aroundBlanks('＿＿と__。')).toEqual(['', 'と', '。']);
  // In a replacement string $& would insert the matched low lines, so the answer has to be put in
  // literally.
  expect(fillBlanks('＿＿と__。', '$&')).toBe('$&と$&。');
});

test('a pattern keeps markers without a slot, and counts each combination once', () => {
  const block = read('PatternMatrixBlock', {
    type: 'pattern_matrix',
    template: '{2}は{1}です{9}{ 1}{1}',
    slots: [
      { position: 2, alternatives: [{ japanese: '私', translation: 'I' }, { japanese: '友達' }] },
      { position: 1, alternatives: [{ japanese: '学生', translation: 'a student' }] },
      { position: 3, alternatives: [] },
    ],
  });
  // Numbers are slots and strings are plain text. {9} has no slot and { 1} has a space, so both
  // stay as written.
  expect(splitPatternTemplate(block)).toEqual([2, 'は', 1, 'です', '{9}', '{ 1}', 1]);
  const choices = firstChoices(block);
  expect(patternSentence(block, choices)).toBe('私は学生です{9}{ 1}学生');
  expect(patternTranslation(block, choices)).toBe('I · a student');
  // Slot 1 has no choice and falls back to its first alternative. 友達 has no translation and is
  // left out, with no separator remaining.
  expect(patternTranslation(block, new Map([[2, 1]]))).toBe('a student');
  // An index beyond the list still gives a word, here 友達.
  expect(patternSentence(block, new Map([[2, 9]]))).toMatch(/^友達は学生/);
  // Sorted by position, so the same choices made in another order give the same key. The total
  // below is 2 × 1: the slot without alternatives does not turn it into 0.
  expect(comboKey(new Map([[2, 3], [1, 0]]))).toBe('1:0,2:3'); // prettier-ignore
  expect(comboTotal(block)).toBe(2);
});

test('the choices of a question keep their order and hold no answer twice', () => {
  const options = personaOptions('は', ['です', 'は', 'さん', 'です']);
  expect([...options].sort()).toEqual(['さん', 'です', 'は']);
  // The same question gives the same order again, so drawing it anew does not move the choices.
  expect(personaOptions('は', ['です', 'は', 'さん', 'です'])).toEqual(options);
  const first = ['は', 'です', 'さん', 'が'].map(
    (right) => personaOptions(right, ['a', 'b', 'c'])[0],
  );
  // If the right answer came first for all four, its place would give it away.
  expect(first).not.toEqual(['は', 'です', 'さん', 'が']);
});

test.each([
  [{}, 'わたしは＿＿＿です。{お国}＿＿＿', false],
  [{ name: ' ' }, 'わたしは＿＿＿です。{お国}＿＿＿', false],
  [{ name: ' サリ ' }, 'わたしはサリです。{お国}＿＿＿', true],
])('an introduction with %o', (values, sentence, isWhole) => {
  const written = new Map(Object.entries(values));
  // Values are trimmed, and one of spaces alone counts as missing. {other} becomes low lines even
  // without a slot, while {お国} is no marker and stays.
  expect(fillSelfIntroTemplate('わたしは{name}です。{お国}{other}', written)).toBe(sentence);
  const { slots } = read('SelfIntroBuilderBlock', {
    type: 'self_intro_builder',
    slots: [{ key: 'name' }],
  });
  // Asks about the slots of the block alone: with name filled it is whole, although {other} is
  // still open in the sentence.
  expect(allSlotsFilled({ slots }, written)).toBe(isWhole);
});

test.each([
  ['にほん／ にっぽん', ['にほん', 'にっぽん']],
  ['nihon/', []],
  [null, []],
])('the reading %s is spoken as %o', (reading, spoken) => {
  // Both widths of the slash separate readings, and spaces around them go. Romaji is not passed on
  // to the voice, so 'nihon/' gives nothing.
  expect(splitAnswerAlternatives({ reading })).toEqual(spoken);
});

test('a reading is spoken whole, without its marks', () => {
  // The hyphen and the wave mark where a reading attaches and are not spoken. Okurigana is added
  // at the end: か and える give かえる.
  expect(spokenReadingText({ kana: '-か', okurigana: 'える' })).toBe('かえる');
  expect(spokenReadingText({ kana: 'ひと～', okurigana: null })).toBe('ひと');
});

test('speakers sit left and right by turns', () => {
  const lines = ['A', 'B', 'A', 'C'].map((speakerId) => ({ speakerId }));
  const sides = speakerSides(lines);
  // True and false alternate by first appearance, not by line: A is true, B false, C true. A keeps
  // its side in the third line, so C follows on the same one.
  expect(lines.map(({ speakerId }) => sides.get(speakerId))).toEqual([true, false, true, true]);
});
