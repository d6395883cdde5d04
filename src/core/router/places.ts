/** How a page enters and leaves. */
export type Motion = 'hub' | 'detail' | 'immersive' | 'sheet' | 'dialog' | 'none';
export interface Place {
  readonly branch: number;
  readonly motion?: Motion;
}
export type Places = { readonly [pattern: string]: Place };

export type Params<P> = P extends `${string}/:${infer Name}/${infer Rest}`
  ? { readonly [K in Name]: string } & Params<`/${Rest}`>
  : P extends `${string}/:${infer Name}`
    ? { readonly [K in Name]: string }
    : {};

/** One page of a stack, and what its screen is built from. */
export interface At<P = string> {
  readonly pattern: P;
  readonly path: string;
  readonly location: string;
  readonly params: Params<P>;
  readonly query: URLSearchParams;
}
const decode = (text: string) => {
  try {
    return decodeURIComponent(text);
  } catch {
    return text;
  }
};

/** The pages a location stands for: the place itself last, below it every place of the same branch whose pattern begins it. */
export function matcher(places: Places) {
  const table = Object.entries(places).map(([pattern, place]) => ({
    pattern,
    place,
    parts: pattern.split('/').filter(Boolean),
  }));
  const above = (whole: string[], part: string[]) =>
    part.length < whole.length && part.every((text, i) => text === whole[i]);
  return (location: string): At[] => {
    const [path, search = ''] = location.split('#')[0].split('?'),
      parts = path.split('/').filter(Boolean);
    const found = table.find(
      (row) =>
        row.parts.length === parts.length &&
        row.parts.every((text, i) => text[0] === ':' || text === parts[i]),
    );
    if (!found) return [];
    const rows =
      found.place.branch < 0
        ? []
        : table.filter(
            (row) => row.place.branch === found.place.branch && above(found.parts, row.parts),
          );
    return [...rows.sort((a, b) => a.parts.length - b.parts.length), found].map((row) => {
      const own = '/' + parts.slice(0, row.parts.length).join('/');
      return {
        pattern: row.pattern,
        path: own,
        location: row === found && search ? `${own}?${search}` : own,
        params: Object.fromEntries(
          row.parts.flatMap((text, i) =>
            text[0] === ':' ? [[text.slice(1), decode(parts[i])]] : [],
          ),
        ),
        query: new URLSearchParams(row === found ? search : ''),
      };
    });
  };
}
/** Writes the location of a place; the compiler asks for exactly its parameters. */
export function linker<T extends Places>(_: T) {
  return <P extends keyof T & string>(
    pattern: P,
    ...[params, query]: {} extends Params<P>
      ? [params?: Params<P>, query?: Record<string, string>]
      : [params: Params<P>, query?: Record<string, string>]
  ): string =>
    pattern.replace(/:(\w+)/g, (_, name: string) => encodeURIComponent((params as never)[name])) +
    (query ? `?${new URLSearchParams(query)}` : '');
}
