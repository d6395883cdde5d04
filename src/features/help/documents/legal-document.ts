/*
 * Assembles a legal document from a flat table of texts whose keys carry the structure. Sections,
 * paragraphs and bullets are found by counting up from 1 until a key has no text. Glyph and date
 * come from a small table here, the rest from the texts.
 */
import type { UiLocale } from '../../../core/models/account';
import texts from '../content/legal-texts.json';
import { keyMapOf } from '../help-text-lookup';

export type LegalDocSlug = 'privacy' | 'terms' | 'refund';

export interface LegalSection {
  readonly heading: string;
  readonly paragraphs: readonly string[];
  readonly bullets: readonly string[];
}

export interface LegalDocument {
  readonly title: string;
  readonly glyph: string;
  /** As in 2026-10-17. */
  readonly lastUpdated: string;
  readonly intro: string;
  readonly sections: readonly LegalSection[];
}

const legalDocuments = {
  privacy: { glyph: '護', lastUpdated: '2026-10-17' },
  terms: { glyph: '約', lastUpdated: '2026-10-14' },
  refund: { glyph: '返', lastUpdated: '2026-07-15' },
} as const satisfies Record<LegalDocSlug, Pick<LegalDocument, 'glyph' | 'lastUpdated'>>;

/**
 * Built once on load and shared by every call.
 */
const legalKeyMap = keyMapOf(texts);

/** `names` stand where the texts say "{operator}" and "{supportEmail}". */
export function legalDocument(
  slug: LegalDocSlug,
  locale: UiLocale,
  names: Readonly<Record<string, string>>,
): LegalDocument {
  // Gives undefined for a key without a text, which is what ends the counting. A gap whose name is
  // not in `names` stays as written.
  const text = (key: string) =>
    legalKeyMap
      .get(`Legal.${slug}.${key}`)
      ?.[locale === 'en' ? 0 : 1]?.replace(/\{(\w+)\}/g, (gap, name: string) => names[name] ?? gap);
  // The heading decides whether a section exists: without one, this section and all after it are
  // left out.
  const section = (number: number): LegalSection | undefined => {
    const heading = text(`${number}.heading`);
    if (!heading) return undefined;
    // For section 3, 'b' asks for 3.b1, 3.b2 and so on.
    const all = (kind: string) => collect((place) => text(`${number}.${kind}${place}`));
    return { heading, paragraphs: all('p'), bullets: all('b') };
  };
  return {
    ...legalDocuments[slug],
    title: text('title') ?? '',
    intro: text('intro') ?? '',
    sections: collect(section),
  };
}

/** What there is from 1 on, up to the first gap. */
function collect<T>(at: (place: number) => T | undefined): readonly T[] {
  // With two found, the next place asked for is 3; if that is missing, a text at 4 is never
  // reached.
  const found: T[] = [];
  for (let one = at(1); one !== undefined; one = at(found.length + 1)) found.push(one);
  return found;
}
