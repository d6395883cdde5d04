import { useRef, useState } from 'react';

import { List } from '../../../core/design/components/card';
import { CardHeader } from '../../../core/design/components/card-header';
import { standardMotion, useMotion } from '../../../core/design/motion/motion';
import { counted } from '../../../core/text/format';
import { useText } from '../../../core/text/language';
import type { LessonBlockViewProps } from './lesson-block-context';
import { resize } from './resize';
import { SmallButton } from './small-button';
import { toggled } from './toggled';
import { VocabularyFlipCard } from './vocabulary-flip-card';
import { playVocabularyItem } from './vocabulary-item';
import { VocabularyRow } from './vocabulary-row';

import styles from './vocabulary-list.module.css';

/** The words of a lesson, as rows or as cards to turn. */
export function VocabularyListView({
  block,
  context,
}: LessonBlockViewProps<'VocabularyListBlock'>) {
  const t = useText();
  const { title, subtitle, intro, layout, collapsible, previewCount, items } = block;
  const [expanded, expand] = useState(!collapsible);
  const [flipped, flip] = useState<ReadonlySet<number>>(new Set());
  const area = useRef<HTMLDivElement>(null);
  const motion = useMotion(standardMotion);
  const count = items.length;
  const shown = expanded ? items : items.slice(0, Math.max(0, previewCount));
  return (
    <section className={styles.vocabulary} aria-label={title}>
      <div>
        <CardHeader title={title} trailing={t(counted(count, 'word'), `${count} kata`)} />
        {subtitle && <p className={styles.subtitle}>{subtitle}</p>}
        {intro && <p className={styles.intro}>{intro}</p>}
      </div>
      <div ref={area}>
        {layout === 'list' ? (
          <List>
            {shown.map((item, index) => (
              <VocabularyRow
                key={index}
                item={item}
                onPlay={() => void playVocabularyItem(item, context.audio)}
              />
            ))}
          </List>
        ) : (
          <div className={styles.grid}>
            {shown.map((item, index) => (
              <VocabularyFlipCard
                key={index}
                item={item}
                flipped={flipped.has(index)}
                onTap={() => flip((now) => toggled(now, index))}
                onPlay={() => void playVocabularyItem(item, context.audio)}
              />
            ))}
          </div>
        )}
      </div>
      {collapsible && count > previewCount && (
        <div>
          <SmallButton
            look="tonal"
            onTap={() => resize(area.current, motion, () => expand(!expanded))}
          >
            {expanded
              ? t('Hide', 'Sembunyikan')
              : t(`Show all (${count} words)`, `Tampilkan semua (${count} kata)`)}
          </SmallButton>
        </div>
      )}
    </section>
  );
}
