import { useState } from 'react';

import { Card } from '../../../core/design/components/card';
import { classes } from '../../../core/design/components/classes';
import { MixedText } from '../../../core/design/components/mixed-text';
import {
  hideImageIcon,
  infoIcon,
  lightbulbIcon,
  menuBookIcon,
  warningIcon,
} from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { useText } from '../../../core/text/language';
import type { LessonBlockViewProps } from './lesson-block-context';
import { LessonJapaneseText } from './lesson-japanese-text';
import { LessonRichText } from './lesson-rich-text';

import styles from './text-blocks.module.css';

const headings = { 1: 'h2', 2: 'h3', 3: 'h4' } as const;

export function HeadingBlockView({ block }: LessonBlockViewProps<'HeadingBlock'>) {
  const level = block.level as keyof typeof headings;
  const Heading = headings[level];
  return (
    <Heading className={classes(styles.heading, styles[`level${level}`])}>
      <MixedText text={block.text} />
    </Heading>
  );
}

export const ParagraphBlockView = ({ block }: LessonBlockViewProps<'ParagraphBlock'>) => (
  <div className={styles.paragraph}>
    <LessonRichText text={block.text} />
  </div>
);

const calloutIcons = {
  tip: lightbulbIcon,
  info: infoIcon,
  warning: warningIcon,
  sensei: menuBookIcon,
};

export const CalloutBlockView = ({
  block: { variant, title, text },
}: LessonBlockViewProps<'CalloutBlock'>) => (
  <aside className={classes(styles.callout, styles[variant])}>
    <Icon of={calloutIcons[variant]} size={18} />
    <div>
      {title && (
        <strong>
          <MixedText text={title} />
        </strong>
      )}
      <LessonRichText text={text} />
    </div>
  </aside>
);

export const ExampleBlockView = ({ block }: LessonBlockViewProps<'ExampleBlock'>) => (
  <Card>
    <LessonJapaneseText
      text={block.japanese}
      reading={block.reading}
      romaji={block.romaji}
      slot="carrier"
      size={18}
    />
    <p className={styles.translation}>{block.translation}</p>
    {block.notes && (
      <p className={styles.exampleNote}>
        <Icon of={lightbulbIcon} size={14} />
        <span>
          <MixedText text={block.notes} />
        </span>
      </p>
    )}
  </Card>
);

export function ImageBlockView({ block, context }: LessonBlockViewProps<'ImageBlock'>) {
  const { src, alt, caption } = block;
  // An image without a source never says that it has failed.
  const [state, setState] = useState<'loading' | 'shown' | 'failed'>(src ? 'loading' : 'failed');
  return (
    <figure>
      {state === 'failed' ? (
        <ImageUnavailableNotice alt={alt} online={context.online} />
      ) : (
        <img
          src={src}
          alt={alt}
          className={classes(styles.image, state === 'loading' && styles.loading)}
          onLoad={() => setState('shown')}
          onError={() => setState('failed')}
        />
      )}
      {caption && <figcaption className={styles.caption}>{caption}</figcaption>}
    </figure>
  );
}

function ImageUnavailableNotice({ alt, online }: { alt: string; online: boolean }) {
  const t = useText();
  return (
    <div className={styles.unavailable}>
      <Icon of={hideImageIcon} size={22} />
      <p>
        {online
          ? alt
          : t(
              'This needs a connection and has not been downloaded to this device.',
              'Bagian ini butuh koneksi dan belum pernah diunduh ke perangkat ini.',
            )}
      </p>
    </div>
  );
}

export const VocabularyBlockView = ({
  block: { wordSenseId, note },
}: LessonBlockViewProps<'VocabularyBlock'>) => (
  <p className={styles.vocabulary}>
    <span>#{wordSenseId}</span>
    {note && <MixedText text={note} />}
  </p>
);
