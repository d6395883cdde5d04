import { isOverlay, openPages, shownStack, type Move, type Page, type RouterState } from './page';

/** What navigation does to the pages that are open. Each function gives the state that follows. */

export function nothingOpen(branches: number): RouterState {
  const stacks = Array.from({ length: branches }, () => []);
  return { branch: 0, stacks, over: [], move: { kind: 'switch', motion: 'none' } };
}

/** Shows a branch with these pages, and closes what lay above the shell. */
export function inBranch(
  before: RouterState,
  branch: number,
  pages: readonly Page[] = before.stacks[branch] ?? [],
): RouterState {
  const state = withoutSheets(before);
  const move = moveInBranch(state, branch, pages);
  return { branch, stacks: withStack(state, branch, pages), over: [], move };
}

/** Shows a page outside the shell, over the branches as they are. */
export function outsideBranches(state: RouterState, page: Page): RouterState {
  return { ...withoutSheets(state), over: [page], move: { kind: 'push', motion: page.motion } };
}

/** Puts a page or a sheet on top of what is shown, or in its place. */
export function withPageOnTop(
  state: RouterState,
  page: Page,
  { outside, replace = false }: { readonly outside: boolean; readonly replace?: boolean },
): RouterState {
  const add = (pages: readonly Page[]) => [...(replace ? pages.slice(0, -1) : pages), page];
  const move: Move = { kind: 'push', motion: page.motion };
  // Below a page outside of the shell it could not be seen.
  if (outside || state.over.length > 0) return { ...state, over: add(state.over), move };
  return { ...state, stacks: withStack(state, state.branch, add(shownStack(state))), move };
}

export function withoutPage(state: RouterState, page: Page): RouterState {
  const without = (pages: readonly Page[]) => pages.filter((one) => one !== page);
  const stacks = withStack(state, state.branch, without(shownStack(state)));
  const move: Move = { kind: 'pop', motion: page.motion };
  return { ...state, stacks, over: without(state.over), move };
}

/** Who goes elsewhere closes the open sheets. Those that a page covers wait below it. */
function withoutSheets(state: RouterState): RouterState {
  const pages = shownStack(state);
  const height = pages.findLastIndex((page) => !isOverlay(page)) + 1;
  return { ...state, stacks: withStack(state, state.branch, pages.slice(0, height)) };
}

function moveInBranch(state: RouterState, branch: number, after: readonly Page[]): Move {
  const before = shownStack(state);
  const isSameStack = branch === state.branch && state.over.length === 0;
  if (!isSameStack || before.length === after.length) {
    const top = after.at(-1);
    const wasOpen = openPages(state).some(({ id }) => id === top?.id);
    return { kind: 'switch', motion: top && !wasOpen ? top.motion : 'hub' };
  }
  const kind = after.length > before.length ? 'push' : 'pop';
  const moving = kind === 'push' ? after.at(-1) : before.at(-1);
  return { kind, motion: moving?.motion ?? 'none' };
}

const withStack = ({ stacks }: RouterState, branch: number, pages: readonly Page[]) =>
  stacks.map((stack, index) => (index === branch ? pages : stack));
