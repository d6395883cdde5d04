/*
 * Leads the reader out of an article, up to its category and the help home, or sideways to its
 * neighbours. Both components take whole articles, look their words up with useHelpText and hand a
 * path to the router on a tap. Neither works out which articles are neighbours: the caller passes
 * those in, and either may be undefined.
 */
import { Button } from '../../../core/design/components/button';
import {
  arrowBackIcon,
  arrowForwardIcon,
  chevronRightIcon,
} from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { useRouter } from '../../../core/router/context';
import type { HelpArticle } from '../article';
import { articlePath } from '../article-catalogue';
import { categoryPath } from '../categories';
import { useHelpText } from '../help-text';

import styles from './article.module.css';

export function HelpBreadcrumb({ article: { category } }: { article: HelpArticle }) {
  const h = useHelpText();
  const router = useRouter();
  return (
    <nav className={styles.breadcrumb} aria-label={h('Common.breadcrumbLabel')}>
      <Button look="plain" onTap={() => router.go('/help')}>
        {h('Common.breadcrumbHome')}
      </Button>
      <Icon of={chevronRightIcon} size={16} />
      <Button look="plain" onTap={() => router.go(categoryPath(category))}>
        {h(`Categories.${category}.title`)}
      </Button>
    </nav>
  );
}

/** To the articles of the same topic before and after this one. */
export function HelpPrevNextLinks({
  previous,
  next,
}: {
  previous: HelpArticle | undefined;
  next: HelpArticle | undefined;
}) {
  const h = useHelpText();
  const router = useRouter();
  // A plain function that returns an element, not a component, so it may use h and router from
  // above and be called under a condition. The visible text joins label and title, as in "Next:
  // Kana".
  const link = (article: HelpArticle, icon: string, label: string) => (
    <Button look="plain" icon={icon} onTap={() => router.go(articlePath(article))}>
      {`${label}: ${h(`${article.slug}.title`)}`}
    </Button>
  );
  return (
    <nav className={styles.neighbours}>
      {previous && link(previous, arrowBackIcon, h('Common.previous'))}
      {next && link(next, arrowForwardIcon, h('Common.next'))}
    </nav>
  );
}
