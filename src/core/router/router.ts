import { Layers } from './layers';
import { inBranch, nothingOpen, outsideBranches, withoutPage, withPageOnTop } from './moves';
import { isOverlay, openPages, shownStack, topPage, type Page, type RouterState } from './page';
import { locationOf, matcher, outside, partsOf, type At, type Places } from './places';

interface RouterSettings {
  readonly places: Places;
  /** The first page of each branch. */
  readonly roots: readonly string[];
  /** Where to go instead of a path, if not there. */
  readonly redirect?: (path: string) => string | undefined;
  /** What lies over all pages. */
  readonly layers?: Layers;
}

/** Takes back presses before they close a page. */
interface BackGuard {
  holds(): boolean;
  pressed(): void;
}

/**
 * Keeps a stack of pages for each branch, and what lies above them all. `go` goes to a place, with
 * the places below it under it; `push` opens one on top of what is shown; `show` changes the branch.
 */
export class Router {
  state: RouterState;
  readonly layers: Layers;
  /** Where the learner was, the last place first, each once. */
  trail: readonly Pick<Page, 'pattern' | 'path'>[] = [];
  private guard: BackGuard | null = null;
  /** By branch, the page from which the learner was called away in the middle of something. */
  private readonly unfinished = new Map<number, number>();
  private readonly match;
  private readonly listeners = new Set<() => void>();
  private lastId = 0;

  constructor(
    private readonly settings: RouterSettings,
    start = '/',
  ) {
    this.match = matcher(settings.places);
    this.layers = settings.layers ?? new Layers();
    this.layers.subscribe(() => this.notify());
    this.state = nothingOpen(settings.roots.length);
    this.go(start);
  }

  get location(): string {
    return topPage(this.state)?.location ?? '/';
  }

  /** How many back presses can still be used: each page takes one, and the way home another. */
  get depth(): number {
    return this.pageCount - 1 + (this.state.branch > 0 ? 1 : 0);
  }

  get canPop(): boolean {
    return this.pageCount > 1;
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
    return this.open<T>(page, { outside: this.branchOf(page) === outside, replace });
  }

  /** Opens a sheet, a dialog or a page that has no location of its own. */
  present<T>(
    view: (close: (result?: T) => void) => unknown,
    motion: Page['motion'] = 'dialog',
  ): Promise<T | undefined> {
    const { pattern, path, location, params, query } =
      topPage(this.state) ?? this.pageFor(this.location);
    const page = { pattern, path, location, params, query, id: ++this.lastId, motion };
    return this.open<T>({ ...page, view: view as NonNullable<Page['view']> }, { outside: false });
  }

  /** Closes the top page, or the one named. Closing what is closed already does nothing. */
  pop(result?: unknown, id = topPage(this.state)?.id): void {
    const shown = [...this.state.over, ...shownStack(this.state)];
    const page = shown.find((one) => one.id === id);
    if (!page || !this.canPop) return;
    this.change(withoutPage(this.state, page), result);
    this.refresh(); // the page below may have been open before somebody signed out
  }

  /** Closes the top page; where nothing lies below it, leads to this location. */
  popOrGo(location: string): void {
    if (this.canPop) this.pop();
    else this.go(location);
  }

  /** Shows a branch as it was left; the one shown already returns to its first page. */
  show(branch: number): void {
    const top = this.state.stacks[branch]?.at(-1);
    if (!top || branch === this.state.branch) return this.go(this.settings.roots[branch] ?? '/');
    if (this.redirected(top.location) !== top.location) return this.go(top.location);
    this.change(inBranch(this.state, branch));
  }

  /** Goes to the first page of a branch, or to what the learner has not finished there. */
  enter(branch: number): void {
    const top = this.state.stacks[branch]?.at(-1);
    if (top && top.id === this.unfinished.get(branch)) this.show(branch);
    else this.go(this.settings.roots[branch] ?? '/');
  }

  /** Asks the redirect again, for the location shown. Where it leads away, all that was open closes. */
  refresh(): void {
    const target = this.redirected(this.location);
    if (target === this.location) return;
    this.change(this.stateAt(target, nothingOpen(this.settings.roots.length)));
  }

  /**
   * A back press of the system. The highest takes it: a layer over all pages, a sheet, the guard of the
   * page, the page. From the first page of a branch it leads to the first branch. False when there is
   * nothing to go back to.
   */
  back(): boolean {
    if (this.layers.back()) return true;
    const top = topPage(this.state);
    if (this.isGuarded && this.state.over.length === 0 && top && !isOverlay(top)) {
      this.guard?.pressed();
      return true;
    }
    if (this.canPop) this.pop();
    else if (this.state.branch > 0) this.show(0);
    else return false;
    return true;
  }

  /** Whether a guard keeps the learner on the page. */
  get isGuarded(): boolean {
    return this.guard?.holds() ?? false;
  }

  /** Whether a back press may leave the pages as they are. */
  get isHeld(): boolean {
    return this.layers.isOpen || this.isGuarded;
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

  private get pageCount(): number {
    return this.state.over.length + shownStack(this.state).length;
  }

  private notify(): void {
    for (const told of Array.from(this.listeners)) told();
  }

  private change(next: RouterState, result?: unknown): void {
    if (next.branch !== this.state.branch) this.noteUnfinished(next);
    const before = openPages(this.state);
    const left = new Set(openPages(next).map(({ id }) => id));
    this.state = next;
    this.follow(topPage(next));
    this.notify();
    for (const page of before) if (!left.has(page.id)) page.done?.(result);
  }

  private noteUnfinished({ stacks }: RouterState): void {
    const { branch } = this.state;
    const left = stacks[branch]?.at(-1);
    if (left && this.isGuarded) this.unfinished.set(branch, left.id);
    else this.unfinished.delete(branch);
  }

  private follow(page: Page | undefined): void {
    if (!page) return;
    const { pattern, path } = page;
    const others = this.trail.filter((one) => one.path !== path);
    this.trail = [{ pattern, path }, ...others].slice(0, 10);
  }

  private stateAt(location: string, before: RouterState): RouterState {
    const target = this.redirected(location);
    const pages = this.match(target);
    const branch = this.branchOf(pages.at(-1));
    if (branch === outside) return outsideBranches(before, this.pageFor(target));
    return inBranch(before, branch, this.keepPages(before.stacks[branch] ?? [], pages));
  }

  private open<T>(
    page: Page,
    where: { readonly outside: boolean; readonly replace?: boolean },
  ): Promise<T | undefined> {
    return new Promise((resolve) => {
      const done = (result: unknown) => resolve(result as T | undefined);
      this.change(withPageOnTop(this.state, { ...page, done }, where));
    });
  }

  private redirected(location: string): string {
    return this.settings.redirect?.(partsOf(location).path) ?? location;
  }

  private branchOf(at: At | undefined): number {
    return this.settings.places[at?.pattern ?? '']?.branch ?? outside;
  }

  /**
   * The pages of a branch for these places: those already there up to the first that differs, then new
   * ones. Only the top one takes the new query: a list below keeps its search.
   */
  private keepPages(open: readonly Page[], places: readonly At[]): readonly Page[] {
    const before = open.filter(({ view }) => !view);
    const changed = places.findIndex(({ path }, index) => before[index]?.path !== path);
    return places.map((at, index) => {
      const old = changed < 0 || index < changed ? before[index] : undefined;
      if (!old) return this.pageAt(at);
      return index === places.length - 1 ? { ...old, ...at } : old;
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
