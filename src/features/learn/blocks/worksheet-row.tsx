import { QuestionScope } from '../../../core/design/components/furigana';
import { FuriganaScope } from '../../../core/design/components/furigana-scope';
import { JpText } from '../../../core/design/components/jp-text';
import type { JpFace } from '../../../core/models/design';
import type { LessonBlockOf } from '../data/lesson-block';

import styles from './reading-drill.module.css';

export type ReadingDrillItem = LessonBlockOf<'ReadingDrillBlock'>['items'][number];

export const writtenOf = ({ segments }: ReadingDrillItem) => ({
  word: segments.map(({ jp }) => jp).join(''),
  reading: segments.map(({ jp, kana }) => kana ?? jp).join(''),
});

/** A word. Kanji that were not taught yet have their reading from the start. */
export function WorksheetRow({
  item,
  revealed,
  size,
  face,
}: {
  item: ReadingDrillItem;
  revealed: boolean;
  size: number;
  face: JpFace;
}) {
  const { segments } = item;
  const { word, reading } = writtenOf(item);
  const isConcealed = !revealed && !segments.some(({ carrier }) => carrier);
  return (
    <span className={styles.row}>
      <span lang="ja" aria-live="polite" className="visually-hidden">
        {revealed && reading !== word ? `${word}, ${reading}` : word}
      </span>
      <span aria-hidden="true">
        <FuriganaScope preference="off">
          <QuestionScope isAnswered={!isConcealed}>
            <JpText
              segments={segments.map(({ jp, kana, carrier }) => ({
                text: jp,
                reading: revealed || carrier || isConcealed ? kana : null,
              }))}
              slot="isolated"
              size={size}
              face={face}
            />
          </QuestionScope>
        </FuriganaScope>
      </span>
    </span>
  );
}
