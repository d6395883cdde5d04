import { useState } from 'react';

import { CardHeader } from '../../../core/design/components/card-header';
import { StudySheet } from '../../../core/design/components/study-sheet';
import { GuidedOnly } from '../../../core/design/density';
import { containsKanji } from '../../../core/text/kana';
import { useText } from '../../../core/text/language';
import type { LessonBlockViewProps } from './lesson-block-context';
import { ReadingDrillSummary } from './reading-drill-summary';
import { ReadingDrillWord, WorksheetProgress } from './reading-drill-word';
import { useWhenDone } from './when-done';

import styles from './reading-drill.module.css';

/** A worksheet that the learner marks: read a word, look at the answer, say whether it was known. */
export function ReadingDrillView({
  block,
  blockIndex,
  context,
}: LessonBlockViewProps<'ReadingDrillBlock'>) {
  const t = useText();
  const [currentIndex, goTo] = useState(0);
  /** By the id of the word: it was known. */
  const [results, note] = useState<ReadonlyMap<string, boolean>>(new Map());
  const { items, gate } = block;
  useWhenDone(currentIndex >= items.length, () => context.onGatePassed(blockIndex));
  if (items.length === 0) return null;
  const item = items[currentIndex];
  const defaultTitle = gate
    ? t('Read it yourself first', 'Coba baca sendiri')
    : t('Bonus words', 'Tantangan bonus');
  const head = (
    <div className={styles.head}>
      <CardHeader title={block.title ?? defaultTitle} />
      <GuidedOnly>
        <p className={styles.hint}>
          {t(
            'Read each word to yourself, then tap Show answer to check it.',
            'Baca tiap kata dalam hati, lalu ketuk Lihat jawaban untuk memeriksanya.',
          )}
        </p>
      </GuidedOnly>
      {item && <WorksheetProgress tier={item.tier} index={currentIndex} count={items.length} />}
    </div>
  );
  if (item) {
    return (
      <ReadingDrillWord
        item={item}
        hasKanji={items.some(({ segments }) => segments.some(({ jp }) => containsKanji(jp)))}
        head={head}
        audio={context.audio}
        onMark={(isKnown) => {
          note(new Map(results).set(item.id, isKnown));
          goTo(currentIndex + 1);
        }}
      />
    );
  }
  return (
    <StudySheet head={head}>
      <ReadingDrillSummary
        items={items}
        results={results}
        onAgain={() => {
          note(new Map());
          goTo(0);
        }}
      />
    </StudySheet>
  );
}
