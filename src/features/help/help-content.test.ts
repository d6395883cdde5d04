/*
 * Checks the help content as a whole: that keys have texts in both languages, that links lead to
 * existing places, and that legal pages keep their shape. Most tests collect the keys that the
 * content implies and expect the list of silent ones to be empty, so a failure prints the keys at
 * fault. The last tests pin down the fallback for missing texts, the neighbours of an article and
 * the reading time.
 */
import { describe, expect, it } from 'vitest';

import { placeAt } from '../../core/places';
import type { HelpArticle, HelpBlock } from './article';
import {
  articlePath,
  articlesOf,
  blockTexts,
  findArticle,
  helpArticleBySlug,
  isLiteral,
  neighbourArticles,
  readingMinutes,
} from './article-catalogue';
import { helpCategories } from './categories';
import { helpArticles } from './content/articles';
import { glossaryTerms } from './content/glossary';
import legalTexts from './content/legal-texts.json';
import { whatsNewEntries } from './content/news';
import newsTexts from './content/news-texts.json';
import { diagramKeySegment, helpDiagramRegistry } from './diagrams/catalogue';
import { legalDocument } from './documents/legal-document';
import { helpKeyMap, helpText } from './help-text';
import { keyMapOf } from './help-text-lookup';
import { faqGroups } from './reference/faq-groups';
import { glossaryGroupOrder } from './reference/glossary-term';
import { shippedIds } from './roadmap/roadmap-items';

/**
 * A key is looked up in all three maps together, so a key that stands in two of them yields four
 * texts and counts as silent.
 */
const maps = [helpKeyMap, keyMapOf(newsTexts), keyMapOf(legalTexts)];

/** What has no text in one of the two languages. */
const silent = (keys: readonly string[]) =>
  keys.filter((key) => {
    // An unknown key gives an empty list here and so fails the length check; a text of nothing but
    // spaces fails the second one.
    const texts = maps.flatMap((map) => map.get(key) ?? []);
    return texts.length !== 2 || texts.some((text) => !text.trim());
  });

/**
 * Cells that count as literal are left out, since they have no key to look up.
 */
const articleKeys = ({ slug, blocks }: HelpArticle) => [
  `Help.${slug}.title`,
  `Help.${slug}.summary`,
  ...blocks
    .flatMap(blockTexts)
    .filter((cell) => !isLiteral(cell))
    .map((key) => `Help.${slug}.body.${key}`),
];

/** Where a block leads, if it leads nowhere. */
function deadEnds(block: HelpBlock): readonly string[] {
  // Only these two kinds of block are checked for where they lead; the others give an empty list.
  if (block.kind === 'related') return helpArticleBySlug(block.slug) ? [] : [block.slug];
  if (block.kind === 'tryIt') return placeAt(block.route) ? [] : [block.route];
  return [];
}

describe('everything in the help centre has its texts in both languages', () => {
  // One test for each article, with the slug in its name.
  it.each(helpArticles.map((article) => [article.slug, article] as const))(
    'article %s, and it leads somewhere',
    (_, article) => {
      expect(silent(articleKeys(article))).toEqual([]);
      expect(article.blocks.flatMap(deadEnds)).toEqual([]);
      // A related slug that articlesOf drops makes the lengths differ.
      expect(articlesOf(article.related)).toHaveLength(article.related.length);
      // toBe asks for the very same object, so two articles that share a category and a urlSlug
      // can't both pass.
      expect(findArticle(article.category, article.urlSlug)).toBe(article);
      expect(placeAt(articlePath(article))).toBeDefined();
    },
  );

  it('topics, questions, terms and news', () => {
    const groups = (section: string, ids: readonly string[]) =>
      ids.map((id) => `Help.${section}.groups.${id}`);
    const keys = [
      ...helpCategories.flatMap(({ id }) =>
        ['title', 'summary', 'intro'].map((field) => `Help.Categories.${id}.${field}`),
      ),
      ...groups(
        'FAQ',
        faqGroups.map(({ id }) => id),
      ),
      ...faqGroups.flatMap(({ items }) =>
        items.flatMap((id) => [`Help.FAQ.items.${id}.q`, `Help.FAQ.items.${id}.a`]),
      ),
      ...groups('Glossary', glossaryGroupOrder),
      ...glossaryTerms.flatMap(({ id }) => [
        `Help.Glossary.terms.${id}.term`,
        `Help.Glossary.terms.${id}.def`,
      ]),
      ...whatsNewEntries.flatMap(({ id }) => [
        `Help.WhatsNew.${id}.title`,
        `Help.WhatsNew.${id}.body`,
      ]),
    ];
    expect(silent(keys)).toEqual([]);
    // Terms whose article is null add nothing. The number is kept by hand and may need changing
    // when a term gains or loses its article.
    expect(articlesOf(glossaryTerms.flatMap(({ article }) => article ?? []))).toHaveLength(23);
  });

  // Each pair is paragraphs/bullets of one section: 1/6 is one paragraph with six bullets. Because
  // counting stops at the first missing number, a lost key would quietly shorten the page; these
  // counts make that show.
  it.each([
    ['privacy', '1/0 1/6 1/0 0/4 1/3 1/0 1/3 1/0 1/0'],
    ['terms', '1/0 1/0 1/4 1/0 1/0 1/0 1/0 1/0'],
    ['refund', '1/0 1/3 1/0 1/0 1/0 1/0'],
  ] as const)('legal page %s, with each of its paragraphs and bullets', (slug, expected) => {
    expect(silent(Object.keys(legalTexts))).toEqual([]);
    // Both names are given, so any {word} that is left over in the document is a gap the texts
    // misspell or nobody fills.
    const names = { operator: 'Yayasan Contoh', supportEmail: 'tolong@example.org' };
    for (const locale of ['en', 'id'] as const) {
      const document = legalDocument(slug, locale, names);
      const shape = document.sections.map(
        (one) => `${one.paragraphs.length}/${one.bullets.length}`,
      );
      expect(shape.join(' ')).toBe(expected);
      expect(JSON.stringify(document)).not.toMatch(/\{\w+\}/);
    }
  });

  it('what the roadmap calls done is in the news', () => {
    const news = whatsNewEntries.map(({ id }) => id);
    // Checks one direction only: news may also tell of things that are not on the roadmap.
    expect(news).toEqual(expect.arrayContaining([...shippedIds]));
  });

  it('diagrams', () => {
    // Only primitives of kind 'text' carry keys. 'title' is added for each diagram, even one
    // without any words in it.
    const keys = [...helpDiagramRegistry].flatMap(([id, { primitives }]) =>
      primitives
        .flatMap((one) => (one.kind === 'text' && !isLiteral(one.text) ? one.text : []))
        .concat('title')
        .map((key) => `Help.Diagrams.${diagramKeySegment(id)}.${key}`),
    );
    expect(silent(keys)).toEqual([]);
  });
});

// Lookup minds upper and lower case. 'constructor' would find an inherited function on a plain
// object, but a Map holds only its own entries.
it('a key without a text shows itself, whatever it is', () => {
  expect(helpText('id', 'Help.Common.helpfulYes')).toBe('Ya');
  for (const key of ['help.common.helpfulyes', 'constructor', '']) {
    expect(helpText('id', key)).toBe(key);
  }
});

// The two slugs are the ends of their topic, so one side of each is undefined. If a slug were not
// found, the && would pass undefined on and the expectation would fail.
it('the neighbours of an article are those of its topic', () => {
  const [first, last] = articlesOf(['what-is-velunkora', 'privacy-data']);
  expect(first && neighbourArticles(first)).toMatchObject({
    previous: undefined,
    next: { slug: 'guest-vs-signed-in' },
  });
  expect(last && neighbourArticles(last)).toMatchObject({
    previous: { slug: 'glossary' },
    next: undefined,
  });
});

// 299 words still make one minute and 300 make two; no text at all counts as one. A thousand
// characters without a space take three, so such text is not measured as a single word.
it.each([
  ['', 1],
  ['word '.repeat(299), 1],
  ['word '.repeat(300), 2],
  ['漢'.repeat(1000), 3],
])('reading takes whole minutes', (text, minutes) => {
  expect(readingMinutes(text)).toBe(minutes);
});
