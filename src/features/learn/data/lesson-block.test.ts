import { expect, test } from 'vitest';

import { readLessonBlock } from './lesson-block';

const missing = {
  'a number': 7,
  'a text': 'heading',
  nothing: null,
  'no type': {},
  'an empty one': { type: '' },
};

test.each(Object.entries(missing))('%s is an unknown block without a type', (_, value) => {
  expect(readLessonBlock(value)).toEqual({ is: 'UnknownBlock', type: '' });
});

test.each([
  { type: 'Heading' },
  { type: 'constructor' },
  { type: 'section_marker', phase: 'renshuuA' },
  { type: 'video', provider: 'elsewhere', videoId: 'a' },
  { type: 'video', provider: 'vimeo' },
])('%j cannot be shown', ({ type, ...rest }) => {
  expect(readLessonBlock({ type, ...rest })).toEqual({ is: 'UnknownBlock', type });
});

test.each([
  [
    { type: 'heading', level: 0 },
    { level: 1, text: '' },
  ],
  [{ type: 'heading', level: 7 }, { level: 3 }],
  [{ type: 'heading', level: 2.9 }, { level: 2 }],
  [{ type: 'heading', level: '3' }, { level: 2 }],
  [
    { type: 'callout', variant: 'loud', density: 1 },
    { variant: 'info', density: 'essential' },
  ],
  [
    { type: 'vocabulary_list', items: [{ reading: 'いぬ' }, { japanese: '犬' }] },
    {
      previewCount: 6,
      layout: 'list',
      items: [{ japanese: '犬', translation: '', register: null }],
    },
  ],
  [
    { type: 'section_marker', phase: 'renshuu_a', density: 5 },
    { phase: 'renshuuA', density: null },
  ],
  [{ type: 'section_marker', phase: 'kaiwa', density: 'thick' }, { density: 'essential' }],
  [{ type: 'comic_bubble_fill', panels: [{}, 4] }, { panels: [{ speakerId: '', japanese: null }] }],
  [
    { type: 'persona_drill', checkType: 'Fill', readings: { 犬: 'いぬ', 猫: 2 } },
    {
      checkType: 'multipleChoice',
      readings: new Map([['犬', 'いぬ']]),
    },
  ],
  [{ type: 'self_intro_builder', slots: [{ key: 'name' }] }, { slots: [{ label: 'name' }] }],
  [
    { type: 'kana_chart', script: 'latin', categories: ['combo', 'x'], showRomaji: null },
    {
      chart: { script: null, chars: [], groups: [], categories: ['combo'] },
      showRomaji: true,
    },
  ],
  [
    { type: 'kana_drill', passAccuracy: 150, modes: ['typing', 'x'] },
    { passAccuracy: 100, modes: ['typing'] },
  ],
  [
    { type: 'kana_drill', passAccuracy: -5, smartRepeat: false },
    {
      passAccuracy: 0,
      smartRepeat: false,
      modes: ['multipleChoice', 'typing'],
    },
  ],
  [
    {
      type: 'kanji_card',
      cards: [
        { char: '犬', meaning: { en: 'dog', id: 'anjing' }, yomi: [{ kana: 'ケン', kind: 'on' }] },
      ],
    },
    {
      cards: [
        {
          char: '犬',
          meaning: 'anjing',
          story: null,
          yomi: [{ kana: 'ケン', isOn: true, rare: false }],
        },
      ],
    },
  ],
  [
    { type: 'kanji_card', cards: [{ char: '犬', meaning: { en: 'dog', id: '' } }] },
    { cards: [{ meaning: 'dog' }] },
  ],
  [
    {
      type: 'reading_drill',
      items: [
        { id: 'a', segments: [{ kana: 'い' }] },
        { id: 'b', segments: [{ jp: '犬' }] },
      ],
    },
    {
      items: [{ id: 'b', tier: 'compound' }],
      gate: true,
    },
  ],
])('%j reads as %j', (value, expected) => {
  expect(readLessonBlock(value)).toMatchObject(expected);
});
