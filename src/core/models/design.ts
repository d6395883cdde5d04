/*
 * Gives the shared vocabulary of the look of the app: states of answers, bands of scores, tones,
 * and the preferences for colour, contrast, motion and text. Each list is declared once, and the
 * type of the same name is derived from it, so one import brings both the value and the type. A
 * new member widens its type by itself.
 */
import { enumeration } from '../records/enumeration';
import type { OneOf } from '../records/kinds';

/**
 * The last four tell apart what a marked question can show: 'wrong' and 'missed' are two states,
 * so code that looks for mistakes has to decide about both.
 */
export const AnswerOptionState = enumeration('AnswerOptionState', [
  'idle',
  'selected',
  'pending',
  'correct',
  'wrong',
  'missed',
  'dimmed',
]);
export type AnswerOptionState = OneOf<typeof AnswerOptionState>;

/**
 * Runs from best to worst. The scores at which a band begins are not part of it.
 */
export const ScoreBand = enumeration('ScoreBand', ['excellent', 'good', 'fair', 'poor']);
export type ScoreBand = OneOf<typeof ScoreBand>;

export const SrsFlag = enumeration('SrsFlag', ['leech', 'suspended', 'buried']);
export type SrsFlag = OneOf<typeof SrsFlag>;

/** How much explanatory text screens show. */
export const CopyDensity = enumeration('CopyDensity', ['guided', 'standard', 'lean']);
export type CopyDensity = OneOf<typeof CopyDensity>;

/**
 * 'system' leaves the choice to the device. There is no member for low contrast.
 */
export const ContrastPreference = enumeration('ContrastPreference', ['system', 'high']);
export type ContrastPreference = OneOf<typeof ContrastPreference>;

/**
 * Unlike contrast and motion this has no 'system', so a wish to follow the device has to be
 * settled as light or dark before it can be a ColorMode.
 */
export const ColorMode = enumeration('ColorMode', ['light', 'dark']);
export type ColorMode = OneOf<typeof ColorMode>;

export const PaletteScheme = enumeration('PaletteScheme', ['trio', 'duo']);
export type PaletteScheme = OneOf<typeof PaletteScheme>;

export const ContainerStyle = enumeration('ContainerStyle', ['classic', 'desk']);
export type ContainerStyle = OneOf<typeof ContainerStyle>;

/**
 * 'full' is a choice of its own beside 'system': it lets a learner ask for motion whatever the
 * device prefers.
 */
export const MotionPreference = enumeration('MotionPreference', ['system', 'reduced', 'full']);
export type MotionPreference = OneOf<typeof MotionPreference>;

export const Spectacle = enumeration('Spectacle', [
  'levelUp',
  'masteryReached',
  'stationCleared',
  'tierPromotion',
  'versusResult',
]);
export type Spectacle = OneOf<typeof Spectacle>;

export const SealTone = enumeration('SealTone', ['accent', 'ink', 'ok', 'spark', 'vermilion']);
export type SealTone = OneOf<typeof SealTone>;

export const JpFace = enumeration('JpFace', ['sans', 'teach']);
export type JpFace = OneOf<typeof JpFace>;
