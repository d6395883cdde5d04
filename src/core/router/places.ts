export type RouteFamily = 'hub' | 'detail' | 'immersive' | 'sheet' | 'dialog' | 'none';

/** Where a page belongs: to one of the branches, each with its own stack, or outside of them all. */
export interface Place {
  readonly branch: number;
  /** How the page enters and leaves. */
  readonly motion?: RouteFamily;
}

/** Patterns such as `/juku/:classId` in the order in which they are tried. */
export interface Places {
  readonly [pattern: string]: Place;
}

export const outside = -1;

/** The parameters that a pattern asks for. */
type Params<P> = P extends `${string}/:${infer Name}/${infer Rest}`
  ? { readonly [K in Name]: string } & Params<`/${Rest}`>
  : P extends `${string}/:${infer Name}`
    ? { readonly [K in Name]: string }
    : unknown;

/** A location as its screen sees it. */
export interface At<P = string> {
  readonly pattern: P;
  readonly path: string;
  /** The path with its query, as in the address bar. */
  readonly location: string;
  readonly params: Params<P>;
  readonly query: URLSearchParams;
}

interface Row {
  readonly pattern: string;
  readonly place: Place;
  readonly segments: readonly string[];
}

/**
 * Gives the pages that a location stands for: its own last, and below it every place of the same
 * branch whose pattern begins its own. So a page opened by a link has something to go back to.
 */
export function matcher(places: Places): (location: string) => readonly At[] {
  const table = Object.entries(places).map(([pattern, place]) => ({
    pattern,
    place,
    segments: segmentsOf(pattern),
  }));
  return (location) => {
    const { path, search } = partsOf(location);
    const segments = segmentsOf(path);
    const found = table.find((row) => matches(row, segments));
    if (!found) return [];
    const below = found.place.branch === outside ? [] : table.filter((row) => isBelow(row, found));
    below.sort((a, b) => a.segments.length - b.segments.length);
    return [...below.map((row) => at(row, segments, '')), at(found, segments, search)];
  };
}

function matches({ segments }: Row, path: readonly string[]): boolean {
  const fits = (segment: string, index: number) => isParameter(segment) || segment === path[index];
  return segments.length === path.length && segments.every(fits);
}

function isBelow(row: Row, top: Row): boolean {
  const begins = row.segments.every((segment, index) => segment === top.segments[index]);
  return (
    begins && row.segments.length < top.segments.length && row.place.branch === top.place.branch
  );
}

function at({ pattern, segments }: Row, whole: readonly string[], search: string): At {
  const path = `/${whole.slice(0, segments.length).join('/')}`;
  const named = segments.flatMap((segment, index) =>
    isParameter(segment) ? [[segment.slice(1), decoded(whole[index] ?? '')]] : [],
  );
  return {
    pattern,
    path,
    location: locationOf(path, search),
    params: Object.fromEntries(named),
    query: new URLSearchParams(search),
  };
}

/**
 * The path and the query of a location. The path begins with exactly one slash: two would name
 * another server, and the browser refuses that as an address of this one.
 */
export function partsOf(location: string): { readonly path: string; readonly search: string } {
  const [address = ''] = location.split('#');
  const mark = address.indexOf('?');
  const path = mark < 0 ? address : address.slice(0, mark);
  const search = mark < 0 ? '' : address.slice(mark + 1);
  return { path: `/${segmentsOf(path).join('/')}`, search };
}

export const locationOf = (path: string, search: string): string =>
  search ? `${path}?${search}` : path;

const segmentsOf = (path: string) => path.split(/[/\\]/).filter(Boolean);
const isParameter = (segment: string) => segment.startsWith(':');

function decoded(segment: string): string {
  try {
    return decodeURIComponent(segment);
  } catch {
    return segment; // a percent sign that somebody typed
  }
}

type Query = Readonly<Record<string, string>>;
type LinkArguments<P> =
  unknown extends Params<P>
    ? [params?: Readonly<Record<string, never>>, query?: Query]
    : [params: Params<P>, query?: Query];

/** Writes the location of a place. A missing parameter does not compile. */
export function linker<T extends Places>(_places: T) {
  return <P extends keyof T & string>(pattern: P, ...[params, query]: LinkArguments<P>): string => {
    const values = (params ?? {}) as Readonly<Record<string, string>>;
    const path = pattern.replace(/:(\w+)/g, (_, name: string) =>
      encodeURIComponent(values[name] ?? ''),
    );
    return query ? `${path}?${new URLSearchParams(query)}` : path;
  };
}
