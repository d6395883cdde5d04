import { readdirSync, readFileSync } from 'node:fs';

import type { Plugin } from 'vite';

const families = ['@fontsource-variable/noto-sans-jp/index.css', '@fontsource/klee-one/400.css'];

/** Every browser that runs the application reads woff2; the older copies stay out of the build. */
export function modernFonts(): Plugin {
  return {
    name: 'modern-fonts',
    enforce: 'pre',
    transform(code, id) {
      if (!id.includes('@fontsource') || !id.endsWith('.css')) return null;
      return code.replace(/, url\([^)]*\.woff\) format\('woff'\)/g, '');
    },
  };
}

/**
 * Whether a built file is a slice of a Japanese face that a beginner can do without. The others, with
 * the kana and every kanji of the first level, are on the device from the start, for a lesson in a tunnel.
 */
export function isLaterSlice(file: string): boolean {
  const [, slice] =
    /^\/assets\/((?:noto-sans-jp|klee-one)-[\w-]+?)-[\w-]{8}\.woff2$/.exec(file) ?? [];
  basicSlices ??= findBasicSlices();
  return slice !== undefined && !basicSlices.has(slice);
}

let basicSlices: ReadonlySet<string> | undefined;

function findBasicSlices(): ReadonlySet<string> {
  const letters = lettersOfFirstLevel();
  const slices = families.flatMap((family) => {
    const styles = readFileSync(new URL(`../node_modules/${family}`, import.meta.url), 'utf8');
    const faces = styles.matchAll(/files\/([\w-]+)\.woff2\)[^}]*unicode-range: ([^;]+);/g);
    return [...faces].flatMap(([, name = '', range = '']) =>
      letters.some(covers(range)) ? [name] : [],
    );
  });
  return new Set(slices);
}

function lettersOfFirstLevel(): readonly number[] {
  const content = new URL('../server/content/n5/', import.meta.url);
  const files = readdirSync(new URL('words/', content)).map((name) => `words/${name}`);
  const text = [...files, 'grammar.txt'].map((name) =>
    readFileSync(new URL(name, content), 'utf8'),
  );
  const japanese = text.join('').match(/[\p{Script=Han}\p{Script=Hiragana}\p{Script=Katakana}]/gu);
  return [...new Set(japanese)].map((letter) => letter.codePointAt(0) ?? 0);
}

function covers(range: string): (letter: number) => boolean {
  const parts = range.split(',').map((part) => {
    const [first = '', last = first] = part.trim().slice(2).split('-');
    return [parseInt(first, 16), parseInt(last, 16)] as const;
  });
  return (letter) => parts.some(([first, last]) => letter >= first && letter <= last);
}
