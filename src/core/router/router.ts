import { matcher, type At, type Motion, type Places } from './places';

/** A page of a branch or, above everything, a page, sheet or dialog of the root. */
export interface Page extends At {
  readonly id: number;
  readonly motion: Motion;
  readonly clear?: boolean; // shows what is below it
  readonly view?: (close: (result?: unknown) => void) => unknown;
  readonly done?: (result: unknown) => void;
}
export interface State {
  readonly branch: number;
  readonly stacks: readonly (readonly Page[])[];
  readonly over: readonly Page[];
  readonly move: Move;
}
export interface Move {
  readonly kind: 'push' | 'pop' | 'switch';
  readonly motion: Motion;
}
export interface Guard {
  readonly holds: () => boolean;
  readonly pressed: () => void;
}
export interface Settings {
  readonly places: Places;
  readonly roots: readonly string[];
  readonly redirect?: (path: string) => string | undefined;
}

export class Router {
  state: State;
  guard?: Guard;
  private readonly match;
  private readonly heard = new Set<() => void>();
  private serial = 0;
  constructor(
    private readonly settings: Settings,
    start = '/',
  ) {
    this.match = matcher(settings.places);
    this.state = {
      branch: 0,
      stacks: settings.roots.map(() => []),
      over: [],
      move: { kind: 'switch', motion: 'none' },
    };
    this.go(start);
  }
  get top(): Page {
    return this.state.over.at(-1) ?? this.state.stacks[this.state.branch].at(-1)!;
  }
  get location(): string {
    return this.top.location;
  }
  /** Pages that back presses can still take away. */
  get depth(): number {
    const { over, stacks, branch } = this.state;
    return over.length + stacks[branch].length - 1;
  }
  get canPop(): boolean {
    return this.depth > 0;
  }

  /** Replaces the branch's stack by the pages of a location; a page that stays in its place keeps its state. */
  go(location: string): void {
    const to = this.redirected(location),
      pages = this.match(to),
      place = this.settings.places[pages.at(-1)?.pattern ?? ''];
    if (!place || place.branch < 0) {
      const page = pages.length ? this.page(pages[0]) : this.missing(to);
      return this.change(
        {
          branch: 0,
          stacks: this.state.stacks.map(() => []),
          over: [page],
          move: { kind: 'switch', motion: page.motion },
        },
        this.state,
      );
    }
    const old = this.state.stacks[place.branch];
    let kept = true;
    const stack = pages.map((at, i) =>
      (kept &&= old[i]?.path === at.path && !old[i].view) ? { ...old[i], ...at } : this.page(at),
    );
    const top = stack.at(-1)!,
      grew =
        place.branch === this.state.branch &&
        !this.state.over.length &&
        stack.length !== old.length;
    this.change(
      {
        branch: place.branch,
        stacks: this.state.stacks.map((was, i) => (i === place.branch ? stack : was)),
        over: [],
        move: grew
          ? {
              kind: stack.length > old.length ? 'push' : 'pop',
              motion: (stack.length > old.length ? top : old.at(-1)!).motion,
            }
          : { kind: 'switch', motion: 'hub' },
      },
      this.state,
    );
  }
  /** Opens a location's page above the current one; ends with what the page is popped with. */
  push<T = unknown>(location: string, replace = false): Promise<T | undefined> {
    const to = this.redirected(location),
      at = this.match(to).at(-1);
    return new Promise((done) =>
      this.put(
        { ...(at ? this.page(at) : this.missing(to)), done: done as never },
        replace,
        at ? this.settings.places[at.pattern].branch < 0 : true,
      ),
    );
  }
  /** Opens a page, sheet or dialog that has no location of its own. */
  present<T>(
    view: (close: (result?: T) => void) => unknown,
    motion: Motion = 'dialog',
  ): Promise<T | undefined> {
    const { pattern, path, location, params, query } = this.top;
    return new Promise((done) =>
      this.put(
        {
          pattern,
          path,
          location,
          params,
          query,
          id: ++this.serial,
          motion,
          view: view as never,
          clear: motion === 'sheet' || motion === 'dialog',
          done: done as never,
        },
        false,
        true,
      ),
    );
  }
  pop(result?: unknown, id = this.top.id): void {
    const { over, stacks, branch } = this.state;
    if (!this.canPop || !over.concat(stacks[branch]).some((page) => page.id === id)) return;
    const rest = (pages: readonly Page[]) => pages.filter((page) => page.id !== id),
      gone = this.top;
    this.change(
      {
        branch,
        stacks: stacks.map((stack, i) => (i === branch ? rest(stack) : stack)),
        over: rest(over),
        move: { kind: 'pop', motion: gone.motion },
      },
      this.state,
      result,
    );
  }
  /** Shows a branch as it was left; asked for the branch already shown, returns it to its first page. */
  show(branch: number): void {
    const top = this.state.stacks[branch].at(-1);
    if (!top || branch === this.state.branch) return this.go(this.settings.roots[branch]);
    if (this.redirected(top.location) !== top.location) return this.go(top.location);
    this.change(
      { ...this.state, branch, over: [], move: { kind: 'switch', motion: 'hub' } },
      this.state,
    );
  }
  /** Runs the redirect again for the current location. */
  refresh(): void {
    const to = this.redirected(this.location);
    if (to !== this.location) this.go(to);
  }
  /** The system's back press: false when there is nothing left to go back to. */
  back(): boolean {
    if (!this.state.over.length && this.guard?.holds()) {
      this.guard.pressed();
      return true;
    }
    if (!this.canPop) return false;
    this.pop();
    return true;
  }
  /** Also called when the guard begins or ends to hold. */
  notify(): void {
    for (const told of [...this.heard]) told();
  }
  subscribe = (told: () => void) => {
    this.heard.add(told);
    return () => {
      this.heard.delete(told);
    };
  };

  private redirected(location: string): string {
    return this.settings.redirect?.(location.split(/[?#]/)[0]) ?? location;
  }
  private page(at: At): Page {
    return {
      ...at,
      id: ++this.serial,
      motion: this.settings.places[at.pattern].motion ?? 'detail',
    };
  }
  private missing(location: string): Page {
    return {
      id: ++this.serial,
      motion: 'none',
      pattern: '',
      path: location,
      location,
      params: {},
      query: new URLSearchParams(),
    };
  }
  private put(page: Page, replace: boolean, root: boolean): void {
    const { over, stacks, branch } = this.state,
      add = (pages: readonly Page[]) => [...(replace ? pages.slice(0, -1) : pages), page];
    const above = root || over.length > 0;
    this.change(
      {
        branch,
        over: above ? add(over) : over,
        stacks: stacks.map((stack, i) => (i === branch && !above ? add(stack) : stack)),
        move: { kind: 'push', motion: page.motion },
      },
      this.state,
    );
  }
  private change(next: State, before: State, result?: unknown): void {
    const left = new Set([...next.stacks.flat(), ...next.over].map((page) => page.id));
    this.state = next;
    this.notify();
    for (const page of [...before.stacks.flat(), ...before.over])
      if (!left.has(page.id)) page.done?.(result);
  }
}
