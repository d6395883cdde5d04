/*
 * Names the two kana scripts and their groups, and the kinds and tones of the steps on a learning
 * path.
 */
import { enumeration } from '../records/enumeration';
import type { OneOf } from '../records/kinds';

export const KanaScript = enumeration('KanaScript', ['hiragana', 'katakana']);
export type KanaScript = OneOf<typeof KanaScript>;

export const KanaCategory = enumeration('KanaCategory', ['basic', 'dakuten', 'combo']);
export type KanaCategory = OneOf<typeof KanaCategory>;

/**
 * 'testOut' has the wire text 'test_out'; lesson, checkpoint and exam read the same in both. Code
 * that covers all kinds has to deal with 'unknown' too.
 */
export const NodeKind = enumeration('NodeKind', {
  lesson: 'lesson',
  checkpoint: 'checkpoint',
  testOut: 'test_out',
  exam: 'exam',
  unknown: '',
});
export type NodeKind = OneOf<typeof NodeKind>;

export const InkTone = enumeration('InkTone', ['cleared', 'flowing', 'ahead']);
export type InkTone = OneOf<typeof InkTone>;
