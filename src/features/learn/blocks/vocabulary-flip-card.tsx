import { Card } from '../../../core/design/components/card';
import { QuestionScope } from '../../../core/design/components/furigana';
import { useText } from '../../../core/text/language';
import { LessonJapaneseText } from './lesson-japanese-text';
import { SpeakButton } from './speak-button';
import { splitAnswerAlternatives, type VocabularyItem } from './vocabulary-item';

import styles from './vocabulary-list.module.css';

/** A word that shows its meaning when it is turned. */
export function VocabularyFlipCard({
  item,
  flipped,
  onTap,
  onPlay,
}: {
  item: VocabularyItem;
  flipped: boolean;
  onTap: () => void;
  onPlay: () => void;
}) {
  const t = useText();
  const { japanese, translation } = item;
  return (
    <div className={styles.flip}>
      <Card onTap={onTap}>
        <QuestionScope isAnswered={flipped}>
          <LessonJapaneseText
            text={japanese}
            reading={splitAnswerAlternatives(item)[0] ?? null}
            slot="isolated"
          />
        </QuestionScope>
        {flipped && <span className={styles.meaning}>{translation}</span>}
      </Card>
      {!flipped && (
        <div className={styles.play}>
          <SpeakButton
            label={t(`Play audio for ${japanese}`, `Putar suara ${japanese}`)}
            onTap={onPlay}
          />
        </div>
      )}
    </div>
  );
}
