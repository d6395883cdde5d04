import type { ReactNode } from 'react';

import { List, ListRow } from '../../../core/design/components/card';
import { OverlineLabel } from '../../../core/design/components/overline-label';
import { useRouter } from '../../../core/router/context';
import type { HelpArticle } from '../article';
import { articlePath } from '../article-catalogue';
import { categoryPath, helpCategories, type HelpCategory } from '../categories';
import { helpIcons } from '../help-icons';
import { useHelpText } from '../help-text';

import styles from './help.module.css';

export const HelpSection = ({ title, children }: { title?: string; children: ReactNode }) => (
  <section className={styles.section}>
    {title && <OverlineLabel text={title} />}
    {children}
  </section>
);

export function HelpArticleRows({
  articles,
  summaries = false,
}: {
  articles: readonly HelpArticle[];
  summaries?: boolean;
}) {
  const h = useHelpText();
  const router = useRouter();
  return (
    <List>
      {articles.map((article) => (
        <ListRow
          key={article.slug}
          icon={helpIcons[article.icon]}
          title={h(`${article.slug}.title`)}
          caption={summaries && h(`${article.slug}.summary`)}
          onTap={() => router.go(articlePath(article))}
        />
      ))}
    </List>
  );
}

/** Every topic, for those who did not find what they looked for. */
export function HelpTopicRows({ onOpen }: { onOpen: (path: string) => void }) {
  const h = useHelpText();
  const row = ({ id, icon }: HelpCategory) => (
    <ListRow
      key={id}
      icon={helpIcons[icon]}
      title={h(`Categories.${id}.title`)}
      caption={h(`Categories.${id}.summary`)}
      onTap={() => onOpen(categoryPath(id))}
    />
  );
  return <List>{helpCategories.map(row)}</List>;
}
