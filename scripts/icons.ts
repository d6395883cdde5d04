import { readFileSync } from 'node:fs';

import type { Plugin } from 'vite';

/**
 * Leaves the fractions out of the icons. They are drawn on a grid of 960 units and shown at 24 pixels,
 * where nobody sees them; but they make up a third of what an icon costs.
 */
export function wholeIcons(): Plugin {
  return {
    name: 'whole-icons',
    enforce: 'pre',
    load(id) {
      const [file = '', query] = id.split('?');
      if (query !== 'raw' || !file.includes('/@material-symbols/')) return null;
      const icon = readFileSync(file, 'utf8').replace(/(?<= d=")[^"]+/g, wholePath);
      return { code: `export default ${JSON.stringify(icon)}`, moduleType: 'js' };
    },
  };
}

/** The numbers after each command, by the axis that they are on. */
const axes: Readonly<Record<string, string>> = {
  m: 'xy',
  l: 'xy',
  t: 'xy',
  h: 'x',
  v: 'y',
  q: 'xyxy',
  s: 'xyxy',
  c: 'xyxyxy',
  z: '',
};

/** Rounds the places that lines lead to, not the way there: many rounded steps would end elsewhere. */
export function wholePath(path: string): string {
  let pen = { x: 0, y: 0 };
  let start = pen;
  return path.replace(/([a-z])([^a-z]*)/gi, (_, letter: string, rest: string) => {
    const command = letter.toLowerCase();
    const order = axes[command];
    if (order === undefined) throw new Error(`No icon was expected to use "${letter}".`);
    if (order === '') pen = start;
    const numbers = rest.match(/-?(\d+\.?\d*|\.\d+)/g)?.map(Number) ?? [];
    const whole: number[] = [];
    while (numbers.length > 0) {
      const from = letter === command ? pen : { x: 0, y: 0 };
      const to = { ...pen };
      for (const axis of order as Iterable<'x' | 'y'>) {
        to[axis] = from[axis] + (numbers.shift() ?? 0);
        whole.push(Math.round(to[axis]) - Math.round(from[axis]));
      }
      pen = to;
      // Further points of a move are lines, and do not begin anew.
      if (command === 'm' && whole.length === 2) start = pen;
    }
    return letter + whole.join(' ').replaceAll(' -', '-');
  });
}
