import { Card } from '../../../core/design/components/card';
import { MixedText } from '../../../core/design/components/mixed-text';
import { SpeechBubble } from '../../../core/design/components/speech-bubble';
import { CopyDensityScope } from '../../../core/design/density';
import { MascotView } from '../../../core/mascot/mascot-view';
import type { HelpArticle, HelpBlock } from '../article';
import { HelpDiagramCard } from '../diagrams/help-diagram';
import { useHelpText } from '../help-text';
import { headingId } from './article-contents';
import { ArticleStillWritingNote } from './article-still-writing-note';
import { HelpCalloutCard } from './help-callout-card';
import { HelpRelatedLink, HelpTryItCard } from './help-link-blocks';
import { HelpTableView } from './help-table-view';

import styles from './article.module.css';

/** Help explains in full, also to those who want few words elsewhere. */
export const HelpArticleBody = ({ id, article }: { id: string; article: HelpArticle }) => (
  <CopyDensityScope density="guided">
    <div className={styles.body}>
      {article.blocks.length === 0 && <ArticleStillWritingNote />}
      {article.blocks.map((block, index) => (
        <HelpBlockView key={index} id={headingId(id, index)} block={block} slug={article.slug} />
      ))}
    </div>
  </CopyDensityScope>
);

function HelpBlockView({ id, block, slug }: { id: string; block: HelpBlock; slug: string }) {
  const h = useHelpText();
  const say = (key: string) => <MixedText text={h(`${slug}.body.${key}`)} />;
  switch (block.kind) {
    case 'mascot': {
      const { character, expression } = block;
      const who = <MascotView character={character} state={expression} size="sm" />;
      return <SpeechBubble who={who}>{say(block.text)}</SpeechBubble>;
    }
    case 'paragraph':
      return <p>{say(block.text)}</p>;
    case 'heading': {
      const Heading = block.level === 2 ? 'h2' : 'h3';
      return <Heading id={id}>{say(block.text)}</Heading>;
    }
    case 'list':
      return (
        <ol className={styles.steps}>
          {block.texts.map((key) => (
            <li key={key}>
              <div>{say(key)}</div>
            </li>
          ))}
        </ol>
      );
    case 'diagram':
      return <HelpDiagramCard id={block.diagram} caption={h(`${slug}.body.${block.caption}`)} />;
    case 'callout':
      return <HelpCalloutCard block={block} say={say} />;
    case 'table':
      return <HelpTableView block={block} say={say} />;
    case 'facts':
      return (
        <Card look="quiet">
          <dl className={styles.facts}>
            {block.facts.map(({ label, value }) => (
              <div key={label}>
                <dt>{say(label)}</dt>
                <dd>{say(value)}</dd>
              </div>
            ))}
          </dl>
        </Card>
      );
    case 'tryIt':
      return <HelpTryItCard route={block.route} slug={slug} />;
    case 'related':
      return <HelpRelatedLink slug={block.slug} />;
  }
}
