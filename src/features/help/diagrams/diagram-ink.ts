import { cssColor } from '../../../core/design/theme/color';
import { jlptLevelColor } from '../../../core/design/theme/level-colors';

export type DiagramInk =
  | 'ink'
  | 'inkMuted'
  | 'line'
  | 'raised'
  | 'sunken'
  | 'accent'
  | 'accentOn'
  | 'accentSoft'
  | 'spark'
  | 'sparkOn'
  | 'sparkSoft'
  | 'sparkOnSoft'
  | 'ok'
  | 'okOnSoft'
  | 'warn'
  | 'danger'
  | 'dangerOnSoft'
  | 'jlptN5'
  | 'jlptN4'
  | 'jlptN3'
  | 'jlptN2'
  | 'jlptN1';

/** The colour of an ink in the theme around it, for styles. */
export const diagramInkColor = (ink: DiagramInk): string => levels[ink] ?? `var(--${ink})`;

/** These are the same in every theme. */
const levels: { readonly [ink in DiagramInk]?: string } = {
  jlptN5: cssColor(jlptLevelColor('n5')),
  jlptN4: cssColor(jlptLevelColor('n4')),
  jlptN3: cssColor(jlptLevelColor('n3')),
  jlptN2: cssColor(jlptLevelColor('n2')),
  jlptN1: cssColor(jlptLevelColor('n1')),
};
