/** The meaning that says most, and a few more where they are short. */
export interface GlossSummary {
  readonly headline: string;
  readonly others: readonly string[];
}

const mostOthers = 2;
const mostLetters = 60;
const separator = ', ';

/** What does not fit is left out, and a shorter one after it may take its place. */
export function splitGlosses(glossTexts: readonly string[]): GlossSummary {
  const [headline = '', ...rest] = glossTexts.map((text) => text.trim());
  const others: string[] = [];
  if (headline === '') return { headline, others };
  const seen = new Set([headline.toLowerCase()]);
  for (const text of rest) {
    const isNews = text !== '' && !seen.has(text.toLowerCase());
    const fits = [...others, text].join(separator).length <= mostLetters;
    if (others.length === mostOthers || !isNews || !fits) continue;
    seen.add(text.toLowerCase());
    others.push(text);
  }
  return { headline, others };
}
