import { enumeration } from '../records/enumeration';
import type { OneOf } from '../records/kinds';

/** The levels of the Japanese-Language Proficiency Test, from the easiest. */
export const JlptLevel = enumeration('JlptLevel', {
  n5: 'N5',
  n4: 'N4',
  n3: 'N3',
  n2: 'N2',
  n1: 'N1',
});
export type JlptLevel = OneOf<typeof JlptLevel>;

export const parseJlptLevel = JlptLevel.fromWire;

/** Above N4 there are words alone: what needs texts, questions or grammar begins no higher. */
export const withTexts = (level: JlptLevel): JlptLevel => (level === 'n5' ? 'n5' : 'n4');
