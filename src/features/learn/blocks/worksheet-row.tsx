import type { JpFace } from '../../../core/models/design';
import type { LessonBlockOf } from '../data/lesson-block';
import type { LessonBlockContext } from './lesson-block-context';
import { LessonJapaneseText } from './lesson-japanese-text';

import styles from './reading-drill.module.css';

export type ReadingDrillItem = LessonBlockOf<'ReadingDrillBlock'>['items'][number];

/** A word. Kanji that were not taught yet have their reading from the start. */
export function WorksheetRow({
  item: { segments },
  revealed,
  context,
  size,
  face,
}: {
  item: ReadingDrillItem;
  revealed: boolean;
  context: LessonBlockContext;
  size: number;
  face: JpFace;
}) {
  const word = segments.map(({ jp }) => jp).join('');
  const reading = segments.map(({ jp, kana }) => kana ?? jp).join('');
  return (
    <span className={styles.row}>
      <span lang="ja" className="visually-hidden">
        {revealed ? `${word}, ${reading}` : word}
      </span>
      <span aria-hidden="true" className={styles.segments}>
        {segments.map(({ jp, kana, carrier }, index) => (
          <LessonJapaneseText
            key={index}
            text={jp}
            reading={revealed || carrier ? kana : null}
            slot="isolated"
            context={context}
            size={size}
            face={face}
          />
        ))}
      </span>
    </span>
  );
}
