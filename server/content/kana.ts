export interface Kana {
  readonly kana: string;
  readonly romaji: string;
  /** Other spellings of the same kana. */
  readonly alternateRomaji: readonly string[];
  readonly script: 'hiragana' | 'katakana';
}

/** A row for each consonant, a column for each vowel. */
const table = {
  '': 'あいうえお',
  k: 'かきくけこ',
  s: 'さしすせそ',
  t: 'たちつてと',
  n: 'なにぬねの',
  h: 'はひふへほ',
  m: 'まみむめも',
  y: 'や-ゆ-よ',
  r: 'らりるれろ',
  w: 'わ---を',
};

const dakuten = '\u3099';
const handakuten = '\u309a';
const marked = [
  { row: table.k, mark: dakuten, consonant: 'g' },
  { row: table.s, mark: dakuten, consonant: 'z' },
  { row: table.t, mark: dakuten, consonant: 'd' },
  { row: table.h, mark: dakuten, consonant: 'b' },
  { row: table.h, mark: handakuten, consonant: 'p' },
];

/** Where a kana does not sound as its place in the table says. */
const irregular: readonly (readonly [RegExp, string])[] = [
  [/^s(i|y)/, 'sh$1'],
  [/^t(i|y)/, 'ch$1'],
  [/^[zd](i|y)/, 'j$1'],
  [/^(sh|ch|j)y/, '$1'],
  [/^tu/, 'tsu'],
  [/^hu/, 'fu'],
  [/^du/, 'zu'],
  [/^wo/, 'o'],
];

interface Sound {
  readonly kana: string;
  /** As its place in the table says: si for し. */
  readonly regular: string;
}

function soundsOf(consonant: string, row: string): readonly Sound[] {
  const sounds = Array.from(row, (kana, column) => {
    const regular = consonant + 'aiueo'.charAt(column);
    return { kana, regular };
  });
  return sounds.filter(({ kana }) => kana !== '-');
}

const plain = Object.entries(table).flatMap(([consonant, row]) => soundsOf(consonant, row));
const voiced = marked.flatMap(({ row, mark, consonant }) =>
  soundsOf(consonant, row).map((sound) => ({
    ...sound,
    kana: (sound.kana + mark).normalize('NFC'),
  })),
);
/** き, し and the like with a small kana behind them. */
const combined = [...plain, ...voiced]
  .filter(({ regular }) => /^[^d]i$/.test(regular))
  .flatMap(({ kana, regular }) =>
    soundsOf(regular.replace('i', 'y'), 'ゃ-ゅ-ょ').map((small) => ({
      ...small,
      kana: kana + small.kana,
    })),
  );

const hiragana = [...plain, { kana: 'ん', regular: 'n' }, ...voiced, ...combined].map(
  ({ kana, regular }): Kana => {
    const romaji = irregular.reduce((text, [place, sound]) => text.replace(place, sound), regular);
    const alternateRomaji = romaji === regular ? [] : [regular];
    return { kana, romaji, alternateRomaji, script: 'hiragana' };
  },
);

const inKatakana = (text: string) =>
  text.replace(/[ぁ-ゖ]/g, (letter) => String.fromCharCode(letter.charCodeAt(0) + 0x60));

/** In the order in which they are learned. */
export const allKana: readonly Kana[] = [
  ...hiragana,
  ...hiragana.map((one): Kana => ({ ...one, kana: inKatakana(one.kana), script: 'katakana' })),
];
