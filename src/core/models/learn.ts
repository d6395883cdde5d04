import { enumeration } from '../records/enumeration';
import type { OneOf } from '../records/kinds';

export const KanaScript = enumeration('KanaScript', ['hiragana', 'katakana']);
export type KanaScript = OneOf<typeof KanaScript>;

export const KanaCategory = enumeration('KanaCategory', ['basic', 'dakuten', 'combo']);
export type KanaCategory = OneOf<typeof KanaCategory>;

export const NodeStatus = enumeration('NodeStatus', ['locked', 'unlocked', 'active', 'done']);
export type NodeStatus = OneOf<typeof NodeStatus>;

/** Why a node is locked. */
export const NodeLockReason = enumeration('NodeLockReason', { lockedPrevious: 'locked_previous' });
export type NodeLockReason = OneOf<typeof NodeLockReason>;

export const NodeKind = enumeration('NodeKind', {
  lesson: 'lesson',
  checkpoint: 'checkpoint',
  testOut: 'test_out',
  exam: 'exam',
  unknown: '',
});
export type NodeKind = OneOf<typeof NodeKind>;

export const TrackKind = enumeration('TrackKind', [
  'foundation',
  'grammar',
  'kanji',
  'vocab',
  'unknown',
]);
export type TrackKind = OneOf<typeof TrackKind>;

export const PreviewAction = enumeration('PreviewAction', ['start']);
export type PreviewAction = OneOf<typeof PreviewAction>;

export const InkTone = enumeration('InkTone', ['cleared', 'flowing', 'ahead']);
export type InkTone = OneOf<typeof InkTone>;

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

export const CalloutVariant = enumeration('CalloutVariant', ['tip', 'info', 'warning', 'sensei']);
export type CalloutVariant = OneOf<typeof CalloutVariant>;

export const VocabularyRegister = enumeration('VocabularyRegister', [
  'casual',
  'formal',
  'neutral',
]);
export type VocabularyRegister = OneOf<typeof VocabularyRegister>;

export const VocabularyListLayout = enumeration('VocabularyListLayout', ['grid', 'list']);
export type VocabularyListLayout = OneOf<typeof VocabularyListLayout>;

export const PersonaCheckType = enumeration('PersonaCheckType', ['fill', 'multipleChoice']);
export type PersonaCheckType = OneOf<typeof PersonaCheckType>;

export const KanaDrillMode = enumeration('KanaDrillMode', [
  'typing',
  'choice',
  'multipleChoice',
  'audio',
  'kanaMatch',
]);
export type KanaDrillMode = OneOf<typeof KanaDrillMode>;

export const KanaStrokeMode = enumeration('KanaStrokeMode', ['watch', 'trace', 'quiz']);
export type KanaStrokeMode = OneOf<typeof KanaStrokeMode>;

export const VideoProvider = enumeration('VideoProvider', ['youtube', 'vimeo']);
export type VideoProvider = OneOf<typeof VideoProvider>;

/** What a speaking block asks the learner to say. */
export const SpeakingMode = enumeration('SpeakingMode', ['kana', 'word', 'phrase']);
export type SpeakingMode = OneOf<typeof SpeakingMode>;

export const ReadingDrillTier = enumeration('ReadingDrillTier', ['single', 'compound', 'bonus']);
export type ReadingDrillTier = OneOf<typeof ReadingDrillTier>;
