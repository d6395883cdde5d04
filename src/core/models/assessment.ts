import { enumeration } from '../records/enumeration';
import type { OneOf } from '../records/kinds';

export const AssessmentKind = enumeration('AssessmentKind', {
  lessonCheck: 'lesson_check',
  unitTestOut: 'unit_test_out',
  unitCheckpoint: 'unit_checkpoint',
  milestoneExam: 'milestone_exam',
  unknown: '',
});
export type AssessmentKind = OneOf<typeof AssessmentKind>;

export const AssessmentPhase = enumeration('AssessmentPhase', [
  'intro',
  'loading',
  'answering',
  'submitting',
  'done',
  'expired',
]);
export type AssessmentPhase = OneOf<typeof AssessmentPhase>;

export const TranslationDirection = enumeration('TranslationDirection', {
  idToJa: 'id_to_ja',
  jaToId: 'ja_to_id',
});
export type TranslationDirection = OneOf<typeof TranslationDirection>;

export const QuizQuestionType = enumeration('QuizQuestionType', {
  sentenceOrder: 'sentence_order',
  particle: 'particle',
  wordForm: 'word_form',
  conversation: 'conversation',
  vocabSimilarity: 'vocab_similarity',
  kanjiReading: 'kanji_reading',
  vocabMatch: 'vocab_match',
  unknown: '',
});
export type QuizQuestionType = OneOf<typeof QuizQuestionType>;

export const GuestTrySurface = enumeration('GuestTrySurface', ['quiz']);
export type GuestTrySurface = OneOf<typeof GuestTrySurface>;
