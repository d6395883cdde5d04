import { enumeration } from '../../../core/records/enumeration';
import { clamped, listOf, needed, or, plainReader } from '../../../core/records/json/readers';
import {
  isTrue,
  readJsonInt,
  readJsonIntOrZero,
  stringOrNull,
} from '../../../core/records/json/values';
import { text, type OneOf } from '../../../core/records/kinds';
import { record } from '../../../core/records/record';
import { block, orEmpty } from './block-rules';

export const LessonPhase = enumeration('LessonPhase', {
  bunkei: 'bunkei',
  reibun: 'reibun',
  kaiwa: 'kaiwa',
  renshuuA: 'renshuu_a',
  renshuuB: 'renshuu_b',
  renshuuC: 'renshuu_c',
  mondai: 'mondai',
  donyuu: 'donyuu',
  hitsujun: 'hitsujun',
  ninshiki: 'ninshiki',
  ouyou: 'ouyou',
  hatsuon: 'hatsuon',
  eizou: 'eizou',
});
export type LessonPhase = OneOf<typeof LessonPhase>;

/** How important a lesson block is. */
export const BlockDensity = enumeration('BlockDensity', ['essential', 'helpful', 'ambient']);
export type BlockDensity = OneOf<typeof BlockDensity>;

const CalloutVariant = enumeration('CalloutVariant', ['tip', 'info', 'warning', 'sensei']);
type CalloutVariant = OneOf<typeof CalloutVariant>;

const VocabularyRegister = enumeration('VocabularyRegister', ['casual', 'formal', 'neutral']);
type VocabularyRegister = OneOf<typeof VocabularyRegister>;

const VocabularyListLayout = enumeration('VocabularyListLayout', ['grid', 'list']);
type VocabularyListLayout = OneOf<typeof VocabularyListLayout>;

const VideoProvider = enumeration('VideoProvider', ['youtube', 'vimeo']);
type VideoProvider = OneOf<typeof VideoProvider>;

/** Text with marks for emphasis, links and the like. */
export class LessonText extends record('LessonText', { text }) {
  get isEmpty(): boolean {
    return this.text.trim() === '';
  }
}
const lessonText = (value: unknown) => new LessonText({ text: stringOrNull(value) ?? '' });

const density = or(BlockDensity.fromWire, 'essential');

const vocabularyListItem = plainReader({
  japanese: needed(stringOrNull),
  reading: stringOrNull,
  romaji: stringOrNull,
  translation: orEmpty,
  note: stringOrNull,
  register: VocabularyRegister.fromWire,
  /** Of the card that it becomes. */
  wordId: readJsonInt,
});

const dialogueLine = plainReader({
  speakerId: orEmpty,
  japanese: needed(stringOrNull),
  reading: stringOrNull,
  romaji: stringOrNull,
  translation: orEmpty,
  note: stringOrNull,
});

/** What is read, looked at or listened to, by its type in the lesson document. */
export const textBlocks = {
  heading: block('HeadingBlock', { level: clamped(or(readJsonInt, 2), 1, 3), text: orEmpty }),
  paragraph: block('ParagraphBlock', { text: lessonText, density }),
  callout: block('CalloutBlock', {
    variant: or(CalloutVariant.fromWire, 'info'),
    title: stringOrNull,
    text: lessonText,
    density,
  }),
  example: block('ExampleBlock', {
    japanese: orEmpty,
    reading: stringOrNull,
    romaji: stringOrNull,
    translation: orEmpty,
    notes: stringOrNull,
  }),
  image: block('ImageBlock', { src: orEmpty, alt: orEmpty, caption: stringOrNull }),
  vocabulary: block('VocabularyBlock', { wordSenseId: readJsonIntOrZero, note: stringOrNull }),
  vocabulary_list: block('VocabularyListBlock', {
    title: orEmpty,
    subtitle: stringOrNull,
    intro: stringOrNull,
    layout: or(VocabularyListLayout.fromWire, 'list'),
    collapsible: isTrue,
    previewCount: or(readJsonInt, 6),
    items: listOf(vocabularyListItem),
  }),
  section_marker: block('SectionMarkerBlock', {
    phase: needed(LessonPhase.fromWire),
    title: stringOrNull,
    intro: stringOrNull,
    density: (value, key, json) => (typeof value === 'string' ? density(value, key, json) : null),
  }),
  dialogue: block('DialogueBlock', { sceneNote: stringOrNull, lines: listOf(dialogueLine) }),
  video: block('VideoBlock', {
    provider: needed(VideoProvider.fromWire),
    videoId: needed(stringOrNull),
    title: stringOrNull,
  }),
  audio: block('AudioBlock', { src: orEmpty, label: stringOrNull }),
};
