import { TypedText } from '../../../core/models/typed-text';
import { practiceSession } from '../../../core/practice/practice-session';
import { currentItem } from '../../../core/practice/session-figures';
import { flag, initial, optional, real, text } from '../../../core/records/kinds';
import { record } from '../../../core/records/record';
import {
  TranslationCheckResult,
  TranslationReveal,
  TranslationSourceLang,
  type TranslationPassage,
} from '../data/translation';

/** Its one item is the text. */
class TranslationSession extends practiceSession<TranslationPassage>('TranslationPassage') {}

export class TranslationEditorState extends record('TranslationEditorState', {
  session: initial(TranslationSession, new TranslationSession({ phase: 'loading' })),
  lang: TranslationSourceLang,
  draft: TypedText,
  check: optional(TranslationCheckResult),
  /** Of the attempt before the one that was checked. */
  previousScore: optional(real),
  previousText: optional(text),
  reveal: optional(TranslationReveal),
  isRevealing: initial(flag, false),
  /** The reference is shown only to those who have tried. */
  revealNeedsAttempt: initial(flag, false),
}) {}

export const passageOf = ({ session }: TranslationEditorState): TranslationPassage | null =>
  currentItem(session);

export const hasCheckInFlight = ({ session }: TranslationEditorState): boolean =>
  session.submitKey !== null;

/** How many points better than the attempt before; null where there was none. */
export function scoreDeltaPoints({ check, previousScore }: TranslationEditorState): number | null {
  if (!check || previousScore === null) return null;
  const delta = (check.score - previousScore) * 100;
  return Math.sign(delta) * Math.round(Math.abs(delta)) + 0; // -0 becomes 0
}
