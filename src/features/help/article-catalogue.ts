import type { UiLocale } from '../../core/models/account';
import { to } from '../../core/places';
import type { HelpArticle, HelpBlock } from './article';
import { helpArticles } from './content/articles';
import { helpArticleText } from './help-text';

const bySlug = new Map(helpArticles.map((article) => [article.slug, article]));

export const helpArticleBySlug = (slug: string): HelpArticle | undefined => bySlug.get(slug);

export const articlesInCategory = (category: string): readonly HelpArticle[] =>
  helpArticles.filter((article) => article.category === category);

export const findArticle = (category: string, urlSlug: string): HelpArticle | undefined =>
  articlesInCategory(category).find((article) => article.urlSlug === urlSlug);

export const articlesOf = (slugs: readonly string[]): readonly HelpArticle[] =>
  slugs.flatMap((slug) => helpArticleBySlug(slug) ?? []);

export function neighbourArticles(article: HelpArticle) {
  const all = articlesInCategory(article.category);
  const place = all.indexOf(article);
  return { previous: all[place - 1], next: all[place + 1] };
}

export const articlePath = ({ category, urlSlug }: HelpArticle): string =>
  to('/help/:category/:slug', { category, slug: urlSlug });

/** Everything an article says, for the search and the reading time. */
export const articleReadingText = (locale: UiLocale, { slug, blocks }: HelpArticle): string =>
  blocks
    .flatMap(blockTexts)
    .map((cell) =>
      isLiteral(cell) ? cell.slice(1) : helpArticleText(locale, slug, `body.${cell}`),
    )
    .join(' ');

export const isLiteral = (cell: string): boolean => cell.startsWith('~');

/** The keys of a block's texts in reading order, and the literal cells of a table. */
export function blockTexts(block: HelpBlock): readonly string[] {
  switch (block.kind) {
    case 'mascot':
    case 'paragraph':
    case 'heading':
      return [block.text];
    case 'list':
      return block.texts;
    case 'diagram':
      return [block.caption];
    case 'callout':
      return block.title ? [block.title, block.text] : [block.text];
    case 'table':
      return [...block.header, ...block.rows.flat()];
    case 'facts':
      return block.facts.flatMap(({ label, value }) => [label, value]);
    case 'tryIt':
      return ['tryLabel', 'tryDesc'];
    case 'related':
      return [];
  }
}

const kanaKanjiPattern = /[\u3040-\u30ff\u3400-\u4dbf\u4e00-\u9fff]/g;

/** Whole minutes: 200 words or 400 Japanese characters each. */
export function readingMinutes(text: string): number {
  const characters = text.match(kanaKanjiPattern)?.length ?? 0;
  const words = text.replace(kanaKanjiPattern, ' ').split(/\s+/).filter(Boolean).length;
  return Math.max(1, Math.round(words / 200 + characters / 400));
}
