import { FuriganaScope, QuestionScope } from '../../../core/design/components/furigana';
import { JpText } from '../../../core/design/components/jp-text';
import type { JpFace } from '../../../core/models/design';
import type { LessonBlockOf } from '../data/lesson-block';

import styles from './reading-drill.module.css';

export type ReadingDrillItem = LessonBlockOf<'ReadingDrillBlock'>['items'][number];

/** A word. Kanji that were not taught yet have their reading from the start. */
export function WorksheetRow({
  item: { segments },
  revealed,
  size,
  face,
}: {
  item: ReadingDrillItem;
  revealed: boolean;
  size: number;
  face: JpFace;
}) {
  const word = segments.map(({ jp }) => jp).join('');
  const reading = segments.map(({ jp, kana }) => kana ?? jp).join('');
  const isConcealed = !revealed && !segments.some(({ carrier }) => carrier);
  return (
    <span className={styles.row}>
      <span lang="ja" aria-live="polite" className="visually-hidden">
        {revealed ? `${word}, ${reading}` : word}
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
