import { ChoiceTile, ChoiceTiles } from '../../../core/design/components/choice-tile';
import { micIcon } from '../../../core/design/icons/catalogue';
import { useText } from '../../../core/text/language';
import type { LessonBlockViewProps } from './lesson-block-context';
import { LessonJapaneseText } from './lesson-japanese-text';
import { LessonNoticeCard } from './lesson-notice-card';

import styles from './script-blocks.module.css';

/** Words to repeat. Nobody judges how. */
export function SayAloudCard({ block, context }: LessonBlockViewProps<'SpeakingBlock'>) {
  const t = useText();
  const { items } = block;
  if (items.length === 0) return null;
  const title = block.caption ?? t('Say it aloud', 'Ucapkan dengan lantang');
  return (
    <div className={styles.aloud}>
      <LessonNoticeCard
        icon={micIcon}
        title={title}
        body={t(
          "The app doesn't score pronunciation inside lessons yet. Tap a word to hear it, then carry on.",
          'Aplikasi belum menilai pengucapan di dalam pelajaran. Ketuk kata untuk mendengarnya, lalu lanjutkan.',
        )}
      >
        <div className={styles.spokenWords}>
          <ChoiceTiles label={title}>
            {items.map(({ display, referenceKana }, index) => (
              <ChoiceTile
                key={index}
                onTap={() => void context.audio.speakLessonText(referenceKana || display)}
              >
                <LessonJapaneseText
                  text={display || referenceKana}
                  reading={referenceKana}
                  slot="isolated"
                  context={context}
                />
              </ChoiceTile>
            ))}
          </ChoiceTiles>
        </div>
      </LessonNoticeCard>
    </div>
  );
}
