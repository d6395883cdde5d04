/*
 * Holds the help categories with their looks, and derives from that one table the id type, the
 * ordered list, the lookup and the paths. Adding an entry extends all of them.
 */
import type { MascotCharacter, MascotState } from '../../core/models/mascot';
import { to } from '../../core/places';
import type { HelpIconName } from './help-icons';

interface CategoryTraits {
  readonly icon: HelpIconName;
  readonly glyph: string;
  /** Says what the category is about. */
  readonly mascot: MascotCharacter;
  readonly expression: MascotState;
}

/**
 * Key order is display order, because Object.entries keeps the order in which such string keys are
 * written.
 */
const categories = {
  'getting-started': traits('riRocketLine', '始', 'tsuru', 'greetWelcomeBack'),
  learning: traits('riBookOpenLine', '学', 'kitsune', 'teachRead'),
  practice: traits('riPulseLine', '練', 'kitsune', 'teachPoint'),
  play: traits('riSwordLine', '戦', 'tengu', 'vsQueue'),
  library: traits('riBook2Line', '辞', 'kitsune', 'teachRead'),
  rewards: traits('riGiftLine', '賞', 'tanuki', 'econReward'),
  account: traits('riSettings3Line', '設', 'karasu', 'teachExplain'),
  juku: traits('riSchoolLine', '塾', 'kitsune', 'teachDemonstrate'),
  'help-and-more': traits('riQuestionLine', '助', 'karasu', 'teachHint'),
};

export type HelpCategoryId = keyof typeof categories;
export interface HelpCategory extends CategoryTraits {
  readonly id: HelpCategoryId;
}

/** In the order in which they are shown. */
export const helpCategories: readonly HelpCategory[] = Object.entries(categories).map(
  ([id, category]) => ({ id: id as HelpCategoryId, ...category }),
);

/**
 * Takes any string, such as one from a route, and gives undefined for an unknown id.
 */
export const helpCategoryById = (id: string): HelpCategory | undefined =>
  helpCategories.find((category) => category.id === id);

/**
 * Accepts known ids only, so a free string has to pass through helpCategoryById first.
 */
export const categoryPath = (category: HelpCategoryId): string =>
  to('/help/:category', { category });

/**
 * Must stay a function declaration: the table above calls it while the module loads, before a
 * const here would be set.
 */
function traits(
  icon: HelpIconName,
  glyph: string,
  mascot: MascotCharacter,
  expression: MascotState,
): CategoryTraits {
  return { icon, glyph, mascot, expression };
}
