import type { UiLocale } from '../../../core/models/account';
import type { HelpArticle } from '../article';
import { articleReadingText } from '../article-catalogue';
import { helpArticles } from '../content/articles';
import { glossaryTerms } from '../content/glossary';
import { helpArticleText, helpText } from '../help-text';
import { faqGroups, faqKeywords } from '../reference/faq-groups';

type HelpSearchKind = 'article' | 'faq' | 'glossary';

export interface GuideSearchEntry {
  readonly kind: HelpSearchKind;
  readonly id: string;
  readonly title: string;
  readonly summary: string;
  readonly article?: HelpArticle;
  /** What is searched, in small letters. */
  readonly searched: SearchedTexts;
}
interface SearchedTexts {
  readonly title: string;
  readonly summary: string;
  readonly keywords: string;
  readonly body: string;
}
export type GuideSearchIndex = readonly GuideSearchEntry[];

const built = new Map<UiLocale, GuideSearchIndex>();

/** Everything that the help centre holds in a language. It is put together once, by the first search. */
export function guideSearchIndexFor(locale: UiLocale): GuideSearchIndex {
  const index = built.get(locale) ?? buildGuideSearchIndex(locale);
  built.set(locale, index);
  return index;
}

const buildGuideSearchIndex = (locale: UiLocale): GuideSearchIndex => [
  ...helpArticles.map((article) => articleEntry(locale, article)),
  ...faqGroups
    .flatMap(({ items }) => items)
    .map((id) => {
      const text = (part: string) => helpText(locale, `Help.FAQ.items.${id}.${part}`);
      return entry({ kind: 'faq', id, title: text('q'), summary: text('a') }, faqKeywords[id]);
    }),
  ...glossaryTerms.map(({ id }) => {
    const text = (part: string) => helpText(locale, `Help.Glossary.terms.${id}.${part}`);
    return entry({ kind: 'glossary', id, title: text('term'), summary: text('def') }, id);
  }),
];

function articleEntry(locale: UiLocale, article: HelpArticle): GuideSearchEntry {
  const { slug, keywords } = article;
  const title = helpArticleText(locale, slug, 'title');
  const summary = helpArticleText(locale, slug, 'summary');
  const body = articleReadingText(locale, article);
  return entry({ kind: 'article', id: slug, title, summary, article }, keywords.join(' '), body);
}

const entry = (
  shown: Omit<GuideSearchEntry, 'searched'>,
  keywords = '',
  body = '',
): GuideSearchEntry => ({
  ...shown,
  searched: {
    title: shown.title.toLowerCase(),
    summary: shown.summary.toLowerCase(),
    keywords: keywords.toLowerCase(),
    body: body.toLowerCase(),
  },
});
