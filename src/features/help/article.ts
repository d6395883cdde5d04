import type { MascotCharacter, MascotState } from '../../core/models/mascot';
import type { HelpCategoryId } from './categories';
import type { HelpIconName } from './help-icons';

/** Keys of texts stand without the article's own part: "p1" for "Help.quiz.body.p1". */
export type HelpBlock =
  | { kind: 'mascot'; text: string; character: MascotCharacter; expression: MascotState }
  | { kind: 'paragraph'; text: string }
  | HelpHeadingBlock
  | { kind: 'list'; texts: readonly string[] }
  | { kind: 'diagram'; diagram: string; caption: string }
  | HelpCalloutBlock
  | HelpTableBlock
  | { kind: 'facts'; facts: readonly HelpFact[] }
  | { kind: 'tryIt'; route: string }
  | { kind: 'related'; slug: string };

export interface HelpHeadingBlock {
  readonly kind: 'heading';
  readonly text: string;
  readonly level: number;
}
type HelpCalloutVariant = 'tip' | 'info' | 'warning' | 'sensei' | 'success' | 'note';
export interface HelpCalloutBlock {
  readonly kind: 'callout';
  readonly variant: HelpCalloutVariant;
  readonly title?: string;
  readonly text: string;
  /** Stands in place of the icon. */
  readonly character?: MascotCharacter;
}
export interface HelpTableBlock {
  readonly kind: 'table';
  /** A cell that begins with "~" is shown as it stands, without the sign. */
  readonly header: readonly string[];
  readonly rows: readonly (readonly string[])[];
}
interface HelpFact {
  readonly label: string;
  readonly value: string;
}

export interface HelpArticle {
  /** Names its texts. Its address has a word of its own, `urlSlug`. */
  readonly slug: string;
  readonly category: HelpCategoryId;
  readonly urlSlug: string;
  readonly icon: HelpIconName;
  readonly related: readonly string[];
  /** In both languages: learners mix them. */
  readonly keywords: readonly string[];
  readonly blocks: readonly HelpBlock[];
}
