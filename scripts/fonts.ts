import { createHash } from 'node:crypto';
import { readdirSync, readFileSync } from 'node:fs';
import { basename } from 'node:path';

import type { Plugin } from 'vite';

const packages = new URL('../node_modules/', import.meta.url);
const families = ['@fontsource-variable/noto-sans-jp/index.css', '@fontsource/klee-one/400.css'];

/** The Japanese faces come in hundreds of slices, which have a folder for each version of the faces. */
const folder = `letters/${versionOfFaces()}`;

/** Every browser that runs the application reads woff2; the older copies stay out of the build. */
export function modernFonts(): Plugin {
  return {
    name: 'modern-fonts',
    enforce: 'pre',
    config: () => ({
      build: { rolldownOptions: { output: { assetFileNames: placeOfAsset } } },
    }),
    transform(code, id) {
      if (!id.includes('@fontsource') || !id.endsWith('.css')) return null;
      return code.replace(/, url\([^)]*\.woff\) format\('woff'\)/g, '');
    },
    generateBundle: {
      order: 'post',
      handler(_options, bundle) {
        for (const file of Object.values(bundle)) {
          if (file.type === 'asset' && /japanese-fonts-.*css$/.test(file.fileName))
            file.source = sliceBySlice(String(file.source));
        }
      },
    },
  };
}

/** Both Japanese faces are cut in the same way. With like beside like their list compresses best. */
function sliceBySlice(styles: string): string {
  const faces = styles.match(/@font-face\{[^}]*\}/g) ?? [];
  const rangeOf = (face: string) => face.slice(face.indexOf('unicode-range'));
  const ranges = faces.map(rangeOf);
  const placeOf = (face: string) => ranges.indexOf(rangeOf(face));
  return faces.sort((a, b) => placeOf(a) - placeOf(b)).join('');
}

const placeOfAsset = ({ names: [name = ''] }: { readonly names: readonly string[] }) =>
  /^(noto-sans-jp|klee-one)-/.test(name)
    ? `${folder}/[name][extname]`
    : 'assets/[name]-[hash][extname]';

function versionOfFaces(): string {
  const hash = createHash('sha256');
  for (const family of families) {
    hash.update(readFileSync(new URL('package.json', new URL(family, packages))));
  }
  return hash.digest('hex').slice(0, 8);
}

/**
 * Whether a built file is a slice of a Japanese face that a beginner can do without. The others, with
 * the kana and every kanji of the first level, are on the device early, for a lesson in a tunnel.
 */
export function isLaterSlice(file: string): boolean {
  basicSlices ??= findBasicSlices();
  return file.startsWith(`/${folder}/`) && !basicSlices.has(basename(file, '.woff2'));
}

let basicSlices: ReadonlySet<string> | undefined;

function findBasicSlices(): ReadonlySet<string> {
  const letters = lettersOfFirstLevel();
  const slices = families.flatMap((family) => {
    const styles = readFileSync(new URL(family, packages), 'utf8');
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
