import { Card } from '../../../core/design/components/card';
import { QuestionScope } from '../../../core/design/components/furigana';
import { SlideReveal } from '../../../core/design/components/slide-reveal';
import { useText } from '../../../core/text/language';
import type { LessonBlockOf } from '../data/lesson-block';
import { LessonJapaneseText } from './lesson-japanese-text';
import { PlayableCard } from './playable-card';
import { SpeakButton } from './speak-button';

import styles from './scene.module.css';

/** What one of them says. A press shows what it means. */
export function DialogueLineCard({
  line,
  onLeft,
  revealed,
  current,
  onTap,
  onPlay,
}: {
  line: LessonBlockOf<'DialogueBlock'>['lines'][number];
  onLeft: boolean;
  revealed: boolean;
  /** It is being played. */
  current: boolean;
  onTap: () => void;
  onPlay: () => void;
}) {
  const t = useText();
  const { japanese, reading, romaji, translation, note } = line;
  return (
    <li className={onLeft ? styles.left : styles.right}>
      <PlayableCard
        play={<SpeakButton label={t('Play this line', 'Putar baris ini')} onTap={onPlay} />}
      >
        <Card edge={current ? 'accent' : undefined} onTap={onTap}>
          <QuestionScope isAnswered={revealed}>
            <LessonJapaneseText text={japanese} reading={reading} slot="carrier" />
          </QuestionScope>
          <SlideReveal>
            {revealed && (
              <span className={styles.meaning}>
                {romaji && <small>{romaji}</small>}
                <span>{translation}</span>
                {note && <small>{note}</small>}
              </span>
            )}
          </SlideReveal>
        </Card>
      </PlayableCard>
    </li>
  );
}
