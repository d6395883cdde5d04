/** "to eat (food)" is found as "eat". */
export const bare = (gloss: string): string =>
  gloss
    .toLowerCase()
    .replace(/\([^)]*\)/g, '')
    .replace(/^to (?=.)/, '')
    .trim();

/** 着る is memakai (baju, kemeja): who looks for it types pake baju. */
export function phrasesIn(gloss: string): readonly string[] {
  const [, text = gloss, inside = ''] = /^([^()]+) \(([^()]+)\)$/.exec(gloss) ?? [];
  const phrases = inside.split(', ').map((one) => `${text} ${one}`.trim().toLowerCase());
  return phrases.filter((one) => one.includes(' '));
}

/** The meaning that was looked up, before the others: 高い is expensive there, and then high. */
export function askedFirst(text: string, glosses: readonly string[]): readonly string[] {
  const asked = bare(text) || null; // some glosses are nothing but a bracket
  const isOther = (gloss: string) => Number(bare(gloss) !== asked);
  return glosses.toSorted((a, b) => isOther(a) - isOther(b));
}
