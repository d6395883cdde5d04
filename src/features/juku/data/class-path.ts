/** A place below the classes; ids, codes and tokens may hold any character. */
export const classPath = (...parts: readonly string[]): string =>
  ['/api/classroom', ...parts.map(encodeURIComponent)].join('/');
