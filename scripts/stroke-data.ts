import { spawn } from 'node:child_process';
import { createHash } from 'node:crypto';
import { once } from 'node:events';
import { existsSync, mkdirSync, readdirSync, readFileSync, renameSync, rmSync } from 'node:fs';
import { availableParallelism } from 'node:os';
import { fileURLToPath } from 'node:url';

import type { Plugin } from 'vite';

const project = new URL('../', import.meta.url);
const inProject = (path: string) => fileURLToPath(new URL(path, project));

/**
 * How every kana and school kanji is written, made once and served as files of their own. Their folder
 * is named after what made them, so that no device keeps an older drawing.
 */
export function strokeData(): Plugin {
  return {
    name: 'stroke-data',
    async config() {
      const version = versionOfMaker();
      const folder = `public/strokes/${version}`;
      if (!existsSync(inProject(folder))) await makeStrokes(folder);
      return { define: { 'import.meta.env.STROKES': JSON.stringify(`/strokes/${version}/`) } };
    },
  };
}

/** Whether a built file draws kanji. Those are kept when they are first wanted; kana are there from the start. */
export const isKanjiStrokes = (file: string): boolean =>
  /^\/strokes\/\w+\/(?!c[123]\.json)/.test(file);

function versionOfMaker(): string {
  const maker = readdirSync(inProject('scripts/strokes')).map((name) => `scripts/strokes/${name}`);
  const packages = ['@madcat/kanjivg', 'jisho'].map((name) => `node_modules/${name}/package.json`);
  const hash = createHash('sha256');
  for (const file of [...maker.sort(), ...packages]) hash.update(readFileSync(inProject(file)));
  return hash.digest('hex').slice(0, 8);
}

/** Nobody sees a half finished folder, also when two builds make it at the same time. */
async function makeStrokes(folder: string): Promise<void> {
  console.log('Drawing the strokes of all kana and kanji; this is done once.');
  const draft = `node_modules/.cache/strokes-${process.pid}`;
  const shares = Math.min(4, availableParallelism());
  await Promise.all(Array.from({ length: shares }, (_, share) => makeShare(draft, share, shares)));
  if (!existsSync(inProject(folder))) {
    rmSync(inProject('public/strokes'), { recursive: true, force: true });
    mkdirSync(inProject('public/strokes'), { recursive: true });
    renameSync(inProject(draft), inProject(folder));
  }
  rmSync(inProject(draft), { recursive: true, force: true });
}

async function makeShare(folder: string, share: number, shares: number): Promise<void> {
  const node = ['--max-semi-space-size=64', '--import', 'tsx']; // it makes points by the million
  const make = [...node, 'scripts/strokes/make.ts', folder, String(share), String(shares)];
  const options = { cwd: fileURLToPath(project), stdio: 'inherit' } as const;
  const [code] = await once(spawn(process.execPath, make, options), 'exit');
  if (code !== 0) throw new Error('The strokes could not be drawn.');
}
