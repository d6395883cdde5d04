import { KanaCategory, KanaScript } from '../../../core/models/learn';
import { enumeration } from '../../../core/records/enumeration';
import {
  clamped,
  fieldsReader,
  listOf,
  needed,
  or,
  plainReader,
  readJsonListOf,
  type Rule,
} from '../../../core/records/json/readers';
import {
  isTrue,
  readJsonInt,
  readJsonIntOrZero,
  stringOrNull,
} from '../../../core/records/json/values';
import type { OneOf } from '../../../core/records/kinds';
import type { KanaChartSpec } from '../../../core/text/kana-table';
import { block, isNotFalse, orEmpty, pickMeaningText, readStringList } from './block-rules';

export const KanaDrillMode = enumeration('KanaDrillMode', [
  'typing',
  'choice',
  'multipleChoice',
  'audio',
  'kanaMatch',
]);
export type KanaDrillMode = OneOf<typeof KanaDrillMode>;

const KanaStrokeMode = enumeration('KanaStrokeMode', ['watch', 'trace', 'quiz']);
type KanaStrokeMode = OneOf<typeof KanaStrokeMode>;

/** What a speaking block asks the learner to say. */
const SpeakingMode = enumeration('SpeakingMode', ['kana', 'word', 'phrase']);
type SpeakingMode = OneOf<typeof SpeakingMode>;

export const ReadingDrillTier = enumeration('ReadingDrillTier', ['single', 'compound', 'bonus']);
export type ReadingDrillTier = OneOf<typeof ReadingDrillTier>;

const readChart = fieldsReader<KanaChartSpec>({
  script: KanaScript.fromWire,
  chars: readStringList,
  groups: readStringList,
  categories: listOf(KanaCategory.fromWire),
});
/** Its keys stand among those of the block. */
const chart: Rule<KanaChartSpec> = (_, _key, json) => readChart(json);

const speakingItem = plainReader({
  itemKey: needed(stringOrNull),
  referenceKana: orEmpty,
  display: orEmpty,
  meaning: pickMeaningText,
});

const kanjiReading = plainReader({
  kana: needed(stringOrNull),
  isOn: (_, _key, { kind }) => kind === 'on',
  okurigana: stringOrNull,
  variantOf: stringOrNull,
  rare: isTrue,
});

const kanjiCard = plainReader({
  char: needed(stringOrNull),
  meaning: or(pickMeaningText, ''),
  story: pickMeaningText,
  yomi: listOf(kanjiReading),
  strokes: readJsonInt,
});

const readingSegment = plainReader({
  jp: needed(stringOrNull),
  kana: stringOrNull,
  carrier: isTrue,
  special: isTrue,
});

const readingDrillItem = plainReader({
  id: needed(stringOrNull),
  segments: listOf(readingSegment),
  meaning: or(pickMeaningText, ''),
  tier: or(ReadingDrillTier.fromWire, 'compound'),
  alsoAccept: readStringList,
});

/** What practises letters, sounds and readings, by its type in the lesson document. */
export const scriptBlocks = {
  kana_chart: block('KanaChartBlock', {
    chart,
    highlight: readStringList,
    showRomaji: isNotFalse,
  }),
  kana_drill: block('KanaDrillBlock', {
    chart,
    modes: (value): readonly KanaDrillMode[] => {
      const modes = readJsonListOf(value, KanaDrillMode.fromWire);
      return modes.length > 0 ? modes : ['multipleChoice', 'typing'];
    },
    sessionSize: readJsonInt,
    smartRepeat: isNotFalse,
    /** In percent. Above 0 the learner goes on only after reaching it. */
    passAccuracy: clamped(readJsonIntOrZero, 0, 100),
    recordProgress: isNotFalse,
    title: stringOrNull,
  }),
  kana_stroke: block('KanaStrokeBlock', {
    chars: readStringList,
    mode: or(KanaStrokeMode.fromWire, 'trace'),
    recordProgress: isNotFalse,
    caption: stringOrNull,
  }),
  speaking: block('SpeakingBlock', {
    mode: or(SpeakingMode.fromWire, 'word'),
    items: listOf(speakingItem),
    recordProgress: isNotFalse,
    quickSpeakReadingAid: isTrue,
    caption: stringOrNull,
  }),
  kanji_card: block('KanjiCardBlock', { title: stringOrNull, cards: listOf(kanjiCard) }),
  reading_drill: block('ReadingDrillBlock', {
    title: stringOrNull,
    intro: stringOrNull,
    items: (value) =>
      readJsonListOf(value, readingDrillItem).filter(({ segments }) => segments.length > 0),
    gate: isNotFalse,
  }),
};
