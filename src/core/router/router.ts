import { inBranch, nothingOpen, outsideBranches, withoutPage, withPageOnTop } from './moves';
import { openPages, shownStack, topPage, type Page, type RouterState } from './page';
import { locationOf, matcher, outside, partsOf, type At, type Places } from './places';

export interface RouterSettings {
  readonly places: Places;
  /** The first page of each branch. */
  readonly roots: readonly string[];
  /** Where to go instead of a path, if not there. */
  readonly redirect?: (path: string) => string | undefined;
}

/** Takes back presses before they close a page. */
export interface BackGuard {
  holds(): boolean;
  pressed(): void;
}

/**
 * Keeps a stack of pages for each branch, and what lies above them all. `go` goes to a place, with
 * the places below it under it; `push` opens one on top of what is shown; `show` changes the branch.
 */
export class Router {
  state: RouterState;
  private guard: BackGuard | null = null;
  private readonly match;
  private readonly listeners = new Set<() => void>();
  private lastId = 0;

  constructor(
    private readonly settings: RouterSettings,
    start = '/',
  ) {
    this.match = matcher(settings.places);
    this.state = nothingOpen(settings.roots.length);
    this.go(start);
  }

  get location(): string {
    return topPage(this.state)?.location ?? '/';
  }

  /** How many pages a back press can still take away. */
  get depth(): number {
    return this.state.over.length + shownStack(this.state).length - 1;
  }

  get canPop(): boolean {
    return this.depth > 0;
  }

  /** Goes to a location. Pages that stay in their place keep their state. */
  go(location: string): void {
    this.change(this.stateAt(location, this.state));
  }

  /** Opens a location on top of the page shown. Ends with what that page is closed with. */
  push<T = unknown>(location: string, { replace = false } = {}): Promise<T | undefined> {
    const page = this.pageFor(this.redirected(location));
    const top = topPage(this.state);
    // Who taps again while the page is still loading wants it once.
    if (!replace && !top?.view && top?.location === page.location)
      return Promise.resolve(undefined);
    return this.open<T>(page, this.branchOf(page) === outside, replace);
  }

  /** Opens a sheet, a dialog or a page that has no location of its own. */
  present<T>(
    view: (close: (result?: T) => void) => unknown,
    motion: Page['motion'] = 'dialog',
  ): Promise<T | undefined> {
    const { pattern, path, location, params, query } =
      topPage(this.state) ?? this.pageFor(this.location);
    const page = { pattern, path, location, params, query, id: ++this.lastId, motion };
    return this.open<T>({ ...page, view: view as NonNullable<Page['view']> }, true);
  }

  /** Closes the top page, or the one named. Closing what is closed already does nothing. */
  pop(result?: unknown, id = topPage(this.state)?.id): void {
    const shown = [...this.state.over, ...shownStack(this.state)];
    const page = shown.find((one) => one.id === id);
    if (!page || !this.canPop) return;
    this.change(withoutPage(this.state, page), result);
    this.refresh(); // the page below may have been open before somebody signed out
  }

  /** Shows a branch as it was left; the one shown already returns to its first page. */
  show(branch: number): void {
    const top = this.state.stacks[branch]?.at(-1);
    if (!top || branch === this.state.branch) return this.go(this.settings.roots[branch] ?? '/');
    if (this.redirected(top.location) !== top.location) return this.go(top.location);
    this.change(inBranch(this.state, branch));
  }

  /** Asks the redirect again, for the location shown. Where it leads away, all that was open closes. */
  refresh(): void {
    const target = this.redirected(this.location);
    if (target === this.location) return;
    this.change(this.stateAt(target, nothingOpen(this.settings.roots.length)));
  }

  /** A back press of the system: false when there is nothing to go back to. */
  back(): boolean {
    if (this.isGuarded && this.state.over.length === 0) {
      this.guard?.pressed();
      return true;
    }
    if (!this.canPop) return false;
    this.pop();
    return true;
  }

  /** Whether a guard keeps the learner on the page. */
  get isGuarded(): boolean {
    return this.guard?.holds() ?? false;
  }

  /** Puts a guard before the stack of pages; returns the way to remove it. */
  setGuard(guard: BackGuard): () => void {
    this.guard = guard;
    this.notify();
    return () => {
      if (this.guard !== guard) return;
      this.guard = null;
      this.notify();
    };
  }

  subscribe = (told: () => void): (() => void) => {
    this.listeners.add(told);
    return () => void this.listeners.delete(told);
  };

  private notify(): void {
    for (const told of Array.from(this.listeners)) told();
  }

  private change(next: RouterState, result?: unknown): void {
    const before = openPages(this.state);
    const left = new Set(openPages(next).map(({ id }) => id));
    this.state = next;
    this.notify();
    for (const page of before) if (!left.has(page.id)) page.done?.(result);
  }

  private stateAt(location: string, before: RouterState): RouterState {
    const target = this.redirected(location);
    const pages = this.match(target);
    const branch = this.branchOf(pages.at(-1));
    if (branch === outside) return outsideBranches(before, this.pageFor(target));
    return inBranch(before, branch, this.keepPages(before.stacks[branch] ?? [], pages));
  }

  private open<T>(page: Page, above: boolean, replace = false): Promise<T | undefined> {
    return new Promise((resolve) => {
      const done = (result: unknown) => resolve(result as T | undefined);
      this.change(withPageOnTop(this.state, { ...page, done }, { above, replace }));
    });
  }

  private redirected(location: string): string {
    return this.settings.redirect?.(partsOf(location).path) ?? location;
  }

  private branchOf(at: At | undefined): number {
    return this.settings.places[at?.pattern ?? '']?.branch ?? outside;
  }

  /** The pages of a branch for these places: those already there up to the first that differs, then new ones. */
  private keepPages(before: readonly Page[], places: readonly At[]): readonly Page[] {
    const stays = (at: At, index: number) => before[index]?.path === at.path;
    const kept = places.findIndex((at, index) => !stays(at, index));
    return places.map((at, index) => {
      const old = kept < 0 || index < kept ? before[index] : undefined;
      return old ? { ...old, ...at } : this.pageAt(at);
    });
  }

  /** A page for exactly this location. One that leads nowhere has no pattern. */
  private pageFor(location: string): Page {
    const known = this.match(location).at(-1);
    if (known) return this.pageAt(known);
    const { path, search } = partsOf(location);
    const query = new URLSearchParams(search);
    const at = { pattern: '', path, location: locationOf(path, search), params: {}, query };
    return { ...at, id: ++this.lastId, motion: 'none' };
  }

  private pageAt(at: At): Page {
    const motion = this.settings.places[at.pattern]?.motion ?? 'detail';
    return { ...at, id: ++this.lastId, motion };
  }
}
