interface Entry {
  readonly state: unknown;
  readonly address: string;
}

const newTab: Entry = { state: null, address: '/' };

/** The history of a browser's tab. The one that comes with the page forgets what lies ahead. */
export class PageHistory {
  private entries: readonly Entry[] = [newTab];
  private place = 0;

  constructor(private readonly write: (address: string) => void) {}

  /** As in a new tab: in one that is nearly full, pages are not kept as they are opened. */
  clear(): void {
    [this.entries, this.place] = [[newTab], 0];
  }

  get state(): unknown {
    return this.entries[this.place]?.state;
  }

  get length(): number {
    return this.entries.length;
  }

  pushState(state: unknown, _title: string, address = location.href): void {
    this.entries = this.entries.slice(0, ++this.place);
    this.replaceState(state, _title, address);
  }

  replaceState(state: unknown, _title: string, address = location.href): void {
    this.entries = this.entries.toSpliced(this.place, 1, { state, address });
    this.write(address);
  }

  /** Later, as in a browser, and not beyond its ends. */
  go(steps: number): void {
    setImmediate(() => {
      const entry = this.entries[this.place + steps];
      if (!entry) return;
      this.place += steps;
      this.write(entry.address);
      dispatchEvent(new PopStateEvent('popstate', { state: entry.state }));
    });
  }

  back(): void {
    this.go(-1);
  }
}
