import { vi } from 'vitest';

/** What the build tells the service worker, and what is in the page that belongs to it. */
export interface Release {
  readonly VERSION: string;
  /** The address of each script by its lasting name, those that the start needs first. */
  readonly parts: { readonly [name: string]: string };
  readonly FILES: readonly string[];
  readonly FIRST: { readonly parts: number; readonly files: number };
  readonly LATER: readonly string[];
}

type Handler = (event: object) => void;

/** A browser for tests of the service worker: what it keeps, and a line that can be cut. */
export class TestBrowser {
  readonly kept = new Map<string, Map<string, Response>>();
  /** What has come over the line. */
  readonly came: string[] = [];
  published!: Release;
  isCut: (file: string) => boolean = () => false;
  /** A line that is dead, and tells nobody: before an answer or in the middle of one. */
  isDead: (file: string) => false | 'before' | 'within' = () => false;
  /** How many files the device has room for. */
  room = Infinity;
  private handlers: (readonly [type: string, handler: Handler])[] = [];

  /** Starts the service worker of a version that has just been published. */
  async meet(release: Release): Promise<void> {
    this.published = release;
    this.handlers = [];
    const { parts: _, ...facts } = release;
    const globals = {
      ...facts,
      self: { addEventListener: (...handler: [string, Handler]) => this.handlers.push(handler) },
      location: { origin: 'https://here' },
      clients: { claim: () => {} },
      caches: this.caches,
      fetch: this.fetch,
    };
    for (const [name, value] of Object.entries(globals)) vi.stubGlobal(name, value);
    vi.resetModules();
    await import('./sw.js');
  }

  /** Lets the service worker handle an event to its end. Gives its answer, if it has one. */
  async tell(type: string, event: object = {}): Promise<Response | undefined> {
    const work: Promise<unknown>[] = [];
    let answer: Promise<Response> | undefined;
    const means = {
      waitUntil: (promise: Promise<unknown>) => work.push(promise),
      respondWith: (promise: Promise<Response>) => (answer = promise),
    };
    for (const [of, handle] of this.handlers) if (of === type) handle({ ...event, ...means });
    const response = await answer;
    await Promise.all(work);
    return response;
  }

  /** Asks as a page does, and gives the answer. */
  async keep(files: 'first' | 'all'): Promise<string> {
    let answer = '';
    const port = { postMessage: (told: string) => (answer = told) };
    await this.tell('message', { data: { keep: files }, ports: [port] });
    return answer;
  }

  open = (path: string, mode = 'no-cors') =>
    this.tell('fetch', { request: { url: `https://here${path}`, method: 'GET', mode } });

  /** The files of a version that are on the device. */
  filesOf = (version: string): readonly string[] => [...(this.kept.get(version)?.keys() ?? [])];

  private readonly fetch = async (
    asked: string | { readonly url: string },
    { signal }: RequestInit = {},
  ): Promise<Response> => {
    const file = typeof asked === 'string' ? asked : asked.url.replace('https://here', '');
    if (this.isCut(file)) throw new TypeError('Failed to fetch');
    const isDead = this.isDead(file);
    const end = new Promise<never>((_, fail) =>
      signal?.addEventListener('abort', () => fail(signal.reason)),
    );
    if (isDead === 'before') return end;
    if (isDead) return new Response(new ReadableStream({ pull: () => end }));
    end.catch(() => {});
    this.came.push(file);
    const { VERSION, parts, FILES } = this.published;
    const page = `${VERSION}<script type="importmap">${JSON.stringify({ imports: parts })}</script>`;
    if (file === '/') return new Response(page, { headers: { 'content-type': 'text/html' } });
    const isThere = [...Object.values(parts), ...FILES].includes(file) || file.startsWith('/api/');
    return new Response(file, { status: isThere ? 200 : 404 });
  };

  private readonly caches = {
    open: async (name: string) => {
      const files = this.kept.get(name) ?? new Map<string, Response>();
      this.kept.set(name, files);
      return {
        match: async (file: string) => files.get(file)?.clone(),
        put: async (file: string, response: Response) => {
          if (!files.has(file) && files.size >= this.room)
            throw new DOMException('', 'QuotaExceededError');
          await response.clone().text();
          files.set(file, response);
        },
        keys: async () => Array.from(files.keys(), (file) => ({ url: `https://here${file}` })),
        delete: async (file: string) => files.delete(file),
      };
    },
    keys: async () => [...this.kept.keys()],
    delete: async (name: string) => this.kept.delete(name),
    match: async (file: string, { cacheName }: { readonly cacheName?: string } = {}) => {
      const caches = cacheName ? [this.kept.get(cacheName)] : [...this.kept.values()];
      return caches
        .find((files) => files?.has(file))
        ?.get(file)
        ?.clone();
    },
  };
}
