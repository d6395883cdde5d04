import { mkdirSync, writeFileSync } from 'node:fs';

import { schoolKanji } from '../../server/content/jisho.ts';
import { strokePieceOf } from '../../src/core/strokes/stroke-piece.ts';
import { strokesOf, type Strokes } from './strokes-of.ts';

// Run as `make.ts FOLDER 0 4`: writes the first of four shares of the stroke data.

const [folder = '.', share = '0', shares = '1'] = process.argv.slice(2);

const range = (first: string, last: string): readonly string[] => {
  const [from = 0, to = 0] = [first.codePointAt(0), last.codePointAt(0)];
  return Array.from({ length: to - from + 1 }, (_, index) => String.fromCodePoint(from + index));
};
const kana = [...range('ぁ', 'ゖ'), ...range('ァ', 'ヺ'), 'ー'];
const kanji = (await schoolKanji()).map((one) => one.kanji);

const pieces = new Map<string, { [character: string]: Strokes | null }>();
for (const character of [...kana, ...kanji]) {
  const name = strokePieceOf(character);
  const isOurs = parseInt(name, 16) % Number(shares) === Number(share);
  if (isOurs) pieces.set(name, { ...pieces.get(name), [character]: strokesOf(character) });
}
mkdirSync(folder, { recursive: true });
for (const [name, piece] of pieces) writeFileSync(`${folder}/${name}.json`, JSON.stringify(piece));
