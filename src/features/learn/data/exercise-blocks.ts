import { enumeration } from '../../../core/records/enumeration';
import { listOf, needed, or, plainReader } from '../../../core/records/json/readers';
import {
  isTrue,
  readJsonInt,
  readJsonIntOrZero,
  stringOrNull,
} from '../../../core/records/json/values';
import type { OneOf } from '../../../core/records/kinds';
import { block, orEmpty, readReadingsMap, readStringList } from './block-rules';

const PersonaCheckType = enumeration('PersonaCheckType', ['fill', 'multipleChoice']);
type PersonaCheckType = OneOf<typeof PersonaCheckType>;

const substitutionAlternative = plainReader({
  japanese: needed(stringOrNull),
  reading: stringOrNull,
  romaji: stringOrNull,
  translation: stringOrNull,
});

const substitutionSlot = plainReader({
  position: needed(readJsonInt),
  alternatives: listOf(substitutionAlternative),
});

const personaPrompt = plainReader({
  personaId: orEmpty,
  cue: stringOrNull,
  expected: needed(stringOrNull),
  explanation: stringOrNull,
});

const comicPanel = plainReader({
  speakerId: orEmpty,
  japanese: stringOrNull,
  acceptedAnswers: readStringList,
  hint: stringOrNull,
  ttsAutoPlay: isTrue,
});

const listeningChoice = plainReader({ personaId: stringOrNull, label: stringOrNull });

const trueFalseStatement = plainReader({
  japanese: needed(stringOrNull),
  translation: stringOrNull,
  isTrue,
  ttsScript: stringOrNull,
  audioSrc: stringOrNull,
});

const selfIntroSlot = plainReader({
  key: needed(stringOrNull),
  label: (value, _key, { key }) => stringOrNull(value) ?? stringOrNull(key) ?? '',
  suggestions: readStringList,
});

/** What practises sentences, by its type in the lesson document. */
export const exerciseBlocks = {
  /** `template` has a {1} where the words of the slot at position 1 go. */
  pattern_matrix: block('PatternMatrixBlock', {
    template: orEmpty,
    slots: listOf(substitutionSlot),
    showTranslation: isTrue,
  }),
  persona_drill: block('PersonaDrillBlock', {
    readings: readReadingsMap,
    prompt: stringOrNull,
    patternHint: stringOrNull,
    turnLabel: stringOrNull,
    checkType: or(PersonaCheckType.fromWire, 'multipleChoice'),
    prompts: listOf(personaPrompt),
    distractors: readStringList,
  }),
  comic_bubble_fill: block('ComicBubbleFillBlock', {
    readings: readReadingsMap,
    prompt: stringOrNull,
    panels: listOf(comicPanel),
  }),
  listening_pick: block('ListeningPickBlock', {
    readings: readReadingsMap,
    prompt: stringOrNull,
    audioSrc: stringOrNull,
    ttsScript: stringOrNull,
    choices: listOf(listeningChoice),
    correctIndex: readJsonIntOrZero,
    explanation: stringOrNull,
  }),
  true_false: block('TrueFalseBlock', {
    readings: readReadingsMap,
    prompt: stringOrNull,
    statements: listOf(trueFalseStatement),
  }),
  self_intro_builder: block('SelfIntroBuilderBlock', {
    readings: readReadingsMap,
    template: orEmpty,
    slots: listOf(selfIntroSlot),
    finalNote: stringOrNull,
  }),
};
