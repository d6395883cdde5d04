/*
 * Shows one help article for the category and slug in the route. HelpArticlePage looks the article
 * up and falls back to the not-found view; Article then lays out breadcrumb, header, reading time,
 * body, vote, related articles and neighbours. The hooks sit in Article, so they run only once an
 * article is known to exist.
 */
import { useEffect, useId } from 'react';

import { IconButton } from '../../../core/design/components/button';
import { PageHeader } from '../../../core/design/components/page-frame';
import { tocIcon } from '../../../core/design/icons/catalogue';
import { useScope } from '../../../core/state/react';
import { useUiLocale } from '../../../core/text/language';
import type { HelpArticle } from '../article';
import {
  articleReadingText,
  articlesOf,
  findArticle,
  neighbourArticles,
  readingMinutes,
} from '../article-catalogue';
import { helpIcons } from '../help-icons';
import { useHelpText } from '../help-text';
import { HelpFrame } from '../topics/help-frame';
import { HelpNotFound } from '../topics/help-not-found';
import { HelpArticleRows, HelpSection } from '../topics/help-rows';
import { articleHeadings, useArticleContents } from './article-contents';
import { HelpArticleBody } from './help-article-body';
import { HelpBreadcrumb, HelpPrevNextLinks } from './help-article-links';
import { postHelpStat } from './help-stat';
import { HelpfulVoteCard } from './helpful-vote-card';

import styles from './article.module.css';

export function HelpArticlePage({
  params: { category, slug },
}: {
  params: { readonly category: string; readonly slug: string };
}) {
  const article = findArticle(category, slug);
  // The key makes React mount a new Article when the slug changes. Without it the state below
  // would live on, and a vote on one article would still show its thanks on the next.
  return article ? <Article key={article.slug} article={article} /> : <HelpNotFound />;
}

function Article({ article }: { article: HelpArticle }) {
  const h = useHelpText();
  const locale = useUiLocale();
  const scope = useScope();
  // Goes both to the contents hook and to the body, which have to agree on it.
  const id = useId();
  const { slug, icon, related, blocks } = article;
  const headings = articleHeadings(blocks);
  const showArticleContents = useArticleContents(id, slug, headings);
  // Runs after the first render and again only if scope or slug changes, so other renders do not
  // count another view. postHelpStat returns nothing, hence there is no cleanup.
  useEffect(() => postHelpStat(scope, slug, 'view'), [scope, slug]);
  // The contents button needs at least two headings, and the related section at least one related
  // slug.
  return (
    <HelpFrame width="narrow">
      <HelpBreadcrumb article={article} />
      <PageHeader
        title={h(`${slug}.title`)}
        subtitle={h(`${slug}.summary`)}
        icon={helpIcons[icon]}
        trailing={
          headings.length > 1 && (
            <IconButton
              icon={tocIcon}
              label={h('Common.onThisPage')}
              onTap={() => void showArticleContents()}
            />
          )
        }
      />
      <p className={styles.minutes}>
        {readingMinutes(articleReadingText(locale, article))} {h('Common.readingTime')}
      </p>
      <HelpArticleBody id={id} article={article} />
      <HelpfulVoteCard slug={slug} />
      {related.length > 0 && (
        <HelpSection title={h('Common.related')}>
          <HelpArticleRows articles={articlesOf(related)} />
        </HelpSection>
      )}
      <HelpPrevNextLinks {...neighbourArticles(article)} />
    </HelpFrame>
  );
}
