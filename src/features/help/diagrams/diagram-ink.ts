import { cssColor } from '../../../core/design/theme/color';
import { jlptLevelColor } from '../../../core/design/theme/palettes';
import { JlptLevel } from '../../../core/models/jlpt-level';
import type { DiagramInk } from './diagram';

const isLevel = (ink: DiagramInk): ink is JlptLevel =>
  JlptLevel.members.some((level) => level === ink);

/** The colours of the levels are the same in every theme. */
export const inkColor = (ink: DiagramInk): string =>
  isLevel(ink) ? cssColor(jlptLevelColor(ink)) : `var(--${ink})`;
