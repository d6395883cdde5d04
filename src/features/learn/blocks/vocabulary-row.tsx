import { Pill } from '../../../core/design/components/badges';
import { ListRow } from '../../../core/design/components/card';
import { useText } from '../../../core/text/language';
import { LessonJapaneseText } from './lesson-japanese-text';
import { SpeakButton } from './speak-button';
import { splitAnswerAlternatives, type VocabularyItem } from './vocabulary-item';

import styles from './vocabulary-list.module.css';

export function VocabularyRow({ item, onPlay }: { item: VocabularyItem; onPlay: () => void }) {
  const t = useText();
  const { japanese, romaji, translation, note, register } = item;
  return (
    <ListRow
      title={
        <span className={styles.word}>
          <LessonJapaneseText
            text={japanese}
            reading={splitAnswerAlternatives(item)[0] ?? null}
            romaji={romaji}
            slot="isolated"
            size={18}
            fontWeight={500}
          />
          <span className={styles.translation}>{translation}</span>
        </span>
      }
      caption={note}
      trailing={
        <>
          {register === 'formal' && <Pill tone="info">{t('formal', 'sopan')}</Pill>}
          {register === 'casual' && <Pill tone="muted">{t('casual', 'kasual')}</Pill>}
          <SpeakButton
            label={t(`Play audio for ${japanese}`, `Putar suara ${japanese}`)}
            onTap={onPlay}
          />
        </>
      }
    />
  );
}
