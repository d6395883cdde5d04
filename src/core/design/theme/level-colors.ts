import type { JlptLevel } from '../../models/jlpt-level';
import { oklchColor, type Color } from './color';

const levelColors: Readonly<Record<JlptLevel, Color>> = {
  n5: oklchColor(0.58, 0.14, 155),
  n4: oklchColor(0.58, 0.14, 235),
  n3: oklchColor(0.72, 0.16, 80),
  n2: oklchColor(0.65, 0.17, 50),
  n1: oklchColor(0.56, 0.19, 15),
};

/** The same in every palette, so that learners recognise a level anywhere. */
export const jlptLevelColor = (level: JlptLevel): Color => levelColors[level];
