import type { At, RouteFamily } from './places';

/** A page, or a sheet or dialog: they lie on the same stack. */
export interface Page extends At {
  readonly id: number;
  readonly motion: RouteFamily;
  /** Draws a page without a location of its own. */
  readonly view?: (close: (result?: unknown) => void) => unknown;
  /** Hears what the page was closed with. */
  readonly done?: (result: unknown) => void;
}

export interface RouterState {
  /** The branch that is shown. */
  readonly branch: number;
  /** The pages of each branch, the lowest first. */
  readonly stacks: readonly (readonly Page[])[];
  /** What covers the shell: pages outside of it, and the sheets and dialogs on those. */
  readonly over: readonly Page[];
  /** How it came to this state, for the transition. */
  readonly move: Move;
}

export interface Move {
  readonly kind: 'push' | 'pop' | 'switch';
  readonly motion: RouteFamily;
}

export const shownStack = ({ stacks, branch }: RouterState): readonly Page[] =>
  stacks[branch] ?? [];

export const topPage = (state: RouterState): Page | undefined =>
  state.over.at(-1) ?? shownStack(state).at(-1);

export const openPages = ({ stacks, over }: RouterState): readonly Page[] => [
  ...stacks.flat(),
  ...over,
];

/** Sheets and dialogs show what is below them. */
export const isOverlay = ({ motion }: Page): boolean => motion === 'sheet' || motion === 'dialog';

/** The page in the shell that can be seen, also below its open sheets. */
export const pageInShell = (state: RouterState): Page | undefined =>
  shownStack(state).findLast((page) => !isOverlay(page));

/** Whether a page outside of the shell lies over it. */
export const isShellCovered = ({ over }: RouterState): boolean => over.length > 0;
