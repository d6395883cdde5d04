import { Pressable } from '../../../core/design/components/pressable';
import { scrollBehavior } from '../../../core/design/motion/scroll-behavior';
import { useOverlays } from '../../../core/design/overlay/overlays';
import { SheetContent } from '../../../core/design/overlay/sheet-content';
import { goOnAt } from '../../../core/router/go-on-at';
import type { HelpBlock, HelpHeadingBlock } from '../article';
import { useHelpText } from '../help-text';

import styles from './article.module.css';

export interface HelpHeadingEntry extends HelpHeadingBlock {
  /** Its place among the blocks. */
  readonly index: number;
}

export const articleHeadings = (blocks: readonly HelpBlock[]): readonly HelpHeadingEntry[] =>
  blocks.flatMap((block, index) => (block.kind === 'heading' ? { ...block, index } : []));

export const headingId = (page: string, index: number): string => `${page}-${index}`;

/** Lists the headings of an article in a sheet, and goes to the chosen one. */
export function useArticleContents(
  page: string,
  slug: string,
  headings: readonly HelpHeadingEntry[],
): () => Promise<void> {
  const h = useHelpText();
  const overlays = useOverlays();
  const title = h('Common.onThisPage');
  return async () => {
    const index = await overlays.sheet<number>(title, (close) => (
      <SheetContent title={title}>
        {headings.map((heading) => (
          <Pressable
            key={heading.index}
            className={heading.level === 2 ? styles.chapter : styles.subchapter}
            onTap={() => close(heading.index)}
          >
            {h(`${slug}.body.${heading.text}`)}
          </Pressable>
        ))}
      </SheetContent>
    ));
    if (index !== undefined) scrollToHeading(headingId(page, index));
  };
}

function scrollToHeading(id: string): void {
  const heading = document.getElementById(id);
  heading?.scrollIntoView({ block: 'start', behavior: scrollBehavior() });
  goOnAt(heading);
}
