import { textState } from '../../../core/practice/text/text-state';
import { anything, flag, initial, optional, real, text } from '../../../core/records/kinds';
import { record } from '../../../core/records/record';
import {
  TranslationSourceLang,
  type TranslationCheckResult,
  type TranslationPassage,
  type TranslationReveal,
} from '../data/translation';

export class TranslationEditorState extends record('TranslationEditorState', {
  ...textState<TranslationPassage, TranslationCheckResult>('TranslationPassage'),
  lang: TranslationSourceLang,
  /** Of the attempt before the one that was checked. */
  previousScore: optional(real),
  previousText: optional(text),
  reveal: optional(anything<TranslationReveal>()),
  isRevealing: initial(flag, false),
  /** The reference is shown only to those who have tried. */
  revealNeedsAttempt: initial(flag, false),
}) {}

/** How many points better than the attempt before; null where there was none. */
export function scoreDeltaPoints({ check, previousScore }: TranslationEditorState): number | null {
  if (!check || previousScore === null) return null;
  const delta = (check.score - previousScore) * 100;
  return Math.sign(delta) * Math.round(Math.abs(delta)) + 0; // -0 becomes 0
}
