import type { Plugin } from 'vite';

/**
 * Has the browser compile all of these files while they arrive, beside the page's own work, and not
 * function by function when the first page is drawn. Only the first line of a file can ask for it.
 */
export function compileAhead(names: readonly string[]): Plugin {
  return {
    name: 'compile-ahead',
    generateBundle: {
      order: 'post',
      handler(_, bundle) {
        for (const file of Object.values(bundle)) {
          if (file.type !== 'chunk' || !(file.isEntry || names.includes(file.name))) continue;
          file.code = `//# allFunctionsCalledOnLoad\n${file.code}`;
        }
      },
    },
  };
}
