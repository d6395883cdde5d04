/*
 * Offers two ways onward from inside an article: a card that opens a route of the app, and a link
 * to another help article. Both take a slug, but the card uses it only to find its texts and goes
 * to the route it was given.
 */
import { Button } from '../../../core/design/components/button';
import { Pressable } from '../../../core/design/components/pressable';
import { arrowForwardIcon, openInNewIcon } from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { useRouter } from '../../../core/router/context';
import { articlePath, helpArticleBySlug } from '../article-catalogue';
import { useHelpText } from '../help-text';

import styles from './article.module.css';

/** Leads from the article to the thing itself. */
export function HelpTryItCard({ route, slug }: { route: string; slug: string }) {
  const h = useHelpText();
  const router = useRouter();
  return (
    <Pressable feel="card" className={styles.tryIt} onTap={() => router.go(route)}>
      <span>
        <small>{h('Common.tryItNow')}</small>
        <strong>{h(`${slug}.body.tryLabel`)}</strong>
        {h(`${slug}.body.tryDesc`)}
      </span>
      <Icon of={openInNewIcon} size={20} />
    </Pressable>
  );
}

/**
 * An unknown slug shows nothing, so a stale reference leaves no dead link. The hooks come before
 * that early return because React needs them in the same order on every render.
 */
export function HelpRelatedLink({ slug }: { slug: string }) {
  const h = useHelpText();
  const router = useRouter();
  const article = helpArticleBySlug(slug);
  if (!article) return null;
  return (
    <div className={styles.related}>
      <Button look="plain" icon={arrowForwardIcon} onTap={() => router.go(articlePath(article))}>
        {h(`${slug}.title`)}
      </Button>
    </div>
  );
}
