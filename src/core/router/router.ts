import { shownStack, topPage, type Move, type Page, type RouterState } from './page';
import { matcher, outside, splitLocation, type At, type Motion, type Places } from './places';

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
    const stacks = settings.roots.map(() => []);
    this.state = { branch: 0, stacks, over: [], move: { kind: 'switch', motion: 'none' } };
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
    const target = this.redirected(location);
    const pages = this.match(target);
    const page = pages.at(-1);
    const branch = page && this.settings.places[page.pattern]?.branch;
    if (page && branch !== undefined && branch !== outside) this.goInBranch(branch, pages);
    else this.goOutside(page ? this.pageAt(page) : this.missingPage(target));
  }

  /** Opens a location on top of the page shown. Ends with what that page is closed with. */
  push<T = unknown>(location: string, { replace = false } = {}): Promise<T | undefined> {
    const target = this.redirected(location);
    const at = this.match(target).at(-1);
    const isOutside = !at || this.settings.places[at.pattern]?.branch === outside;
    const page = at ? this.pageAt(at) : this.missingPage(target);
    return new Promise((done) => this.put({ ...page, done: done as never }, isOutside, replace));
  }

  /** Opens a sheet, a dialog or a page that has no location of its own. */
  present<T>(
    view: (close: (result?: T) => void) => unknown,
    motion: Motion = 'dialog',
  ): Promise<T | undefined> {
    const below = topPage(this.state) ?? this.missingPage('/');
    const { pattern, path, location, params, query } = below;
    const at = { pattern, path, location, params, query, id: ++this.lastId, motion };
    return new Promise((done) =>
      this.put({ ...at, view: view as never, done: done as never }, true, false),
    );
  }

  /** Closes the top page, or the one named. Closing what is closed already does nothing. */
  pop(result?: unknown, id = topPage(this.state)?.id): void {
    const { over, branch } = this.state;
    const page = [...over, ...shownStack(this.state)].find((one) => one.id === id);
    if (!page || !this.canPop) return;
    const without = (pages: readonly Page[]) => pages.filter((one) => one !== page);
    const stacks = this.withStack(branch, without(shownStack(this.state)));
    const move: Move = { kind: 'pop', motion: page.motion };
    this.change({ branch, stacks, over: without(over), move }, result);
  }

  /** Shows a branch as it was left; the one shown already returns to its first page. */
  show(branch: number): void {
    const top = this.state.stacks[branch]?.at(-1);
    if (!top || branch === this.state.branch) return this.go(this.settings.roots[branch] ?? '/');
    if (this.redirected(top.location) !== top.location) return this.go(top.location);
    this.change({ ...this.state, branch, over: [], move: { kind: 'switch', motion: 'hub' } });
  }

  /** Asks the redirect again, for the location shown. */
  refresh(): void {
    const target = this.redirected(this.location);
    if (target !== this.location) this.go(target);
  }

  /** A back press of the system: false when there is nothing to go back to. */
  back(): boolean {
    if (this.state.over.length === 0 && this.guard?.holds()) {
      this.guard.pressed();
      return true;
    }
    if (!this.canPop) return false;
    this.pop();
    return true;
  }

  /** Whether the next back press goes to the guard. */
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

  private goInBranch(branch: number, pages: readonly At[]): void {
    const before = this.state.stacks[branch] ?? [];
    const changed = pages.findIndex((at, index) => !stays(before[index], at));
    const kept = changed < 0 ? pages.length : changed;
    const stack = pages.map((at, index) => {
      const old = before[index];
      return old && index < kept ? { ...old, ...at } : this.pageAt(at);
    });
    const move = this.moveTo(branch, before, stack);
    this.change({ branch, stacks: this.withStack(branch, stack), over: [], move });
  }

  private moveTo(branch: number, before: readonly Page[], stack: readonly Page[]): Move {
    const isSameStack = branch === this.state.branch && this.state.over.length === 0;
    if (!isSameStack || before.length === stack.length) return { kind: 'switch', motion: 'hub' };
    const kind = stack.length > before.length ? 'push' : 'pop';
    const moving = kind === 'push' ? stack.at(-1) : before.at(-1);
    return { kind, motion: moving?.motion ?? 'none' };
  }

  /** A page outside the shell stands alone: what was open belonged to somebody else's session. */
  private goOutside(page: Page): void {
    const stacks = this.state.stacks.map(() => []);
    const move: Move = { kind: 'switch', motion: page.motion };
    this.change({ branch: 0, stacks, over: [page], move });
  }

  private put(page: Page, isOutside: boolean, replace: boolean): void {
    const { over, branch } = this.state;
    const add = (pages: readonly Page[]) => [...(replace ? pages.slice(0, -1) : pages), page];
    const isAbove = isOutside || over.length > 0;
    const stacks = isAbove
      ? this.state.stacks
      : this.withStack(branch, add(shownStack(this.state)));
    const move: Move = { kind: 'push', motion: page.motion };
    this.change({ branch, stacks, over: isAbove ? add(over) : over, move });
  }

  private change(next: RouterState, result?: unknown): void {
    const before = allPages(this.state);
    const left = new Set(allPages(next).map(({ id }) => id));
    this.state = next;
    this.notify();
    for (const page of before) if (!left.has(page.id)) page.done?.(result);
  }

  private withStack(branch: number, stack: readonly Page[]): readonly (readonly Page[])[] {
    return this.state.stacks.map((one, index) => (index === branch ? stack : one));
  }

  private redirected(location: string): string {
    return this.settings.redirect?.(splitLocation(location).path) ?? location;
  }

  private pageAt(at: At): Page {
    const motion = this.settings.places[at.pattern]?.motion ?? 'detail';
    return { ...at, id: ++this.lastId, motion };
  }

  private missingPage(location: string): Page {
    const query = new URLSearchParams();
    const at = { pattern: '', path: location, location, params: {}, query };
    return { ...at, id: ++this.lastId, motion: 'none' };
  }
}

const allPages = ({ stacks, over }: RouterState) => [...stacks.flat(), ...over];
const stays = (old: Page | undefined, at: At) =>
  old !== undefined && old.path === at.path && !old.view;
